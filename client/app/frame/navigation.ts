import {
  Calendar,
  FolderClosed,
  Library,
  type LucideIcon,
  Mail,
  MessagesSquare,
  Newspaper,
  Plug,
  SquarePen,
  Zap,
} from "lucide-react";
import { type ComponentType, createContext } from "react";
import { pathWithin, screenPaths } from "~/client/base/paths";
import { allIntegrationsCategory } from "~/client/features/connections/providers";
import { type TourTarget, tourTargets } from "~/client/features/onboarding/tour-steps";
import type { KeyIn } from "~/client/i18n/catalogue";
import type { CircleScreen } from "~/client/shared/circle/access";

/** What a link of the navigation hands to the router. */
interface NavLink {
  to: string;
  search?: (current: Record<string, unknown>) => Record<string, unknown>;
  activeOptions?: { includeSearch: boolean };
}

export interface NavItem {
  link: NavLink;
  /** The path that marks the item as current, where that is not the link's. */
  activePath?: string;
  labelKey: KeyIn<"common">;
  icon: LucideIcon;
  /** The screen by which the rights in a circle allow the item. */
  screen?: CircleScreen;
  tour?: TourTarget;
  /** The counter beside the label. */
  badge?: ComponentType;
}

/** Whether the item stands for the screen at this path. */
export const isCurrent = ({ activePath, link }: NavItem, path: string): boolean =>
  pathWithin(path, activePath ?? link.to);

const mainNavItems: readonly NavItem[] = [
  {
    // A new value with every press begins another draft, also where one is open.
    link: {
      to: screenPaths.chat,
      search: () => ({ draft: Date.now() }),
      activeOptions: { includeSearch: false },
    },
    activePath: screenPaths.chat,
    labelKey: "nav.newChat",
    icon: SquarePen,
    screen: "chat",
  },
  {
    link: { to: screenPaths.feed },
    labelKey: "nav.feed",
    icon: Newspaper,
    screen: "feed",
    tour: tourTargets.navFeed,
  },
  {
    // It opens over whatever is on screen.
    link: { to: ".", search: (now) => ({ ...now, proactivity: true }) },
    labelKey: "nav.proactivity",
    icon: Zap,
    screen: "proactivity",
    tour: tourTargets.navProactivity,
  },
  { link: { to: screenPaths.mail }, labelKey: "nav.mail", icon: Mail, screen: "mail" },
  {
    link: { to: screenPaths.messenger },
    labelKey: "nav.messenger",
    icon: MessagesSquare,
    screen: "messenger",
  },
  { link: { to: screenPaths.storage }, labelKey: "nav.storage", icon: FolderClosed, screen: "storage" },
  { link: { to: screenPaths.calendar }, labelKey: "nav.calendar", icon: Calendar, screen: "calendar" },
  {
    link: { to: screenPaths.memory },
    labelKey: "nav.memory",
    icon: Library,
    screen: "memory",
    tour: tourTargets.navMemory,
  },
  {
    link: { to: screenPaths.integrations, search: () => ({ category: allIntegrationsCategory }) },
    labelKey: "nav.integrations",
    icon: Plug,
    screen: "integrations",
    tour: tourTargets.navIntegrations,
  },
];

/** What the navigation of this surface offers. */
export const NavItemsContext = createContext(mainNavItems);
