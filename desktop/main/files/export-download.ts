import { session, type WebContents } from "electron";
import { API_ORIGIN } from "~/desktop/main/build-settings";
import { awaitGuardedDownload, type DownloadResult } from "./download-guard";

const EXPECTED_ARCHIVE = {
  contentType: "application/zip",
  startTimeoutMs: 120_000,
  interruptedTimeoutMs: 120_000,
};

/**
 * Saves a data export into the Downloads folder, fetched with the user's credential. The page starts it: a download
 * that belongs to no page would escape the hook below.
 */
export function downloadExport(page: WebContents, path: string, bearer: string): Promise<DownloadResult> {
  const address = new URL(path, API_ORIGIN);
  if (address.origin !== API_ORIGIN) throw new Error(`not an API download: ${path}`);
  return awaitGuardedDownload(address.href, EXPECTED_ARCHIVE, () =>
    page.downloadURL(address.href, { headers: { Authorization: `Bearer ${bearer}` } }),
  );
}

/** A redirected download takes its headers along; the user's credential must not reach the host it leads to. */
export function keepCredentialAtApi() {
  session.defaultSession.webRequest.onBeforeSendHeaders(
    { urls: ["http://*/*", "https://*/*"] },
    ({ url, requestHeaders }, proceed) => {
      if (new URL(url).origin === API_ORIGIN) return proceed({});
      const otherHeaders = Object.entries(requestHeaders).filter(
        ([name]) => name.toLowerCase() !== "authorization",
      );
      proceed({ requestHeaders: Object.fromEntries(otherHeaders) });
    },
  );
}
