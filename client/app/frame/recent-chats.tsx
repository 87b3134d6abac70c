/*
 * Shows the session list of the sidebar in one of two shapes, or nothing where chat isn't allowed
 * or the host is the admin one. In the rail, a popover holds the list and keeps its own open
 * state; otherwise a collapsible region, open from the start, holds it. Both shapes put the list
 * inside WhileSpaceIsOpen, so it is unmounted while the page moves to another space.
 */
import { ChevronDown, History } from "lucide-react";
import { useState } from "react";
import { isAdminHost } from "~/client/base/host";
import { DeleteAllSessionsButton, SessionList } from "~/client/features/chat/session-list";
import { textDirection } from "~/client/i18n/locale";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleScreenAllowed } from "~/client/shared/circle/active-circle";
import { focusRingInsideClass, mergeClasses } from "~/client/ui/classes";
import { Collapsible, CollapsibleContent, CollapsibleTrigger } from "~/client/ui/collapsible";
import { logicalSide } from "~/client/ui/direction";
import { IconButton } from "~/client/ui/icon-button";
import { Popover, PopoverContent, PopoverTitle, PopoverTrigger } from "~/client/ui/popover";
import { ScrollArea } from "~/client/ui/scroll-area";
import { WhileSpaceIsOpen } from "./while-space-is-open";

interface RecentChatsProps {
  isRail: boolean;
  onNavigate: () => void;
}

/** The recent chats below the navigation; in the rail behind a button. */
export function RecentChats({ isRail, onNavigate }: RecentChatsProps) {
  // The hook stands before the && so that it runs on every render; with the operands swapped,
  // isAdminHost() could skip it.
  const isAllowed = useCircleScreenAllowed("chat") && !isAdminHost();
  if (!isAllowed) return null;
  // The caller's onNavigate isn't passed on here, because the flyout hands the list a callback of
  // its own.
  if (isRail) return <RecentChatsFlyout />;
  return (
    <WhileSpaceIsOpen>
      <RecentChatsRegion onNavigate={onNavigate} />
    </WhileSpaceIsOpen>
  );
}

/**
 * The scroll area has no height of its own and grows into what is left, so a long list scrolls
 * inside it instead of stretching the sidebar. While open, the region's negative bottom margin
 * takes back the equal bottom padding that SidebarContent gives its scrolled content.
 */
function RecentChatsRegion({ onNavigate }: Pick<RecentChatsProps, "onNavigate">) {
  const { t } = useTranslation("common");
  return (
    <Collapsible
      defaultOpen
      className="mt-4 flex grow flex-col data-[state=open]:-mb-5 data-[state=open]:min-h-40"
    >
      <div className="flex h-7 items-center justify-between pe-0.5">
        <CollapsibleTrigger
          className={mergeClasses(
            focusRingInsideClass,
            "group/recent flex h-7 items-center gap-1 rounded-md px-2.5 font-medium text-faint text-group-label hover:text-foreground",
          )}
        >
          {t("shell.recentGroup")}
          <ChevronDown
            aria-hidden
            className="size-3.5 transition-transform duration-fast group-data-[state=closed]/recent:-rotate-90"
          />
        </CollapsibleTrigger>
        <DeleteAllSessionsButton />
      </div>
      <CollapsibleContent className="flex grow flex-col">
        <ScrollArea
          type="auto"
          className="-mx-2 h-0 grow"
          viewportClassName="absolute inset-0 scroll-pb-5 overscroll-auto px-2 *:pb-5"
          scrollbarClassName="w-2"
        >
          <SessionList onNavigate={onNavigate} />
        </ScrollArea>
      </CollapsibleContent>
    </Collapsible>
  );
}

function RecentChatsFlyout() {
  const { t, language } = useTranslation("common");
  // The open state is held here, and not left to the popover, so that the list's onNavigate can
  // close it.
  const [isOpen, setOpen] = useState(false);
  return (
    <Popover open={isOpen} onOpenChange={setOpen}>
      <PopoverTrigger asChild>
        <IconButton
          icon={History}
          label={t("shell.recentChats")}
          variant="ghost"
          className="text-muted"
          iconClassName="size-4.5"
        />
      </PopoverTrigger>
      <PopoverContent
        side={logicalSide("right", textDirection(language))}
        align="start"
        aria-label={t("shell.recentChats")}
        className="max-h-sidebar-flyout w-sidebar-flyout gap-1 p-1.5"
      >
        <PopoverTitle className="px-2.5 py-1.5">{t("shell.recentChats")}</PopoverTitle>
        <WhileSpaceIsOpen>
          <SessionList onNavigate={() => setOpen(false)} />
        </WhileSpaceIsOpen>
      </PopoverContent>
    </Popover>
  );
}
