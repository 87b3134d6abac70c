import { isDesktopShell } from "~/client/platform/bridge";
import { usePlatformInfo } from "~/client/ui/window-controls";

/** Room that the desktop window's upper edge and its controls take from the frame, as classes. */
export function usePlatformInsets() {
  const { data: info } = usePlatformInfo();
  return {
    /** macOS keeps its controls over the page's top left corner. */
    panel: info?.platform === "darwin" ? "top-10" : "top-2",
    main: isDesktopShell() ? "pt-8" : "",
  };
}
