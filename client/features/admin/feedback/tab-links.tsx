/*
 * Renders tabs as links that change only the search part of the address. Each tab's search is laid
 * over the present one, so a key set to undefined there clears that key and unnamed keys stay.
 */
import { Link } from "@tanstack/react-router";
import type { LucideIcon } from "lucide-react";
import { NavPill, SegmentedGroup } from "~/client/ui/nav-pill";
import { CountBadge } from "~/client/ui/status-badge";
import type { CardFeedbackSearch } from "../card-feedback-search";

interface Tab {
  icon?: LucideIcon;
  text: string;
  /** Left out while it isn't known. */
  count?: number | undefined;
  isCurrent: boolean;
  /** What the tab changes in the address. */
  search: CardFeedbackSearch;
}

interface TabLinksProps {
  label: string;
  tabs: Tab[];
  /** Adds nothing to the history. */
  replace?: boolean;
}

export function TabLinks({ label, tabs, replace = false }: TabLinksProps) {
  // The link's own active state is stripped of aria-current, so isCurrent alone decides it. The
  // text serves as key and must differ between tabs. A count of 0 still gets a badge.
  return (
    <SegmentedGroup label={label}>
      {tabs.map(({ icon: Icon, text, count, isCurrent, search }) => (
        <NavPill key={text} active={isCurrent} asChild>
          <Link
            to="."
            search={(now) => ({ ...now, ...search })}
            replace={replace}
            activeProps={{ "aria-current": undefined }}
            aria-current={isCurrent ? "page" : undefined}
          >
            {Icon && <Icon aria-hidden className="max-sm:hidden" />}
            {text}
            {count !== undefined && <CountBadge count={count} />}
          </Link>
        </NavPill>
      ))}
    </SegmentedGroup>
  );
}
