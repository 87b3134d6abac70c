import { sessionTransport } from "~/client/platform/bridge";
import { reportError } from "~/client/platform/report-error";
import { clearStoredDesktopSession } from "~/client/platform/stored-session";
import { defaultLocale, LanguageStore } from "~/client/stores/language";
import { AuthSessionStore } from "~/client/stores/session";
import { forgetSignInMethod, noteUnfinishedSignOut } from "./browser-marks";
import { revokeBodySession, revokeCookieSession } from "./revoke";
import { clearPasswordResetState } from "./start-address";
import { announceSignOut } from "./tab-events";
import { flushSessionWriter, startSessionWriter } from "./writer";

interface SignOutResult {
  /** Whether the service ended the session; skipped when there was none. */
  revocation: "skipped" | "revoked" | "failed";
  /** Whether this device has forgotten the credential. */
  storage: "cleared" | "failed";
}

interface SignOutOptions {
  /** For a user who goes on here, be it with another address or password. Anybody else begins in the default language. */
  keepsLanguage?: boolean;
}

/** Forgets the session in this page. Nothing is sent. */
export function signOutLocally({ keepsLanguage = false }: SignOutOptions = {}): void {
  clearPasswordResetState();
  AuthSessionStore.getState().signOut();
  if (!keepsLanguage) LanguageStore.getState().setLanguage(defaultLocale);
  if (sessionTransport() === "cookie") {
    forgetSignInMethod();
    clearStoredDesktopSession();
  }
}

/** Signs the user out: here and in the browser's other tabs at once, then at the service. */
export async function signOutEverywhere(options?: SignOutOptions): Promise<SignOutResult> {
  const writer = startSessionWriter();
  const { token, refreshToken } = AuthSessionStore.getState();
  const isCookie = sessionTransport() === "cookie";
  // Noted before any other tab reloads, so that none of them restores what is being ended.
  if (isCookie) noteUnfinishedSignOut("everywhere");
  signOutLocally(options);
  if (isCookie) announceSignOut();

  const [revocation, storage] = await Promise.allSettled([
    isCookie ? revokeCookieSession(token) : revokeBodySession(token, refreshToken),
    writer.flush(),
  ]);
  if (revocation.status === "rejected") reportError(revocation.reason);
  const revoked = revocation.status === "fulfilled" ? "revoked" : "failed";
  return {
    revocation: isCookie || token !== null ? revoked : "skipped",
    storage: storage.status === "fulfilled" ? "cleared" : "failed",
  };
}

let running: Promise<SignOutResult> | null = null;

/** However often it is asked for, one sign-out runs at a time. */
export function signOutEverywhereOnce(options?: SignOutOptions): Promise<SignOutResult> {
  running ??= signOutEverywhere(options).finally(() => {
    running = null;
  });
  return running;
}

/**
 * Resolves when no sign-out is under way. A sign-in waits for that: the service might carry the sign-out out late
 * and end the new session with the old.
 */
export async function awaitSignOut(): Promise<void> {
  await running?.catch(() => undefined);
}

/** Ends this browser's session and leaves the user's others alone. */
export async function signOutThisBrowser(options?: SignOutOptions): Promise<void> {
  noteUnfinishedSignOut("this_browser");
  await revokeCookieSession(AuthSessionStore.getState().token, "this_browser").catch(reportError);
  signOutLocally(options);
}

/** Makes room for the same user to sign in again; other devices stay signed in. */
export async function signOutForReauth(): Promise<void> {
  const options = { keepsLanguage: true };
  if (sessionTransport() === "cookie") return signOutThisBrowser(options);
  startSessionWriter();
  signOutLocally(options);
  await flushSessionWriter();
}
