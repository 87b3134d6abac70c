import { type ClipboardEvent, type DragEvent, useEffectEvent, useLayoutEffect, useRef } from "react";
import { attachedPictures, htmlWithin, sanitizeHtmlFragment } from "~/client/shared/mail-sanitiser";
import { fragmentFrom, insertFragment, runEditingCommand, select, selectionWithin } from "./insert-fragment";

const dragType = "application/x-orvik-mail-part";

export interface EditedText {
  html: string;
  onChange: (html: string) => void;
  /** Gives the address at which a picture is shown that comes along with the mail, by its name there. */
  loadPicture: (contentId: string) => Promise<string | null>;
}

/** Keeps an editable area and the HTML that stands for it in step. */
export function useMailEditor({ html, onChange, loadPicture }: EditedText) {
  const areaRef = useRef<HTMLDivElement>(null);
  /** What the area holds. Replacing it would move the caret. */
  const shown = useRef("");
  const dragged = useRef<string | null>(null);
  const selected = useRef<Range | null>(null);

  const show = useEffectEvent(() => {
    if (!areaRef.current || html === shown.current) return;
    areaRef.current.replaceChildren(sanitizeHtmlFragment(html));
    shown.current = html;
    showPictures();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another text takes the place of the one that is shown
  useLayoutEffect(() => show(), [html]);

  function showPictures(): void {
    for (const { picture, contentId } of areaRef.current ? attachedPictures(areaRef.current) : []) {
      loadPicture(contentId).then(
        (address) => address && picture.setAttribute("src", address),
        () => undefined,
      );
    }
  }

  function report(): void {
    if (!areaRef.current) return;
    shown.current = htmlWithin(areaRef.current);
    onChange(shown.current);
  }

  function insert(data: DataTransfer, range?: Range | null): void {
    if (!areaRef.current) return;
    insertFragment(areaRef.current, fragmentFrom(data), range);
    showPictures();
    report();
  }

  return {
    areaRef,
    run(command: Parameters<typeof runEditingCommand>[0]) {
      areaRef.current?.focus();
      runEditingCommand(command);
      report();
    },
    /** Before a dialog takes the focus. */
    keepSelection() {
      selected.current = areaRef.current && selectionWithin(areaRef.current);
    },
    /** Goes on where one was, with a link on what was selected there. */
    returnWithLink(address: string | null) {
      const area = areaRef.current;
      if (!area) return;
      area.focus();
      select(area, selected.current);
      if (address === null) return;
      if (getSelection()?.isCollapsed) insertFragment(area, linkTo(address));
      else runEditingCommand("createLink", address);
      report();
    },
    handlers: {
      onInput: report,
      onPaste(event: ClipboardEvent) {
        event.preventDefault();
        insert(event.clipboardData);
      },
      onDragStart({ dataTransfer }: DragEvent) {
        dragged.current = crypto.randomUUID();
        dataTransfer.setData(dragType, dragged.current);
      },
      onDragEnd() {
        dragged.current = null;
      },
      onDrop(event: DragEvent) {
        const token = dragged.current;
        dragged.current = null;
        // A part that only moves within the text is the browser's to move.
        if (token !== null && event.dataTransfer.getData(dragType) === token) return;
        event.preventDefault();
        insert(event.dataTransfer, caretAt(event));
      },
    },
  };
}

function linkTo(address: string): DocumentFragment {
  const fragment = document.createDocumentFragment();
  const link = document.createElement("a");
  link.href = address;
  link.textContent = address.replace(/^mailto:/, "");
  fragment.append(link);
  return fragment;
}

function caretAt({ clientX, clientY }: DragEvent): Range | null {
  // Older WebKits know only the other way.
  if (!document.caretPositionFromPoint) return document.caretRangeFromPoint(clientX, clientY);
  const caret = document.caretPositionFromPoint(clientX, clientY);
  if (!caret) return null;
  const range = document.createRange();
  range.setStart(caret.offsetNode, caret.offset);
  return range;
}
