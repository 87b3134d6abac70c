import { isDesktopShell } from "./bridge";
import { openLocalFile, saveRecordingViaDesktop } from "./desktop";

/** Saves a file for the user: in the desktop application to Downloads, where it is then opened; else as a download. */
export async function saveBlob(blob: Blob, fileName: string): Promise<void> {
  if (isDesktopShell()) {
    await openLocalFile({ path: await saveBlobViaDesktop(blob, fileName) });
    return;
  }
  const url = URL.createObjectURL(blob);
  try {
    const link = document.createElement("a");
    link.href = url;
    link.download = fileName;
    link.click();
  } finally {
    setTimeout(() => URL.revokeObjectURL(url));
  }
}

/** Resolves to the path of the saved file. */
export async function saveBlobViaDesktop(blob: Blob, fileName: string): Promise<string> {
  const { path } = await saveRecordingViaDesktop({ fileName, dataUrl: await blobToDataUrl(blob) });
  return path;
}

/** Read by the browser itself: the page goes on answering while a large file is written as text. */
export const blobToDataUrl = (blob: Blob): Promise<string> =>
  new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(blob);
  });

interface FileType {
  description: string;
  /** Extensions by media type. */
  accept: Record<string, string[]>;
}

declare global {
  /** The browser's own save dialog, which only some have. */
  var showSaveFilePicker:
    | ((options: { suggestedName: string; types: FileType[] }) => Promise<FileSystemFileHandle>)
    | undefined;
  interface FileSystemFileHandle {
    remove?: () => Promise<void>;
  }
}

export const canChooseFile = (): boolean => globalThis.showSaveFilePicker !== undefined;

/** Asks where to save a file, which only works right after a press. Null when the user would rather not. */
export async function chooseNewFile(
  suggestedName: string,
  type: FileType,
): Promise<FileSystemFileHandle | null> {
  try {
    return (await globalThis.showSaveFilePicker?.({ suggestedName, types: [type] })) ?? null;
  } catch (error) {
    if (error instanceof DOMException && error.name === "AbortError") return null;
    throw error;
  }
}

/** The dialog leaves an empty file behind before anything is written. One that holds something is never touched. */
export async function removeEmptyFile(file: FileSystemFileHandle): Promise<void> {
  const { size } = await file.getFile();
  if (size === 0) await file.remove?.();
}
