import { isDesktopShell } from "~/client/platform/bridge";
import { saveBlob } from "~/client/platform/save-file";

/** Where a picture could go. */
interface SharingEnvironment {
  isDesktop: boolean;
  /** Fingers need a sheet with all the apps; who has a mouse wants the file. */
  isTouched: boolean;
  share?: (data: ShareData) => Promise<void>;
  canShare?: (data: ShareData) => boolean;
}

const WRAPPED_COARSE_POINTER = "(pointer: coarse)";

const environmentOfPage = (): SharingEnvironment => ({
  isDesktop: isDesktopShell(),
  isTouched: matchMedia(WRAPPED_COARSE_POINTER).matches,
  share: navigator.share?.bind(navigator),
  canShare: navigator.canShare?.bind(navigator),
});

/** Hands the picture to the system's share sheet where there is one, else saves it. */
export async function deliverSharePicture(
  file: File,
  environment: SharingEnvironment = environmentOfPage(),
  save: (file: Blob, name: string) => Promise<void> = saveBlob,
): Promise<"shared" | "cancelled" | "saved"> {
  const data = { files: [file] };
  if (offersSheet(environment, data)) {
    try {
      await environment.share?.(data);
      return "shared";
    } catch (error) {
      const { name } = error instanceof Error ? error : { name: "" };
      if (name === "AbortError") return "cancelled";
      if (name !== "NotAllowedError") throw error;
    }
  }
  await save(file, file.name);
  return "saved";
}

function offersSheet(
  { isDesktop, isTouched, share, canShare }: SharingEnvironment,
  data: ShareData,
): boolean {
  if (isDesktop || !isTouched || !share || !canShare) return false;
  try {
    return canShare(data);
  } catch {
    return false;
  }
}
