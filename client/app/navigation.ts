/*
 * Describes the navigation as plain data in two lists, one for the application's main screens and
 * one for the administration. Each item joins what the router needs for its link with a label key
 * and an icon, and nothing here renders or decides what is visible. The main items also name the
 * screen by which a circle's rights are checked; the administration's items carry none.
 */
import {
  Brain,
  CalendarDays,
  CalendarHeart,
  ChartColumn,
  HardDrive,
  LayoutDashboard,
  LayoutList,
  LayoutTemplate,
  type LucideIcon,
  Mail,
  MessageSquareHeart,
  MessagesSquare,
  Plug,
  Sparkles,
  SquarePen,
  TrendingUp,
  Users,
} from "lucide-react";
import { type TourTarget, tourTargets } from "~/client/features/onboarding/tour-steps";
import type { KeyIn } from "~/client/i18n/catalogue";
import {
  accountsPath,
  cardFeedbackPath,
  dashboardPath,
  holidaysPath,
  scorecardPath,
  templatorPath,
  usagePath,
} from "~/client/stores/host";

/** What a link of the navigation hands to the router. */
interface NavLink {
  to: string;
  /**
   * Receives the current search and returns the whole next one, so whatever it doesn't copy is
   * lost. The new chat link makes use of that and keeps nothing but its fresh `draft`.
   */
  search?: (current: Record<string, unknown>) => Record<string, unknown>;
  /**
   * Says whether the search must match too before the link counts as active. A `draft` taken from
   * the clock would hardly ever match, so that item compares without it.
   */
  activeOptions?: { includeSearch: boolean };
}

type NavScreen =
  "chat" | "feed" | "proactivity" | "mail" | "messenger" | "storage" | "calendar" | "memory" | "integrations";

export interface NavItem {
  link: NavLink;
  /** The path that marks the item as current, where that is not the link's. */
  activePath?: string;
  /**
   * A key and not the text itself, so the label can follow a change of language.
   */
  labelKey: KeyIn<"common">;
  icon: LucideIcon;
  /** The screen by which the rights in a circle allow the item. */
  screen?: NavScreen;
  tour?: TourTarget;
  /** The counter beside the label. */
  badge?: "cardFeedback";
  /** Shown, but no link yet. */
  comingSoon?: boolean;
  desktopOnly?: boolean;
}

export const mainNavItems: readonly NavItem[] = [
  {
    // A new value with every press begins another draft, also where one is open.
    link: { to: "/chat", search: () => ({ draft: Date.now() }), activeOptions: { includeSearch: false } },
    activePath: "/chat",
    labelKey: "nav.newChat",
    icon: SquarePen,
    screen: "chat",
  },
  {
    link: { to: "/feed" },
    labelKey: "nav.feed",
    icon: LayoutList,
    screen: "feed",
    tour: tourTargets.navFeed,
  },
  {
    link: {
      to: ".",
      // Stays on the current path and adds one value: `?circle=7` becomes
      // `?circle=7&proactivity=true`. Without the spread, the press would drop the circle. As the
      // path always fits, the search alone tells whether this item is active.
      search: (current) => ({ ...current, proactivity: true }),
      activeOptions: { includeSearch: true },
    },
    labelKey: "nav.proactivity",
    icon: Sparkles,
    screen: "proactivity",
    tour: tourTargets.navProactivity,
  },
  { link: { to: "/mail" }, labelKey: "nav.mail", icon: Mail, screen: "mail" },
  { link: { to: "/messenger" }, labelKey: "nav.messenger", icon: MessagesSquare, screen: "messenger" },
  { link: { to: "/storage" }, labelKey: "nav.storage", icon: HardDrive, screen: "storage" },
  { link: { to: "/calendar" }, labelKey: "nav.calendar", icon: CalendarDays, screen: "calendar" },
  {
    link: { to: "/memory" },
    labelKey: "nav.memory",
    icon: Brain,
    screen: "memory",
    tour: tourTargets.navMemory,
  },
  {
    link: { to: "/integrations" },
    labelKey: "nav.integrations",
    icon: Plug,
    screen: "integrations",
    tour: tourTargets.navIntegrations,
  },
];

export const adminNavItems: readonly NavItem[] = [
  { link: { to: dashboardPath }, labelKey: "nav.dashboard", icon: LayoutDashboard },
  { link: { to: templatorPath }, labelKey: "nav.templator", icon: LayoutTemplate },
  { link: { to: usagePath }, labelKey: "nav.usage", icon: ChartColumn },
  { link: { to: accountsPath }, labelKey: "nav.accounts", icon: Users },
  { link: { to: scorecardPath }, labelKey: "nav.scorecard", icon: TrendingUp },
  { link: { to: holidaysPath }, labelKey: "nav.holidays", icon: CalendarHeart },
  {
    link: { to: cardFeedbackPath },
    labelKey: "nav.cardFeedback",
    icon: MessageSquareHeart,
    badge: "cardFeedback",
  },
];
