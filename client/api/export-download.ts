/*
 * Brings an export archive to the user by one of three ways: the desktop application downloads it
 * itself, a browser with a save dialog streams it into the chosen file, and other browsers load it
 * whole into memory first. Cancelling and excessive size are outcomes, while failures are thrown
 * as `ApiError`. An empty archive counts as a failure in both browser ways.
 */
import { AuthSessionStore } from "~/client/base/session";
import { isDesktopShell } from "~/client/platform/bridge";
import { downloadExportViaDesktop, openLocalFile } from "~/client/platform/desktop";
import { reportError } from "~/client/platform/report-error";
import { canChooseFile, chooseNewFile, removeEmptyFile, saveBlob } from "~/client/platform/save-file";
import { exportDownloadPath, getDataExportStatus } from "./account-data";
import { ApiError, isApiError, timeoutError } from "./errors";
import { fetchFile } from "./fetch-file";
import { apiMutator } from "./request";

const MAX_IN_MEMORY_BYTES = 512 * 1024 * 1024;
const IN_MEMORY_TIMEOUT_MS = 30 * 60_000;
const silenceTimeoutMs = 2 * 60_000;

interface ExportFile {
  path: string;
  fileName: string;
  sizeBytes: number | null;
  /** A request made before the desktop application takes the session's token, which is renewed by it if need be. */
  preflight?: () => Promise<unknown>;
}

/** A browser without a save dialog takes the file over: it tells by itself how that goes on. */
type DownloadOutcome = "saved" | "handed-over" | "cancelled" | "too-large";

/** Such as "orvik-data-2026-10-14.zip". */
export const exportFileName = (moments: { ready_at?: string | null; requested_at: string }): string =>
  `orvik-data-${(moments.ready_at ?? moments.requested_at).slice(0, 10)}.zip`;

/** Saves an archive of somebody's data where they want it, whole or not at all. */
export async function downloadExportFile(file: ExportFile): Promise<DownloadOutcome> {
  try {
    // The `await` keeps a rejection inside this `try`; a bare `return` of the promise would let it
    // past the `catch`.
    if (isDesktopShell()) return await saveViaDesktop(file);
    return await (canChooseFile() ? saveToChosenFile(file) : handOver(file));
  } catch (error) {
    throw isApiError(error) ? error : downloadFailed();
  }
}

export const downloadDataExport = (exportId: string, file: Omit<ExportFile, "path" | "preflight">) =>
  downloadExportFile({ ...file, path: exportDownloadPath(exportId), preflight: () => getDataExportStatus() });

async function saveViaDesktop({ path, preflight }: ExportFile): Promise<DownloadOutcome> {
  await preflight?.();
  // Read after the preflight, because that request may have renewed the token.
  const { token } = AuthSessionStore.getState();
  if (token === null) throw new ApiError(401, "Unauthorized", null);
  const saved = await downloadExportViaDesktop({ path, bearer: token });
  if (saved.status === "failed") throw downloadFailed();
  if (saved.status === "cancelled") return "cancelled";
  // The file is there, whether its folder can be shown or not.
  if (saved.path) await openLocalFile({ path: saved.path }).catch(reportError);
  return "saved";
}

async function saveToChosenFile({ path, fileName }: ExportFile): Promise<DownloadOutcome> {
  // The place is chosen before the request, so a cancelled dialog fetches nothing.
  const file = await chooseNewFile(fileName, { description: "ZIP", accept: { "application/zip": [".zip"] } });
  if (!file) return "cancelled";
  try {
    const archive = await apiMutator(path, { responseType: "stream" });
    // Without a body nothing is piped, the file stays empty and the size check below turns that
    // into a failure.
    await archive?.pipeThrough(endWhenSilent()).pipeTo(await file.createWritable());
    if ((await file.getFile()).size === 0) throw downloadFailed();
  } catch (error) {
    await removeEmptyFile(file);
    throw error;
  }
  return "saved";
}

async function handOver({ path, fileName, sizeBytes }: ExportFile): Promise<DownloadOutcome> {
  // An unknown size passes, so the limit of 536,870,912 bytes holds only where the size was given.
  if (sizeBytes !== null && sizeBytes > MAX_IN_MEMORY_BYTES) return "too-large";
  // This replaces the 10 minutes that `fetchFile` allows by default with 30.
  const archive = await fetchFile(path, { timeoutMs: IN_MEMORY_TIMEOUT_MS });
  // `fetchFile` answers a missing body with an empty blob, which must not be saved as an archive.
  if (archive.size === 0) throw downloadFailed();
  await saveBlob(archive, fileName);
  return "handed-over";
}

const downloadFailed = () => new ApiError(0, "Download failed", null, { code: "download_failed" });

/** Some connections end without a word. */
function endWhenSilent<Chunk>(): TransformStream<Chunk, Chunk> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  function listen(controller: TransformStreamDefaultController<Chunk>): void {
    // Each chunk starts the two minutes anew, so a long download may go on while its pauses stay
    // shorter. The first wait is limited too, since `start` also calls this.
    clearTimeout(timer);
    timer = setTimeout(() => controller.error(timeoutError()), silenceTimeoutMs);
  }
  return new TransformStream({
    start: listen,
    transform(chunk, controller) {
      listen(controller);
      controller.enqueue(chunk);
    },
    // Stops the last timer once the source has ended, so that none outlives a finished download.
    flush: () => clearTimeout(timer),
  });
}
