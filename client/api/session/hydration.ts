import { queryClient } from "~/client/base/query-cache";
import { AuthSessionStore, noteSignIn } from "~/client/base/session";
import { sessionTransport } from "~/client/platform/bridge";
import { reportError } from "~/client/platform/report-error";
import { getDesktopSession } from "~/client/platform/stored-session";
import { meQueryOptions, type Profile } from "../me";
import { type BootResult, restoreBrowserSession } from "./restore";
import { installSession } from "./tokens";
import { settleDeletion } from "./unsettled-deletion";
import { flushSessionWriter } from "./writer";

/** How the page's start finds out who is signed in. Every route guard waits for it. */
export interface SessionHydration {
  /** Settles when the start is over; the session store then tells what came of it. */
  ready: Promise<void>;
  getProfile: () => Promise<Profile>;
  /** What the browser's restore gave; null on the desktop, where nothing can be out of reach. */
  boot: () => BootResult | null;
  /** Tries an unavailable restore again, once for everyone who asks. */
  retryBoot: () => Promise<BootResult | null>;
}

/** For windows that hold no session of their own. */
export const noSession: SessionHydration = {
  ready: Promise.resolve(),
  getProfile: () => Promise.reject(new Error("this window holds no session")),
  boot: () => null,
  retryBoot: () => Promise.resolve(null),
};

/** Takes up the session that this device kept. Called once a page, after the session writer has started. */
export function bootSession(): SessionHydration {
  let result: BootResult | null = null;
  let firstProfile: { answer: Promise<Profile>; isSameSignIn: () => boolean } | null = null;
  let retry: Promise<BootResult> | null = null;

  async function loadProfile(): Promise<Profile> {
    const isSameSignIn = noteSignIn();
    const profile = await queryClient.ensureQueryData(meQueryOptions());
    if (isSameSignIn()) AuthSessionStore.getState().setAccount(profile.id);
    return profile;
  }

  async function start(): Promise<void> {
    if (sessionTransport() === "cookie") {
      result = await restoreBrowserSession();
      return;
    }
    const stored = await getDesktopSession().catch(() => null);
    if (!stored) return;
    installSession(stored);
    firstProfile = { isSameSignIn: noteSignIn(), answer: loadProfile() };
    // Whoever needs the profile learns of its failure; a refused session has signed itself out by then.
    await Promise.allSettled([firstProfile.answer]);
    // The credential may have been renewed: it stands in the store again before anything else happens.
    await flushSessionWriter().catch(() => undefined);
  }

  /** Nobody knows anything yet while the service is out of reach. */
  const settle = async () => {
    if (result?.status !== "unavailable") await settleDeletion().catch(reportError);
  };

  const ready = start().then(settle);

  return {
    ready,
    async getProfile() {
      await ready;
      const first = firstProfile;
      firstProfile = null;
      return first?.isSameSignIn() ? first.answer : loadProfile();
    },
    boot: () => result,
    async retryBoot() {
      await ready;
      if (result?.status !== "unavailable") return result;
      retry ??= restoreBrowserSession().finally(() => {
        retry = null;
      });
      result = await retry;
      await settle();
      return result;
    },
  };
}
