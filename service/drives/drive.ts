import type { Provider } from "~/service/connections/providers";

/** The drives, each with the outside account that opens it. */
export const driveAccounts = {
  "google-drive": "google",
  onedrive: "outlook",
} as const satisfies Record<string, Provider>;
export type DriveProvider = keyof typeof driveAccounts;

export type FileContent = {
  mime: string;
  /** A file that is too large to be kept has only a size: it is made up while it is sent. */
  bytes: Uint8Array<ArrayBuffer> | { length: number };
  /** How the service shows a file that no browser can. */
  html?: string;
};

/** A file, or a folder, which has no content. */
export type DriveItem = {
  id: string;
  provider: DriveProvider;
  /** The folder that it lies in; null at the root. */
  folder: string | null;
  name: string;
  modifiedAt: string;
  content: FileContent | null;
};

/** The text in a file, as far as it has any. */
export function textOf({ mime, bytes, html }: FileContent): string {
  if (html !== undefined) return html.replaceAll(/<[^>]*>/g, "\n");
  const isText = /^text\/|^application\/(?:pdf|json)/.test(mime);
  return isText && bytes instanceof Uint8Array ? new TextDecoder().decode(bytes) : "";
}
