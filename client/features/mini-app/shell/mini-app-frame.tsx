/*
 * Lays out the signed-in mini app as one column of screen height: the offline banner, the tab's
 * content and the bar of tabs. Around them it sets two contexts, from which shared features learn
 * which paths and which way to the full application hold here. The hooks that must run as long as
 * a tab is on screen, such as the back button and the toast on refusals, are started here once for
 * all tabs.
 */
import { Link } from "@tanstack/react-router";
import { type ReactNode, useEffect } from "react";
import { RefusalCounterStore } from "~/client/base/connectivity";
import { miniAppChatPath, miniAppTaskPath, miniAppTasksPath } from "~/client/base/paths";
import { toast } from "~/client/base/toast";
import { FeedRoutesContext } from "~/client/features/feed/feed-search";
import { useTranslation } from "~/client/i18n/use-translation";
import { type Surface, SurfaceContext } from "~/client/shared/surface";
import { useRefreshWhenShown } from "~/client/shared/unannounced-changes";
import { useChangeStream } from "~/client/shared/use-change-stream";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { OfflineBanner } from "~/client/ui/offline-banner";
import { fullAppUrl, openFullApp } from "../telegram/full-app";
import { MINI_APP_TABS } from "./tabs";
import { useTelegramBackButton } from "./use-telegram";

/**
 * Lives outside the component so that each render hands the context the same object; a new one
 * would make all its readers render again.
 */
const MINI_APP_SURFACE: Surface = {
  askChatPath: miniAppChatPath,
  fullApp: { href: fullAppUrl, open: openFullApp },
  proposalSectionLabel: false,
};

const miniAppFeedRoutes = { board: miniAppTasksPath, detail: miniAppTaskPath };

/** The tab on screen and below it the way to the others. */
export function MiniAppFrame({ children }: { children: ReactNode }) {
  useTelegramBackButton();
  useScopeRefusalToast();
  useChangeStream();
  useRefreshWhenShown();
  // The main element may shrink below its content (min-h-0), so a long tab scrolls inside itself
  // and doesn't push the bar of tabs off the screen.
  return (
    <SurfaceContext value={MINI_APP_SURFACE}>
      <FeedRoutesContext value={miniAppFeedRoutes}>
        <div className="flex h-dvh flex-col bg-surface-app">
          <OfflineBanner placement="inline" />
          <main className="flex min-h-0 flex-1 flex-col">{children}</main>
          <MiniAppTabBar />
        </div>
      </FeedRoutesContext>
    </SurfaceContext>
  );
}

/**
 * Draws one link for each entry of MINI_APP_TABS, in that order. The router's Link sets
 * aria-current on the active one, and the highlight hangs on that attribute, so no state is kept
 * here.
 */
function MiniAppTabBar() {
  const { t } = useTranslation("miniApp");
  return (
    <nav
      aria-label={t("tabBar.label")}
      className="flex shrink-0 border-border-subtle border-t bg-surface-sidebar px-2 pb-tg-safe-area"
    >
      {MINI_APP_TABS.map(({ path, labelKey, icon: Icon }) => (
        <Link
          key={path}
          to={path}
          className={mergeClasses(
            focusRingClass,
            "flex h-12 min-w-0 flex-1 flex-col items-center justify-center gap-0.5 rounded-lg font-medium text-2xs text-faint aria-[current=page]:text-nav-active-text",
          )}
        >
          <Icon aria-hidden className="size-5.5" strokeWidth={1.75} />
          {t(labelKey)}
        </Link>
      ))}
    </nav>
  );
}

/**
 * One id for all refusals, so that several in a row mean the same toast and not a pile of them.
 */
const SCOPE_REFUSAL_TOAST_ID = "mini-app-scope-refusal";

/** The mini app may do only some things; the full one does the rest. */
function useScopeRefusalToast(): void {
  const { t } = useTranslation("miniApp");
  // The effect returns what subscribe gives back, which ends the subscription on unmount. It
  // depends on t, so after a change of language the next toast speaks the new one.
  useEffect(
    () =>
      RefusalCounterStore.subscribe(() =>
        toast(t("scope.message"), {
          id: SCOPE_REFUSAL_TOAST_ID,
          action: { label: t("scope.open"), onClick: () => openFullApp() },
        }),
      ),
    [t],
  );
}
