/*
 * Finds the tab that the current address belongs to, shows its title and offers to open the same
 * place in the full application. One table supplies the title and both addresses.
 */
import { useLocation } from "@tanstack/react-router";
import type { KeyIn } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { screenPaths } from "~/client/shared/circle/screens";
import { useSurface } from "~/client/shared/surface";
import { miniAppChatPath, miniAppHomePath, miniAppTasksPath, miniAppTodayPath } from "~/client/stores/host";
import { Button } from "~/client/ui/button";
import { EmptyMessage } from "~/client/ui/empty-state";

/** Each tab with the screen of the full application that shows the same. */
const tabs: readonly { path: string; titleKey: KeyIn<"miniApp">; fullPath: string }[] = [
  { path: miniAppHomePath, titleKey: "tabs.needsYou", fullPath: screenPaths.feed },
  { path: miniAppTodayPath, titleKey: "tabs.today", fullPath: screenPaths.calendar },
  { path: miniAppTasksPath, titleKey: "tabs.tasks", fullPath: screenPaths.feed },
  { path: miniAppChatPath, titleKey: "tabs.chat", fullPath: screenPaths.chat },
];

/** Stands where a tab of the mini app, or a page below it, is still to come. */
export function PlainMiniAppScreen() {
  const { t } = useTranslation("miniApp");
  // The button swaps the tab's path for the full screen's and keeps the rest: with `/a` mapped to
  // `/x`, `/a/b` opens as `/x/b`. Without `fullApp` a press does nothing.
  const { fullApp } = useSurface();
  const pathname = useLocation({ select: (location) => location.pathname });
  // The added slashes make whole segments match: `/a` takes in `/a` and `/a/b`, but not `/ab`. The
  // first match wins.
  const tab = tabs.find(({ path }) => `${pathname}/`.startsWith(`${path}/`));
  if (!tab) return null;
  return (
    <>
      <h1 className="flex h-13 shrink-0 items-center px-4 font-brand font-medium text-xl">
        {t(tab.titleKey)}
      </h1>
      <EmptyMessage title={t("scope.message")}>
        <Button onClick={() => fullApp?.open(pathname.replace(tab.path, tab.fullPath))}>
          {t("scope.open")}
        </Button>
      </EmptyMessage>
    </>
  );
}
