import createSanitiser from "dompurify";
import { decodeContentId } from "./mail-frame/mail-document";

/*
 * Strangers' HTML on its way into what one writes: forwarded, pasted, dropped, or kept since yesterday. Nothing that is
 * left of it runs, asks for anything or stands outside its place.
 */

const options = {
  USE_PROFILES: { html: true },
  // biome-ignore format: reads best as a list
  FORBID_TAGS: [
    "script", "style", "iframe", "frame", "frameset", "object", "embed", "applet", "form", "input", "button", "select",
    "option", "textarea", "meta", "link", "base", "template", "noscript", "dialog", "audio", "video",
  ],
  // biome-ignore format: reads best as a list
  FORBID_ATTR: [
    "class", "id", "name", "srcset", "background", "popover", "popovertarget", "popovertargetaction", "command",
    "commandfor", "tabindex",
  ],
  ALLOW_DATA_ATTR: false,
  // An address has one of these schemes or none.
  ALLOWED_URI_REGEXP: /^(?:(?:https?|mailto|cid):|[^a-z]|[a-z+.-]+(?:[^a-z+.\-:]|$))/i,
};

const dataAddress = /^\s*data:/i;
const dataPicture = /^data:image\/(?:png|gif|jpe?g|webp|bmp|avif)[;,]/i;

/** Where the address of a picture that came along waits while the mail is being written: no browser could load it. */
const waitingAddress = "data-src";

const sanitiser = createSanitiser(globalThis.window);
if (sanitiser.isSupported) {
  sanitiser.addHook("beforeSanitizeAttributes", (node) => {
    if (node instanceof HTMLImageElement) release(node);
  });
  sanitiser.addHook("uponSanitizeAttribute", (_, attribute) => {
    const { attrValue } = attribute;
    if (dataAddress.test(attrValue) && !dataPicture.test(attrValue)) attribute.keepAttr = false;
  });
  sanitiser.addHook("afterSanitizeAttributes", (node) => {
    if (node instanceof HTMLElement && node.hasAttribute("style")) tame(node);
  });
}

/** Without the styles that take an element out of its place or load something. */
function tame(element: HTMLElement): void {
  const { style } = element;
  for (const property of [...style]) {
    const isWild = property === "position" || property.startsWith("--");
    if (isWild || mayLoad(style.getPropertyValue(property))) style.removeProperty(property);
  }
  if (style.length === 0) element.removeAttribute("style");
}

/** A value that hangs on variables reads as empty. Of the functions only colours and sums are known to load nothing. */
const mayLoad = (value: string): boolean =>
  value === "" || value.replace(/\b(?:rgba?|hsla?|calc)\(/gi, "").includes("(");

/** Clean HTML as it is sent. */
export const sanitizeHtml = (html: string): string =>
  sanitiser.isSupported ? sanitiser.sanitize(html, options) : "";

/** The same, ready to stand in the page. */
export function sanitizeHtmlFragment(html: string): DocumentFragment {
  const fragment =
    sanitiser.isSupported && sanitiser.sanitize(html, { ...options, RETURN_DOM_FRAGMENT: true });
  if (!fragment) return document.createDocumentFragment();
  for (const picture of fragment.querySelectorAll("img[src^='cid:' i]")) {
    picture.setAttribute(waitingAddress, picture.getAttribute("src") ?? "");
    picture.removeAttribute("src");
  }
  return document.importNode(fragment, true);
}

function release(picture: HTMLImageElement): void {
  const address = picture.getAttribute(waitingAddress);
  if (address === null) return;
  picture.setAttribute("src", address);
  picture.removeAttribute(waitingAddress);
}

/** What stands in an element of the page, with the addresses of its pictures. */
export function htmlWithin(element: Element): string {
  if (!element.querySelector(`img[${waitingAddress}]`)) return element.innerHTML;
  const copy = document.implementation.createHTMLDocument("").importNode(element, true);
  for (const picture of copy.querySelectorAll("img")) release(picture);
  return copy.innerHTML;
}

/** The pictures in an element that wait for what the mail brings along, with their names there. */
export const attachedPictures = (element: Element) =>
  [...element.querySelectorAll<HTMLImageElement>(`img[${waitingAddress}]:not([src])`)].map((picture) => ({
    picture,
    contentId: decodeContentId(picture.getAttribute(waitingAddress)?.slice("cid:".length) ?? ""),
  }));
