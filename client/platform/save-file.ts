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
