/*
 * Draws the navigation links that the active circle allows and marks those that match the current
 * path. A click on a link whose address is already open scrolls the screen back to its top, as the
 * navigation alone would show no change.
 */
import { Link, useLocation, useRouter } from "@tanstack/react-router";
import { use } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { screenAllows } from "~/client/shared/circle/access";
import { useActiveCircle } from "~/client/shared/circle/active-circle";
import { navRowClass } from "~/client/ui/nav-row";
import { useKeptInSight } from "~/client/ui/use-kept-in-sight";
import { isCurrent, type NavItem, NavItemsContext } from "./navigation";

interface SidebarNavProps {
  isRail: boolean;
  onNavigate: () => void;
}

/** The screens that the open space allows. */
export function SidebarNav({ isRail, onNavigate }: SidebarNavProps) {
  const { t } = useTranslation("common");
  // Only the path is selected, so a change in the search parameters alone doesn't render the
  // navigation again through this hook.
  const path = useLocation({ select: ({ pathname }) => pathname });
  const access = useActiveCircle();
  // Items that name no screen need no access and stay in every space.
  const items = use(NavItemsContext).filter(({ screen }) => !screen || screenAllows(access, screen));
  return (
    <nav aria-label={t("shell.primaryNavigation")} className="flex flex-col gap-px">
      {items.map((item) => (
        <SidebarNavItem
          key={item.labelKey}
          item={item}
          isRail={isRail}
          isActive={isCurrent(item, path)}
          onNavigate={onNavigate}
        />
      ))}
    </nav>
  );
}

interface SidebarNavItemProps extends SidebarNavProps {
  item: NavItem;
  isActive: boolean;
}

function SidebarNavItem({ item, isRail, isActive, onNavigate }: SidebarNavItemProps) {
  const { t } = useTranslation("common");
  const router = useRouter();
  const { icon: Icon, link, labelKey, tour, badge: Badge } = item;
  function onClick() {
    // The whole address is compared, including the search parameters: the same path with other
    // parameters counts as a different place and isn't scrolled here.
    if (router.buildLocation(link).href === router.latestLocation.href) showBeginning();
    onNavigate();
  }
  // The rail drops the visible text, so the label moves to aria-label and title.
  return (
    <Link
      ref={useKeptInSight(isActive)}
      {...link}
      activeProps={{ "aria-current": undefined }}
      aria-current={isActive ? "page" : undefined}
      aria-label={isRail ? t(labelKey) : undefined}
      title={isRail ? t(labelKey) : undefined}
      data-tour={tour}
      onClick={onClick}
      className={navRowClass({ isCurrent: isActive, isRail })}
    >
      <Icon aria-hidden />
      {!isRail && <span className="min-w-0 flex-1 truncate">{t(labelKey)}</span>}
      {!isRail && Badge && <Badge />}
    </Link>
  );
}

/** Whoever asks for what is on screen already finds it as it opens. */
function showBeginning(): void {
  // Any element inside main may be the one that scrolls, so all are checked, and only those that
  // have moved are written to.
  for (const part of document.querySelectorAll("main *")) if (part.scrollTop > 0) part.scrollTop = 0;
}
