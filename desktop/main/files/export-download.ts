import type { WebContents } from "electron";
import { API_ORIGIN } from "~/desktop/main/build-settings";
import { awaitGuardedDownload, type DownloadResult } from "./download-guard";

const expectedArchive = {
  contentType: "application/zip",
  startTimeoutMs: 120_000,
  interruptedTimeoutMs: 120_000,
};

/**
 * Saves a data export into the Downloads folder, fetched with the user's credential. The page starts it: what belongs
 * to no page escapes the hook that keeps the credential at the API.
 */
export function downloadExport(page: WebContents, path: string, bearer: string): Promise<DownloadResult> {
  const address = new URL(path, API_ORIGIN);
  if (address.origin !== API_ORIGIN) throw new Error(`not an API download: ${path}`);
  return awaitGuardedDownload(address.href, expectedArchive, () =>
    page.downloadURL(address.href, { headers: { Authorization: `Bearer ${bearer}` } }),
  );
}
