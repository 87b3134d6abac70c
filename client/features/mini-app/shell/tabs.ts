/*
 * The list of tabs that the bar draws from, and the lookup that tells which tab a deeper page
 * belongs to. The order of the list is the order on screen.
 */
import { CalendarDays, Hand, ListTodo, type LucideIcon, MessageCircle } from "lucide-react";
import { miniAppChatPath, miniAppHomePath, miniAppTasksPath, miniAppTodayPath } from "~/client/base/paths";
import type { KeyIn } from "~/client/i18n/catalogue";

interface MiniAppTab {
  path: string;
  labelKey: KeyIn<"miniApp">;
  icon: LucideIcon;
}

/**
 * Paths serve as React keys in the bar and as prefixes in subPageTab, so they must be distinct.
 */
export const MINI_APP_TABS: readonly MiniAppTab[] = [
  { path: miniAppHomePath, labelKey: "tabs.needsYou", icon: Hand },
  { path: miniAppTodayPath, labelKey: "tabs.today", icon: CalendarDays },
  { path: miniAppTasksPath, labelKey: "tabs.tasks", icon: ListTodo },
  { path: miniAppChatPath, labelKey: "tabs.chat", icon: MessageCircle },
];

/** The tab from which a page below it was opened; undefined on the tabs themselves. */
export const subPageTab = (pathname: string): string | undefined =>
  MINI_APP_TABS.find(({ path }) => pathname.startsWith(`${path}/`))?.path;
