/*
 * Hooks that keep the page and the Telegram client in step. Most follow one pattern: listen for an
 * event, post what Telegram should do or tell, and undo both on cleanup where that matters. What
 * arrives is unchecked, so payloads that are used pass a schema first and are dropped when they
 * don't fit. Results go to CSS variables on the root element, to the stores for theme and
 * language, or to the router.
 */
import { useLocation, useRouter } from "@tanstack/react-router";
import { useEffect } from "react";
import { z } from "zod";
import { useMe } from "~/client/api/me";
import { defaultLocale, isSupportedLocale, LanguageStore } from "~/client/base/language";
import { UiPreferencesStore } from "~/client/base/ui-preferences";
import {
  type MiniAppLaunchParams,
  miniAppLanguageCode,
  type ThemeParams,
  themeParamsSchema,
} from "../session/launch-params";
import {
  onTelegramEvent,
  postTelegramEvent,
  TELEGRAM_EVENTS,
  TELEGRAM_METHODS,
} from "../telegram/telegram-bridge";
import { subPageTab } from "./tabs";
import { themeFromParams, toHexColor } from "./telegram-theme";

const inset = z.number().nonnegative();
/**
 * All four sides must be valid, though just the bottom is used below; a payload that lacks one
 * changes nothing.
 */
const safeAreaSchema = z.object({ top: inset, bottom: inset, left: inset, right: inset });

const safeAreas = [
  { event: TELEGRAM_EVENTS.safeAreaChanged, variable: "--tg-safe-area-inset-bottom" },
  { event: TELEGRAM_EVENTS.contentSafeAreaChanged, variable: "--tg-content-safe-area-inset-bottom" },
] as const;

const SURFACE_COLOR_VAR = "--color-surface-app";
/**
 * The attributes on the root element whose change can alter the surface colour.
 */
const THEME_ATTRIBUTES = ["data-theme", "data-accent"];

/** Paints what Telegram draws around the page in the page's own colour. */
function syncTelegramChrome(): void {
  // The computed style gives the value in force now, in whatever notation the stylesheet has it;
  // Telegram gets it as hex.
  const color = toHexColor(getComputedStyle(document.documentElement).getPropertyValue(SURFACE_COLOR_VAR));
  if (!color) return;
  postTelegramEvent(TELEGRAM_METHODS.setHeaderColor, { color });
  postTelegramEvent(TELEGRAM_METHODS.setBackgroundColor, { color });
}

/** Takes the whole height that Telegram gives, and stays clear of what covers its edges. */
export function useTelegramViewport(): void {
  useEffect(() => {
    const { style } = document.documentElement;
    const stops = safeAreas.map(({ event, variable }) =>
      onTelegramEvent(event, (payload) => {
        const area = safeAreaSchema.safeParse(payload).data;
        if (area) style.setProperty(variable, `${area.bottom}px`);
      }),
    );
    // Posted after the listeners above are in place, so that the answers to the two safe area
    // requests find someone to hear them.
    postTelegramEvent(TELEGRAM_METHODS.ready);
    postTelegramEvent(TELEGRAM_METHODS.expand);
    postTelegramEvent(TELEGRAM_METHODS.requestSafeArea);
    postTelegramEvent(TELEGRAM_METHODS.requestContentSafeArea);
    syncTelegramChrome();
    // Telegram's header and background would keep the old colour after a switch of theme or
    // accent, so each such change sends it again.
    const observer = new MutationObserver(syncTelegramChrome);
    observer.observe(document.documentElement, { attributeFilter: THEME_ATTRIBUTES });
    return () => {
      observer.disconnect();
      for (const stop of stops) stop();
      for (const { variable } of safeAreas) style.removeProperty(variable);
    };
  }, []);
}

const themeChangedSchema = z.object({ theme_params: themeParamsSchema });

function applyTheme(params: ThemeParams): void {
  const theme = themeFromParams(params);
  // When the colours don't tell, the preference stays as it was.
  if (theme) UiPreferencesStore.getState().setThemePreference(theme);
}

/** Light or dark as Telegram is, also when that changes. */
export function useTelegramTheme({ themeParams }: MiniAppLaunchParams): void {
  useEffect(() => {
    applyTheme(themeParams);
    const stop = onTelegramEvent(TELEGRAM_EVENTS.themeChanged, (payload) => {
      const change = themeChangedSchema.safeParse(payload).data;
      if (change) applyTheme(change.theme_params);
    });
    // Telegram may have changed since the launch that a reloaded page remembers.
    postTelegramEvent(TELEGRAM_METHODS.requestTheme);
    return stop;
  }, [themeParams]);
}

/** The profile's language, and until that is known, or where it isn't ours, the one that Telegram speaks. */
export function useMiniAppLanguage({ initData }: MiniAppLaunchParams, isSignedIn: boolean): void {
  // Asks for the profile only once signed in. Refetching on every focus, even of fresh data,
  // brings in a language that was changed elsewhere meanwhile.
  const { data: profile } = useMe({ query: { enabled: isSignedIn, refetchOnWindowFocus: "always" } });
  const ofProfile = profile?.language;
  useEffect(() => {
    // Keeps just the language of a tag: "de-AT" becomes "de".
    const ofTelegram = miniAppLanguageCode(initData)?.split("-")[0]?.toLowerCase();
    // The order decides: profile, then Telegram, then the default. A profile language that isn't
    // supported is passed over like a missing one.
    const language = [ofProfile, ofTelegram].find((one) => isSupportedLocale(one)) ?? defaultLocale;
    LanguageStore.getState().setLanguage(language);
  }, [initData, ofProfile]);
}

/**
 * Pass a function that stays the same between renders. Each new one runs the cleanup and the
 * effect again, which hides and shows the button.
 */
export function useTelegramSettingsButton(onPress: () => void): void {
  useEffect(() => {
    const stop = onTelegramEvent(TELEGRAM_EVENTS.settingsButtonPressed, onPress);
    postTelegramEvent(TELEGRAM_METHODS.setupSettingsButton, { is_visible: true });
    return () => {
      stop();
      postTelegramEvent(TELEGRAM_METHODS.setupSettingsButton, { is_visible: false });
    };
  }, [onPress]);
}

/** Telegram's back button leads from a page to where it was opened, at least to its tab. Tabs have none. */
export function useTelegramBackButton(): void {
  const router = useRouter();
  // Selects the tab and not the path, so moving between two pages below the same tab leaves the
  // effect and the button alone.
  const tab = useLocation({ select: ({ pathname }) => subPageTab(pathname) });
  useEffect(() => {
    postTelegramEvent(TELEGRAM_METHODS.setupBackButton, { is_visible: tab !== undefined });
    if (tab === undefined) return;
    const stop = onTelegramEvent(TELEGRAM_EVENTS.backButtonPressed, () => {
      // A page opened directly, or first in the history, has nothing to go back to. Then its tab
      // takes its place, and replace keeps the page itself from staying in the history behind the
      // tab.
      if (router.history.canGoBack()) router.history.back();
      else void router.navigate({ to: tab, replace: true });
    });
    return () => {
      stop();
      postTelegramEvent(TELEGRAM_METHODS.setupBackButton, { is_visible: false });
    };
  }, [router, tab]);
}
