import { isDesktopShell } from "./bridge";
import { openExternalUrl } from "./desktop";

/** Opens a page beside the product, which learns nothing of it. Nobody can tell whether a browser blocks it. */
export async function openPage(url: string): Promise<void> {
  if (isDesktopShell()) await openExternalUrl({ url });
  else window.open(url, "_blank", "noopener,noreferrer");
}
