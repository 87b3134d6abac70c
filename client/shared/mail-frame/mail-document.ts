/*
 * A stranger's HTML as a document of its own. Its policy allows no script, form, font or frame, and pictures alone from
 * outside; the frame around it takes the other rights away.
 */

const contentPolicy = (remoteImages: boolean): string =>
  [
    "default-src 'none'",
    `img-src ${remoteImages ? "https: " : ""}data: cid:`,
    "style-src 'unsafe-inline'",
    "font-src 'none'",
    "form-action 'none'",
  ].join("; ");

/** Mails are written for a white page, whatever the theme around them is. Theirs is as high as what stands on it. */
const paperStyles = `
  html, body { margin: 0; padding: 0; background: #ffffff; }
  body { padding: 16px; color: #111827; font: 14px/1.5 system-ui, sans-serif; overflow-wrap: break-word; }
  img { max-width: 100%; height: auto; }
  table { max-width: 100%; }
  a { color: #2d64ec; }
  pre { white-space: pre-wrap; }
  :root:root, :root:root > body { height: auto !important; min-height: 0 !important; }
  * { color-scheme: only light !important; }
`;
const withoutRemoteImages = 'img[src^="http" i] { display: none; }';

/** The empty page of a frame, for `putOnPaper`. */
export const buildMailFrameDocument = (remoteImages: boolean): string =>
  [
    '<!doctype html><meta charset="utf-8">',
    `<meta http-equiv="Content-Security-Policy" content="${contentPolicy(remoteImages)}">`,
  ].join("");

/**
 * Puts a mail there as a light system shows it, whatever the reader's is. Its elements go as they were read: written out
 * and read once more, they could turn into others.
 */
export function putOnPaper(paper: Document, html: string, remoteImages: boolean): void {
  const page = [
    '<!doctype html><html><head><base target="_blank">',
    `<style>${paperStyles}${remoteImages ? "" : withoutRemoteImages}</style>`,
    `</head><body dir="auto">${withoutContentAddresses(html)}</body></html>`,
  ].join("");
  const read = new DOMParser().parseFromString(page, "text/html");
  // The document isn't asked itself: a picture named "body" would answer.
  const mail = document.createTreeWalker(read, NodeFilter.SHOW_ELEMENT).nextNode();
  if (!(mail instanceof HTMLElement)) return;
  takeNamesOff(mail);
  // Links greet hosts that no policy covers, and a frame may bring a page of its own along.
  for (const element of mail.querySelectorAll("link, template, iframe")) element.remove();
  for (const style of mail.querySelectorAll("style")) style.textContent = inTheLight(style.textContent);
  for (const element of mail.querySelectorAll("style[media], source[media]"))
    element.setAttribute("media", inTheLight(element.getAttribute("media")));
  paper.documentElement.replaceWith(paper.importNode(mail, true));
}

/** What has a name answers in place of its document's own properties, and a field in place of its form's. */
function takeNamesOff(mail: HTMLElement): void {
  const fields = "button, fieldset, input, object, output, select, textarea, form img";
  for (const field of mail.querySelectorAll(fields)) field.removeAttribute("id");
  for (const element of mail.querySelectorAll("[name]:not(a, map, form)")) element.removeAttribute("name");
  for (const form of mail.querySelectorAll("form")) form.removeAttribute("name");
}

const inTheLight = (styles: string | null): string =>
  (styles ?? "").replace(/\(\s*prefers-color-scheme\s*:\s*(dark|light)\s*\)/gi, (_, system: string) =>
    system.toLowerCase() === "light" ? "(min-width: 0)" : "(max-width: 0)",
  );

export const hasRemoteImages = (html: string): boolean =>
  /<img\b[^>]*\ssrc\s*=\s*["']?\s*https?:/i.test(html);

const contentReference = /\b(?:src|background)\s*=\s*(["'])cid:([^"']+)\1/gi;

/** The attached pictures that the text shows, by their identifiers within the mail. */
export const cidReferences = (html: string): ReadonlySet<string> =>
  new Set([...html.matchAll(contentReference)].map(([, , id = ""]) => decodeContentId(id)));

/** No browser can load a picture by its name within the mail, so that the name waits in an attribute of its own. */
const withoutContentAddresses = (html: string): string =>
  html.replace(contentReference, (_, quote, id) => `${contentIdAttribute}=${quote}${id}${quote}`);

export const contentIdAttribute = "data-content-id";

/** What can't be decoded stands for itself. */
export function decodeContentId(id: string): string {
  try {
    return decodeURIComponent(id);
  } catch {
    return id;
  }
}
