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

export function buildMailFrameDocument(html: string, remoteImages: boolean): string {
  return [
    '<!doctype html><html><head><meta charset="utf-8">',
    `<meta http-equiv="Content-Security-Policy" content="${contentPolicy(remoteImages)}">`,
    '<base target="_blank">',
    `<style>${paperStyles}${remoteImages ? "" : withoutRemoteImages}</style>`,
    `</head><body dir="auto">${onPaper(withoutContentAddresses(html))}</body></html>`,
  ].join("");
}

/** A mail as a light system shows it, whatever the reader's is, and without what greets a host that no policy covers. */
function onPaper(html: string): string {
  const { documentElement: mail } = new DOMParser().parseFromString(html, "text/html");
  for (const element of mail.querySelectorAll("link, template")) element.remove();
  for (const style of mail.querySelectorAll("style")) style.textContent = inTheLight(style.textContent);
  for (const element of mail.querySelectorAll("[media]"))
    element.setAttribute("media", inTheLight(element.getAttribute("media")));
  return mail.outerHTML;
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
