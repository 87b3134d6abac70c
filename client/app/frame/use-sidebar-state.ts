import { useEffect, useState } from "react";
import { type SidebarTier, sidebarOpensByDefault, UiPreferencesStore } from "~/client/base/ui-preferences";
import { useSidebarTier } from "~/client/ui/use-sidebar-tier";

/** Beside the screen, as a strip of icons, over the page, or out of sight. */
export type SidebarMode = "pinned" | "rail" | "overlay" | "hidden";

const modes = {
  large: { open: "pinned", closed: "rail" },
  compact: { open: "overlay", closed: "rail" },
  phone: { open: "overlay", closed: "hidden" },
} satisfies Record<SidebarTier, Record<"open" | "closed", SidebarMode>>;

export interface SidebarState {
  mode: SidebarMode;
  toggle: () => void;
  closeOverlay: () => void;
}

/**
 * In a wide window the user's choice is kept. A sidebar that covers the page is closed by the next thing that the user
 * does, so that no page ever starts below it.
 */
export function useSidebarState(): SidebarState {
  const tier = useSidebarTier();
  const { sidebarOpen, sidebarManualTier, sidebarCollapsedByDefault, setSidebarOpen, applySidebarDefault } =
    UiPreferencesStore();
  const [overlayTier, setOverlayTier] = useState<SidebarTier | null>(null);
  useEffect(() => applySidebarDefault(tier), [tier, applySidebarDefault]);

  const isPinned =
    sidebarManualTier === tier ? sidebarOpen : sidebarOpensByDefault(tier, sidebarCollapsedByDefault);
  const isOpen = tier === "large" ? isPinned : overlayTier === tier;
  return {
    mode: modes[tier][isOpen ? "open" : "closed"],
    toggle: () => (tier === "large" ? setSidebarOpen(!isOpen, tier) : setOverlayTier(isOpen ? null : tier)),
    closeOverlay: () => setOverlayTier(null),
  };
}
