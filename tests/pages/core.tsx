/*
 * Puts the client's session, profile and two-factor calls on one global object, so that a test can
 * call them from the page without any interface. They share the session store and the query cache
 * of this page. The session entry is the store's getter, so each call of it reads the state of
 * that moment.
 */
import { authWebLogin, authWebRegister } from "~/client/api/auth";
import { getMe, meQueryKey, updateMe } from "~/client/api/me";
import { confirmTotpEnrolment, getMfaStatus, startTotpEnrolment, turnOffTwoFactor } from "~/client/api/mfa";
import { apiMutator } from "~/client/api/request";
import { bootSession } from "~/client/api/session/hydration";
import { refreshSession } from "~/client/api/session/refresh";
import { restoreBrowserSession } from "~/client/api/session/restore";
import { signOutEverywhere, signOutLocally } from "~/client/api/session/sign-out";
import { installSession, installSignIn } from "~/client/api/session/tokens";
import { startSessionWriter } from "~/client/api/session/writer";
import { queryClient } from "~/client/base/query-cache";
import { AuthSessionStore } from "~/client/base/session";

/** What the tests of the client's core use, in a page that shows nothing. */
const corePage = {
  apiMutator,
  bootSession,
  confirmTotpEnrolment,
  getMe,
  getMfaStatus,
  installSession,
  refreshSession,
  restoreBrowserSession,
  session: AuthSessionStore.getState,
  async signIn(credentials: { email: string; password: string }) {
    // The login must succeed before anything is installed; if it rejects, the session is left
    // alone.
    await installSignIn(await authWebLogin({ ...credentials, remember: true }), { method: "password" });
  },
  async signUp(registration: Parameters<typeof authWebRegister>[0]) {
    // A new key for each call, so signing up twice with the same data counts as two requests and
    // not as a repeat.
    const headers = { "Idempotency-Key": crypto.randomUUID() };
    await installSignIn(await authWebRegister(registration, { headers }), { method: "password" });
  },
  signOutEverywhere,
  signOutLocally,
  startSessionWriter,
  startTotpEnrolment,
  turnOffTwoFactor,
  updateMe,
  // Reads the cache without fetching, and gives undefined while no profile is held there.
  cachedProfile: () => queryClient.getQueryData(meQueryKey()),
};

declare global {
  // It has to be var: let and const would not add a property to the type of globalThis.
  var core: typeof corePage;
}

globalThis.core = corePage;
