/*
 * Lists the navigation entries of the administration. The admin layout hands them down through the
 * navigation context, in place of the default entries meant for the user's own screens.
 */
import {
  CalendarHeart,
  ChartColumn,
  LayoutDashboard,
  LayoutTemplate,
  MessageSquareHeart,
  TrendingUp,
  Users,
} from "lucide-react";
import {
  accountsPath,
  cardFeedbackPath,
  dashboardPath,
  holidaysPath,
  scorecardPath,
  templatorPath,
  usagePath,
} from "~/client/base/paths";
import { CardFeedbackNavBadge } from "~/client/features/admin/card-feedback-nav-badge";
import type { NavItem } from "./navigation";

/**
 * No entry sets an active path, so each counts as current by its link's own path. None names a
 * circle screen either.
 */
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
    badge: CardFeedbackNavBadge,
  },
];
