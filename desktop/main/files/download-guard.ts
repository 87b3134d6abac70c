import { mkdirSync } from "node:fs";
import { rm } from "node:fs/promises";
import { app, type DownloadItem, session } from "electron";
import { API_ORIGIN } from "~/desktop/main/build-settings";
import { errorFields, log } from "~/desktop/main/observability/log";
import { isSameOrigin } from "~/desktop/main/security/external-addresses";
import { getRendererUrl } from "~/desktop/main/window/addresses";
import type { CallAnswer } from "~/desktop/shared/channel-contracts";
import { safeFileName } from "./file-names";
import { downloadsFolder, rememberDownload } from "./local-files";
import { markDownloaded } from "./mark-downloaded";
import { releasePath, reserveNewPath } from "./new-file";

export type DownloadResult = CallAnswer<"shell:download-export">;

const FAILED: DownloadResult = { status: "failed", path: null };
const cancelled: DownloadResult = { status: "cancelled", path: null };

interface ExpectedDownload {
  /** Only a download of this type is saved. */
  contentType: string;
  startTimeoutMs: number;
  interruptedTimeoutMs: number;
}

interface Waiter {
  expected: ExpectedDownload;
  onStart: () => void;
  settle: (result: DownloadResult) => void;
}

/** By address, until their download starts. */
const waiters = new Map<string, Waiter>();

/** Every download of every page is saved as a new file in the Downloads folder, or not at all. */
export function installDownloadGuard() {
  keepCredentialAtApi();
  session.defaultSession.on("will-download", (event, item) => {
    const waiter = takeWaiter(item.getURLChain()[0] ?? item.getURL());
    try {
      guardDownload(item, waiter);
    } catch (error) {
      log.warn("download refused", errorFields(error));
      event.preventDefault();
      waiter?.settle(FAILED);
    }
  });
}

/**
 * A redirected download takes its headers along; the user's credential must not reach the host it leads to. In a
 * development run the page server answers for the API.
 */
function keepCredentialAtApi() {
  const homes = [API_ORIGIN, getRendererUrl(app.isPackaged)];
  session.defaultSession.webRequest.onBeforeSendHeaders(
    { urls: ["http://*/*", "https://*/*"] },
    ({ url, requestHeaders }, proceed) => {
      if (homes.some((home) => isSameOrigin(url, home))) return proceed({});
      const otherHeaders = Object.entries(requestHeaders).filter(
        ([name]) => name.toLowerCase() !== "authorization",
      );
      proceed({ requestHeaders: Object.fromEntries(otherHeaders) });
    },
  );
}

function takeWaiter(address: string): Waiter | undefined {
  const waiter = waiters.get(address);
  waiters.delete(address);
  waiter?.onStart();
  return waiter;
}

/** Runs to its end at once: a download takes its path only while it is being announced. */
function guardDownload(item: DownloadItem, waiter: Waiter | undefined) {
  if (waiter && item.getMimeType() !== waiter.expected.contentType) {
    throw new Error(`expected ${waiter.expected.contentType}, got ${item.getMimeType()}`);
  }
  const folder = downloadsFolder();
  mkdirSync(folder, { recursive: true });
  const path = reserveNewPath(folder, safeFileName(item.getFilename()));
  item.setSavePath(path);
  if (waiter) failWhenStuckInterrupted(item, waiter);

  item.once("done", async (_event, state) => {
    const result = await resultOf(state, path);
    releasePath(path);
    waiter?.settle(result);
  });
}

/** Marks what has arrived as come from outside. Neither a part of a file stays, nor one that can't be marked. */
async function resultOf(
  state: "completed" | "cancelled" | "interrupted",
  path: string,
): Promise<DownloadResult> {
  if (state !== "completed") {
    await removeDownload(path);
    return state === "cancelled" ? cancelled : FAILED;
  }
  try {
    await markDownloaded(path);
    await rememberDownload(path);
    return { status: "completed", path };
  } catch (error) {
    log.warn("download could not be marked and was removed", errorFields(error));
    await removeDownload(path);
    return FAILED;
  }
}

const removeDownload = (path: string) =>
  rm(path, { force: true }).catch((error: unknown) => {
    log.warn("download could not be removed", errorFields(error));
  });

function failWhenStuckInterrupted(item: DownloadItem, { expected, settle }: Waiter) {
  let timer: NodeJS.Timeout | undefined;

  function stop() {
    clearTimeout(timer);
    timer = undefined;
  }

  item.on("updated", (_event, state) => {
    if (state !== "interrupted") return stop();
    timer ??= setTimeout(() => {
      settle(FAILED);
      item.cancel();
    }, expected.interruptedTimeoutMs);
  });
  item.once("done", stop);
}

/**
 * Starts the download of an address and tells how it ended. While one of the same address hasn't started yet, another
 * fails at once: nothing could tell the two apart.
 */
export function awaitGuardedDownload(
  address: string,
  expected: ExpectedDownload,
  start: () => void,
): Promise<DownloadResult> {
  if (waiters.has(address)) return Promise.resolve(FAILED);

  return new Promise((settle) => {
    const startTimer = setTimeout(() => {
      waiters.delete(address);
      settle(FAILED);
    }, expected.startTimeoutMs);
    waiters.set(address, { expected, settle, onStart: () => clearTimeout(startTimer) });
    start();
  });
}
