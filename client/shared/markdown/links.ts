const linkKinds: Partial<Record<string, "external" | "mail" | "sms">> = {
  "https:": "external",
  "http:": "external",
  "mailto:": "mail",
  "sms:": "sms",
};

/** An address of an answer that may be opened; nothing in the place of any other. */
export function allowedUrl(url: string): string {
  return URL.canParse(url) && linkKinds[new URL(url).protocol] ? url : "";
}

/** The file of the service to which an address leads. */
export function mediaIdFromUrl(url: string | undefined): string | undefined {
  if (url === undefined || !URL.canParse(url)) return undefined;
  return /^\/v1\/media\/([\w-]+)\/download$/.exec(new URL(url).pathname)?.[1];
}
