/*
 * Lays out the sidebar from top to bottom, either as labelled rows or as a narrow strip of icons.
 * The recent chats change place with the shape: in the rail they are a button above the search,
 * otherwise they follow the navigation inside the scroll area. The search and bug report buttons
 * don't draw their dialogs; they call the parent's callback first and then name the dialog in
 * FrameDialogStore.
 */
import { Bug, PanelLeft, Search } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { BrandWordmark } from "~/client/ui/brand";
import { mergeClasses, rtlMirrorClass } from "~/client/ui/classes";
import { IconButton } from "~/client/ui/icon-button";
import { navRowClass } from "~/client/ui/nav-row";
import { ScrollArea } from "~/client/ui/scroll-area";
import { AccountMenu } from "./account-menu";
import { FrameDialogStore } from "./frame-dialogs";
import { RecentChats } from "./recent-chats";
import { SidebarNav } from "./sidebar-nav";

interface SidebarContentProps {
  isRail: boolean;
  onToggle: () => void;
  /**
   * Also called before a dialog opens, not just when a link is followed.
   */
  onNavigate: () => void;
}

/** What the sidebar holds, as rows or as a strip of icons. */
export function SidebarContent({ isRail, onToggle, onNavigate }: SidebarContentProps) {
  // The key of the scroll area differs between the two shapes, so a switch mounts it anew and its
  // scroll position starts over. Its negative margins are matched by padding inside, which widens
  // the viewport without moving the rows. The mask fades the lowest 1.25rem, and the content's
  // bottom padding of 5 steps is just as high (5 × 0.25rem), so the last row can be scrolled clear
  // of the fade.
  return (
    <div className={mergeClasses("flex h-full flex-col", isRail ? "w-10" : "w-full px-2")}>
      <SidebarHeader isRail={isRail} onToggle={onToggle} />
      {isRail && <RecentChats isRail onNavigate={onNavigate} />}
      <SearchButton isRail={isRail} onOpen={onNavigate} />
      {isRail && <span aria-hidden className="mx-2 my-2 h-px shrink-0 bg-border-default" />}
      {/* It scrolls as a whole only where the window is too low for the navigation and a few chats. */}
      <ScrollArea
        key={isRail ? "icons" : "rows"}
        type="auto"
        className={mergeClasses("min-h-0 flex-1", isRail ? "-ms-2" : "-mx-2")}
        viewportClassName={mergeClasses(
          "scroll-pb-5 [mask-image:linear-gradient(#000_calc(100%-1.25rem),transparent)]",
          "*:flex! *:min-h-full *:flex-col *:pb-5",
          isRail ? "*:ps-2" : "*:px-2 *:pt-3",
        )}
        // In the rail, the outer edge has room for it.
        scrollbarClassName={mergeClasses("w-2", isRail && "start-0! end-auto!")}
      >
        <SidebarNav isRail={isRail} onNavigate={onNavigate} />
        {!isRail && <RecentChats isRail={false} onNavigate={onNavigate} />}
      </ScrollArea>
      <div className="flex shrink-0 flex-col gap-1 py-2">
        <BugReportButton isRail={isRail} onOpen={onNavigate} />
        <AccountMenu isRail={isRail} onNavigate={onNavigate} />
      </div>
    </div>
  );
}

/**
 * The rail has no room for the wordmark, so the toggle stands alone in the centre. Its label names
 * what a press will do, not the present state.
 */
function SidebarHeader({ isRail, onToggle }: Omit<SidebarContentProps, "onNavigate">) {
  const { t } = useTranslation("common");
  return (
    <div
      className={mergeClasses(
        "window-drag flex h-12 shrink-0 items-center",
        isRail ? "justify-center" : "justify-between ps-2",
      )}
    >
      {!isRail && <BrandWordmark label={t("app.wordmark")} className="w-21 text-brand-mark" />}
      <IconButton
        icon={PanelLeft}
        label={t(isRail ? "shell.expandSidebar" : "shell.collapseSidebar")}
        variant="ghost"
        size="icon-sm"
        className="window-no-drag text-faint"
        iconClassName={rtlMirrorClass}
        onClick={onToggle}
      />
    </div>
  );
}

interface SearchButtonProps {
  isRail: boolean;
  onOpen: () => void;
}

/**
 * The label is set only in the rail, because the visible text names the button otherwise.
 * aria-keyshortcuts merely announces the keys; pressing them isn't handled here.
 */
function SearchButton({ isRail, onOpen }: SearchButtonProps) {
  const { t } = useTranslation("common");
  return (
    <button
      type="button"
      aria-label={isRail ? t("search.title") : undefined}
      aria-keyshortcuts="Control+K Meta+K"
      onClick={() => {
        // The parent hears of it first, so the sidebar can make way before the dialog is shown.
        // getState() reaches the store at the click without subscribing this button to its
        // changes.
        onOpen();
        FrameDialogStore.getState().show("search");
      }}
      className={mergeClasses(
        navRowClass({ isRail }),
        !isRail && "mt-1 h-9 bg-surface-hover font-normal text-faint text-sm hover:bg-surface-active",
      )}
    >
      <Search aria-hidden />
      {!isRail && (
        <>
          <span className="min-w-0 flex-1 truncate">{t("search.title")}</span>
          <kbd dir="ltr" className="font-sans text-xs">
            {t("search.shortcut")}
          </kbd>
        </>
      )}
    </button>
  );
}

interface BugReportButtonProps {
  isRail: boolean;
  /** Makes way for the dialog. */
  onOpen?: () => void;
}

/**
 * onOpen is optional, so the button can also stand where nothing has to make way. The order is the
 * same as in SearchButton: callback first, dialog second.
 */
export function BugReportButton({ isRail, onOpen }: BugReportButtonProps) {
  const { t } = useTranslation("support");
  return (
    <button
      type="button"
      aria-label={isRail ? t("bug.button") : undefined}
      onClick={() => {
        onOpen?.();
        FrameDialogStore.getState().show("bug-report");
      }}
      className={mergeClasses(navRowClass({ isRail }), "text-faint")}
    >
      <Bug aria-hidden />
      {!isRail && <span className="truncate">{t("bug.button")}</span>}
    </button>
  );
}
