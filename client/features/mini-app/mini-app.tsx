/*
 * Opens the Mini App and decides which screen its user sees. With launch parameters, the sign-in
 * begins before anything is drawn, and its outcome reaches the screens through MiniAppSignInStore.
 * That outcome is weighed against the token in AuthSessionStore, and the two together choose
 * between a skeleton, a failure and the routes. Without launch parameters nothing is started, and
 * a screen for visitors from outside is shown. The parameters are read from the session's storage,
 * so captureLaunchParams has to run before.
 */
import { Outlet } from "@tanstack/react-router";
import { type ComponentType, useState } from "react";
import { AuthSessionStore } from "~/client/base/session";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { RoutePendingSkeleton } from "~/client/ui/route-pending-skeleton";
import { getMiniAppLaunchParams, type MiniAppLaunchParams } from "./session/launch-params";
import { MiniAppSignInStore, startMiniAppSession } from "./session/sign-in";
import type { MiniAppSignIn } from "./session/sign-in-failure";
import { MiniAppFrame } from "./shell/mini-app-frame";
import { MiniAppFailedScreen, MiniAppNotLinkedScreen, MiniAppOutsideScreen } from "./shell/status-screens";
import {
  useMiniAppLanguage,
  useTelegramSettingsButton,
  useTelegramTheme,
  useTelegramViewport,
} from "./shell/use-telegram";
import { installTelegramReceiver } from "./telegram/telegram-bridge";

/** Signs in while the texts of the first screen are still on their way. */
export function openMiniApp(): ComponentType {
  if (getMiniAppLaunchParams()) {
    installTelegramReceiver();
    startMiniAppSession();
  }
  return MiniApp;
}

function MiniApp() {
  // Read once, at the first render: later changes in the storage don't swap the app for the
  // outside screen.
  const [launch] = useState(getMiniAppLaunchParams);
  return launch ? <MiniAppShell launch={launch} /> : <MiniAppOutsideScreen />;
}

function MiniAppShell({ launch }: { launch: MiniAppLaunchParams }) {
  const session = useMiniAppSession();
  useTelegramViewport();
  useTelegramTheme(launch);
  useMiniAppLanguage(launch, session.status === "signed-in");
  return (
    <>
      <Screen session={session} />
      <Appearance />
    </>
  );
}

/** A session may also end by a request that was refused for good. */
function useMiniAppSession(): MiniAppSignIn {
  const signIn = MiniAppSignInStore((state) => state.signIn);
  // Selects whether there is a token, not the token itself, so a renewed one doesn't draw the app
  // again.
  const hasToken = AuthSessionStore(({ token }) => token !== null);
  return signIn.status === "signed-in" && !hasToken ? { status: "failed", reason: "expired" } : signIn;
}

function Screen({ session }: { session: MiniAppSignIn }) {
  // Serves as the frame's key below: when another account signs in, the frame and the route in it
  // are mounted anew and keep no state of the former one.
  const accountId = AuthSessionStore((state) => state.accountId);
  switch (session.status) {
    case "signing-in":
      return <RoutePendingSkeleton />;
    case "not-linked":
      return <MiniAppNotLinkedScreen />;
    case "failed":
      return <MiniAppFailedScreen reason={session.reason} />;
    case "signed-in":
      return (
        <MiniAppFrame key={accountId}>
          <Outlet />
        </MiniAppFrame>
      );
  }
}

/**
 * The sheet's code is imported on demand, apart from the code of the first screen.
 */
const MiniAppAppearanceSheet = lazyLayer(
  ["miniApp", "settings"],
  async () => (await import("./shell/appearance-sheet")).MiniAppAppearanceSheet,
);

/** Opened by Telegram's own settings button. */
function Appearance() {
  const [isOpen, setOpen] = useState(false);
  // Held in state so that both functions stay the same for as long as this is mounted, and the
  // settings button isn't given a new handler at each render.
  const [{ open, close }] = useState({ open: () => setOpen(true), close: () => setOpen(false) });
  useTelegramSettingsButton(open);
  return <MiniAppAppearanceSheet open={isOpen} onOpenChange={setOpen} onClose={close} />;
}
