/*
 * Takes a download from its announcement to a file on disk. One entry point serves downloads that
 * the browser fetches, the other those that the main process requests; both describe theirs in the
 * same details and pass them to announce. There the "will-download" listeners may refuse it or
 * choose a path before anything is saved. The item then leaves "progressing" once, for a final
 * state, and tells its "done" listeners.
 */
import { once } from "node:events";
import { createWriteStream } from "node:fs";
import { rename, rm } from "node:fs/promises";
import type { IncomingMessage } from "node:http";
import { basename } from "node:path";
import { pipeline } from "node:stream/promises";
import { getMimeType } from "hono/utils/mime";
import type { Download } from "playwright-core";
import { sendRequest } from "./http-request";
import { toRuntimeAddress } from "./page-protocol";
import { RuntimeEvent } from "./runtime-event";
import { session } from "./session";
import { Surface } from "./surface";

interface DownloadDetails {
  /** The address that was asked for, and those that it led to. */
  chain: string[];
  fileName: string;
  contentType: string;
  /** Resolves once the whole file lies at the path. */
  save: (path: string) => Promise<void>;
  cancel: () => void;
}

class DownloadItem extends Surface {
  readonly #details: DownloadDetails;
  #state: "progressing" | "completed" | "cancelled" | "interrupted" = "progressing";
  savePath = "";

  constructor(details: DownloadDetails) {
    super();
    this.#details = details;
  }

  getURL = () => this.#details.chain.at(-1) ?? "";
  getURLChain = () => this.#details.chain;
  getFilename = () => this.#details.fileName;
  getMimeType = () => this.#details.contentType;
  getState = () => this.#state;
  getSavePath = () => this.savePath;

  setSavePath(path: string) {
    this.savePath = path;
  }

  cancel() {
    // The state is settled first, so a save that fails because of the cancelling isn't reported as
    // "interrupted".
    this.#end("cancelled");
    this.#details.cancel();
  }

  /**
   * A failed save doesn't reject; it shows only in the state and the "done" event.
   */
  async run() {
    try {
      await this.#details.save(this.savePath);
      this.#end("completed");
    } catch {
      this.#end("interrupted");
    }
  }

  #end(state: "completed" | "cancelled" | "interrupted") {
    if (this.#state !== "progressing") return;
    this.#state = state;
    this.emit("done", new RuntimeEvent(), state);
  }
}

function announce(page: object, details: DownloadDetails) {
  const event = new RuntimeEvent();
  const item = new DownloadItem(details);
  // Listeners must set the path or prevent the event before emit returns, as both are checked
  // right after it.
  session.defaultSession.emit("will-download", event, item, page);
  if (event.defaultPrevented) return details.cancel();
  if (item.savePath) return item.run();
  item.cancel();
  throw new Error("The desktop preview has no dialog that asks where to save a download.");
}

/** A download that a page has started; the browser fetches it. */
export function takePageDownload(page: object, download: Download) {
  const fileName = download.suggestedFilename();
  return announce(page, {
    chain: [toRuntimeAddress(download.url())],
    fileName,
    contentType: getMimeType(fileName) ?? "application/octet-stream",
    save: (path) => download.saveAs(path),
    cancel: () => void download.cancel(),
  });
}

/** A download that the main process starts for a page. One that gets no answer is announced all the same. */
export async function downloadAddress(page: object, address: string, headers: Record<string, string> = {}) {
  const { chain, response } = await followRedirects(address, headers).catch((error: unknown) => {
    console.warn(`No answer from ${address}:`, error);
    return { chain: [address], response: null };
  });
  // Drops parameters: "text/html; charset=utf-8" becomes "text/html". No answer or no header gives
  // an empty type.
  const [contentType = ""] = (response?.headers["content-type"] ?? "").split(";");
  await announce(page, {
    chain,
    fileName: namedFile(response) ?? basename(new URL(chain.at(-1) ?? address).pathname),
    contentType,
    save: (path) => saveResponse(response, path),
    cancel: () => response?.destroy(),
  });
}

/** Sends the same headers to each address, as the runtime does, unless the main process changes them. */
async function followRedirects(address: string, headers: Record<string, string>) {
  const chain = [address];
  for (;;) {
    const current = chain.at(-1) ?? address;
    const request = sendRequest(
      current,
      await session.defaultSession.webRequest.headersFor(current, headers),
    );
    // A request that fails makes this reject, which downloadAddress turns into a download without
    // a response.
    const [response]: IncomingMessage[] = await once(request.end(), "response");
    if (!response) throw new Error("no response");
    const { location } = response.headers;
    if (!location) return { chain, response };
    // Nobody reads the body of a redirect; draining it frees the connection.
    response.resume();
    // The location may be relative: "b.zip" after the path "/files/a" leads to "/files/b.zip".
    chain.push(new URL(location, current).href);
  }
}

function namedFile(response: IncomingMessage | null): string | undefined {
  // Takes the name with or without quotes, up to the next quote or semicolon. Without one, the
  // caller uses the last part of the address's path.
  return /filename="?([^";]+)/.exec(response?.headers["content-disposition"] ?? "")?.[1];
}

async function saveResponse(response: IncomingMessage | null, path: string) {
  // The error ends the item as "interrupted", so an error page is never saved as the file.
  if (!response || (response.statusCode ?? 500) >= 400) throw new Error("there is nothing to save");
  // The file gets its real name only when complete, so a broken transfer leaves nothing at the
  // chosen path.
  const draft = `${path}.crdownload`;
  try {
    await pipeline(response, createWriteStream(draft));
    await rename(draft, path);
  } catch (error) {
    await rm(draft, { force: true });
    throw error;
  }
}
