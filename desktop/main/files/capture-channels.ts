/*
 * Answers pages that ask which windows and screens can be captured, and saves a finished recording
 * among the downloads. A recording arrives as a data URL, is decoded in memory and written under a
 * free name. It is remembered as a file of this run only after it has been marked as come from
 * outside.
 */
import { mkdir, rm } from "node:fs/promises";
import { desktopCapturer } from "electron";
import { handle } from "~/desktop/main/ipc/serve";
import { safeFileName } from "./file-names";
import { downloadsFolder, rememberDownload } from "./local-files";
import { markDownloaded } from "./mark-downloaded";
import { writeNewFile } from "./new-file";
import { finishBeforeQuit } from "./quit-hold";

export function registerCaptureHandlers() {
  handle("capture:list-windows", async () => ({
    windows: (await listSources("window")).map(({ id, name }) => ({ id, name, ownerName: name })),
  }));
  handle("capture:list-screens", async () => ({
    screens: (await listSources("screen")).map(({ id, name }) => ({ id, name })),
  }));
  // The hold covers the whole chain, marking and remembering included, not just the write.
  handle("capture:save-recording", async ({ fileName, dataUrl }) => ({
    path: await finishBeforeQuit(saveToDownloads(fileName, dataUrl)),
  }));
}

function listSources(kind: "window" | "screen") {
  // A size of zero spares the making of thumbnails, which neither answer passes on.
  return desktopCapturer.getSources({ types: [kind], thumbnailSize: { width: 0, height: 0 } });
}

/** Saves a file that a page holds, under its name or the next free number, and gives its path. */
async function saveToDownloads(fileName: string, dataUrl: string): Promise<string> {
  const folder = downloadsFolder();
  await mkdir(folder, { recursive: true });
  // The data starts after the first comma. Without one, indexOf gives -1 and the whole string is
  // decoded.
  const data = Buffer.from(dataUrl.slice(dataUrl.indexOf(",") + 1), "base64");
  const path = await writeNewFile(folder, safeFileName(fileName), data);
  try {
    await markDownloaded(path);
  } catch (error) {
    await rm(path, { force: true });
    throw error;
  }
  await rememberDownload(path);
  return path;
}
