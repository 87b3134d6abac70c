/*
 * Draws the sidebar as a single panel whose mode decides where it stands, how it is announced and
 * whether it can be used. The mode and its two actions come from the frame, which also passes the
 * main element for the modal handling. Only as an overlay does the panel get a backdrop and act as
 * a dialog. A separate bar offers the button that opens it.
 */
import { Menu } from "lucide-react";
import { type RefObject, useRef } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { BrandEyesMark } from "~/client/ui/brand";
import { mergeClasses } from "~/client/ui/classes";
import { IconButton } from "~/client/ui/icon-button";
import { useEscapeKey } from "~/client/ui/use-escape-key";
import { BugReportButton, SidebarContent } from "./sidebar-content";
import { useModalPanel } from "./use-modal-panel";
import { usePlatformInsets } from "./use-platform-insets";
import type { SidebarMode, SidebarState } from "./use-sidebar-state";

/**
 * The rail is the full-width panel pushed partly past the edge, with its content aligned to the
 * end that remains in view. Hidden, it moves by its own width plus 1rem, more than its 0.5rem
 * distance from the edge, so nothing peeks out. Each shift has a mirrored twin for right-to-left
 * text.
 */
const places: Record<SidebarMode, string> = {
  pinned: "",
  overlay: "shadow-overlay",
  rail: "-translate-x-sidebar-shift rtl:translate-x-sidebar-shift",
  // Seen until it has gone, and when it comes back at once: only then can it take the focus.
  hidden:
    "invisible transition-[translate,visibility] -translate-x-[calc(100%+1rem)] rtl:translate-x-[calc(100%+1rem)]",
};

/**
 * The undefined makes React leave the attribute out; a plain false would be written as
 * aria-modal="false".
 */
const panelRole = (isOverlay: boolean, label: string) => ({
  role: isOverlay ? "dialog" : "complementary",
  "aria-modal": isOverlay || undefined,
  "aria-label": label,
});

interface AppSidebarProps {
  sidebar: SidebarState;
  mainRef: RefObject<HTMLElement | null>;
}

/** One panel in four places: a change of width moves it and keeps what is in it. */
export function AppSidebar({ sidebar, mainRef }: AppSidebarProps) {
  const { t } = useTranslation("common");
  const { mode, toggle, closeOverlay } = sidebar;
  // The panel element is rendered in every mode, so this ref stays on the same node. While hidden,
  // the panel is inert, which keeps its controls out of the tab order.
  const panelRef = useRef<HTMLDivElement>(null);
  const isOverlay = mode === "overlay";
  const isRail = mode === "rail";
  // Both hooks run in every mode and take the overlay flag as their switch, since hooks can't be
  // called conditionally.
  useModalPanel(isOverlay, panelRef, mainRef);
  useEscapeKey(isOverlay, panelRef, closeOverlay);
  return (
    <>
      {isOverlay && (
        <button
          type="button"
          tabIndex={-1}
          aria-label={t("shell.closeSidebarOverlay")}
          onClick={closeOverlay}
          className="fade-motion absolute inset-0 z-40 cursor-default bg-surface-overlay"
        />
      )}
      <div
        ref={panelRef}
        {...panelRole(isOverlay, t("shell.sidebar"))}
        inert={mode === "hidden"}
        data-slot="sidebar"
        data-mode={mode}
        className={mergeClasses(
          "absolute start-2 bottom-2 z-40 w-sidebar overflow-hidden rounded-xl border border-border-subtle bg-surface-sidebar",
          "transition-[translate] duration-base",
          usePlatformInsets().panel,
          places[mode],
        )}
      >
        <div className={mergeClasses("h-full", isRail && "flex justify-end pe-1.75")}>
          <SidebarContent isRail={isRail} onToggle={toggle} onNavigate={closeOverlay} />
        </div>
      </div>
    </>
  );
}

/** Opens the sidebar where a narrow window hides it. */
export function SidebarTopBar({ onOpen }: { onOpen: () => void }) {
  const { t } = useTranslation("common");
  return (
    <div className="flex h-11 shrink-0 items-center gap-1 px-2">
      <IconButton
        icon={Menu}
        label={t("shell.openSidebar")}
        variant="ghost"
        className="text-muted"
        onClick={onOpen}
      />
      <BrandEyesMark className="w-8 text-brand-mark" />
      <div className="ms-auto">
        <BugReportButton isRail />
      </div>
    </div>
  );
}
