import { isDesktopShell } from "~/client/platform/bridge";
import { usePlatformInfo } from "~/client/ui/window-controls";

const insets = {
  /** The window keeps its own controls over the page's top left corner: over the sidebar, or in Arabic the screen. */
  darwin: { panel: "top-10", main: "rtl:pt-8" },
  /** The page draws the controls at the end of the top edge. */
  drawnControls: { panel: "top-2", main: "pt-8" },
  none: { panel: "top-2", main: "" },
};

/** Room that the window's controls take from the frame, as classes. */
export function usePlatformInsets() {
  const { data: info } = usePlatformInfo();
  if (!isDesktopShell() || !info) return insets.none;
  return info.platform === "darwin" ? insets.darwin : insets.drawnControls;
}
