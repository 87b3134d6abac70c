import { sanitizeHtml, sanitizeHtmlFragment } from "~/client/shared/mail-sanitiser";

type EditingCommand =
  | "bold"
  | "italic"
  | "underline"
  | "insertUnorderedList"
  | "insertOrderedList"
  | "createLink"
  | "insertText"
  | "insertHTML";

/** The browser's own editing, which the user can undo. Returns whether it did anything. */
export const runEditingCommand = (command: EditingCommand, value?: string): boolean =>
  document.execCommand(command, false, value);

const isWithin = (range: Range | null | undefined, area: Element): range is Range =>
  area.contains(range?.commonAncestorContainer ?? null);

/** What is selected within an element. */
export function selectionWithin(area: Element): Range | null {
  const selection = getSelection();
  const range = selection?.rangeCount ? selection.getRangeAt(0) : null;
  return isWithin(range, area) ? range.cloneRange() : null;
}

/** Puts a selection back. Where it has gone, one goes on at the end. */
export function select(area: Element, range: Range | null): void {
  const place = isWithin(range, area) ? range : endOf(area);
  const selection = getSelection();
  selection?.removeAllRanges();
  selection?.addRange(place);
}

function endOf(area: Element): Range {
  const range = document.createRange();
  range.selectNodeContents(area);
  range.collapse(false);
  return range;
}

/** What was copied or dragged, as clean HTML or as lines of text. */
export function fragmentFrom(data: DataTransfer): DocumentFragment {
  const page = sanitizeHtmlFragment(data.getData("text/html"));
  for (const element of page.querySelectorAll<HTMLElement>("[style]")) takePageOff(element);
  return page.hasChildNodes() ? page : linesAsFragment(data.getData("text/plain"));
}

/** What has no value of its own speaks of the page that it stood on, and would make bold words plain. */
const borrowed = /[\w-]+: (?:inherit|initial|revert|revert-layer|unset)(?: !important)?;/g;

/** A part of a dark page brings its ground along. In a mail it would be a dark patch, or words that nobody sees. */
function takePageOff(element: HTMLElement): void {
  const { style } = element;
  for (const property of ["color", "background"]) style.removeProperty(property);
  style.cssText = style.cssText.replace(borrowed, "");
  if (style.length === 0) element.removeAttribute("style");
}

function linesAsFragment(text: string): DocumentFragment {
  const fragment = document.createDocumentFragment();
  for (const [place, line] of text.split(/\r\n|\r|\n/).entries()) {
    if (place > 0) fragment.append(document.createElement("br"));
    if (line !== "") fragment.append(line);
  }
  return fragment;
}

/** Inserts at a range of the area, else at what is selected there, else at its end. */
export function insertFragment(
  area: HTMLElement,
  fragment: DocumentFragment,
  range: Range | null = null,
): void {
  if (!fragment.hasChildNodes()) return;
  const place = isWithin(range, area) ? range : selectionWithin(area);
  if (!place) {
    area.append(fragment);
    return;
  }
  area.focus();
  select(area, place);
  if (insertByCommand(fragment)) return;
  const last = fragment.lastChild;
  place.deleteContents();
  place.insertNode(fragment);
  if (!last) return;
  place.setStartAfter(last);
  place.collapse(true);
  select(area, place);
}

function insertByCommand(fragment: DocumentFragment): boolean {
  const nodes = [...fragment.childNodes];
  if (nodes.every((node) => node instanceof Text || node instanceof HTMLBRElement)) {
    return runEditingCommand(
      "insertText",
      nodes.map((node) => (node instanceof Text ? node.data : "\n")).join(""),
    );
  }
  const { body } = document.implementation.createHTMLDocument("");
  body.append(body.ownerDocument.importNode(fragment, true));
  const html = body.innerHTML;
  return sanitizeHtml(html) === html && runEditingCommand("insertHTML", html);
}
