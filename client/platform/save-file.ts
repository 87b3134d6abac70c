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

/** More bytes at once would overflow the stack of a call. */
const sliceBytes = 32_768;

export async function blobToDataUrl(blob: Blob): Promise<string> {
  const bytes = new Uint8Array(await blob.arrayBuffer());
  let characters = "";
  for (let start = 0; start < bytes.length; start += sliceBytes) {
    characters += String.fromCharCode(...bytes.subarray(start, start + sliceBytes));
  }
  return `data:${blob.type || "application/octet-stream"};base64,${btoa(characters)}`;
}
