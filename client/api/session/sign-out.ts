import { defaultLocale, LanguageStore } from "~/client/base/language";
import { forgetPushPromptAnswer } from "~/client/base/push-prompt-answers";
import { AuthSessionStore } from "~/client/base/session";
import { sessionTransport } from "~/client/platform/bridge";
import { forgetRecordingsOf } from "~/client/platform/recordings";
import { reportError } from "~/client/platform/report-error";
import { clearStoredDesktopSession } from "~/client/platform/stored-session";
import { ownPushEndpoint } from "../browser-push";
import { noteUnfinishedSignOut, type SignOutReach } from "./browser-marks";
import { revokeBodySession, revokeCookieSession } from "./revoke";
import { tellOtherTabs } from "./shared-session";
import { flushSessionWriter, startSessionWriter } from "./writer";

interface SignOutResult {
  /** Whether the service ended the session; skipped when there was none. */
  revocation: "skipped" | "revoked" | "failed";
  /** Whether this device has forgotten the credential. */
  storage: "cleared" | "failed";
}

export interface SignOutOptions {
  /** For a user who goes on here, be it with another address or password. Anybody else begins in the default language. */
  keepsLanguage?: boolean;
}

/** The user leaves, and all that is kept for them here goes with them. Nothing is sent. */
export function signOutLocally({ keepsLanguage = false }: SignOutOptions = {}): void {
  AuthSessionStore.getState().leave();
  clearStoredDesktopSession();
  if (!keepsLanguage) LanguageStore.getState().setLanguage(defaultLocale);
}

/** Signs the user out: here and in the browser's other tabs at once, then at the service. */
export async function signOutEverywhere(options?: SignOutOptions): Promise<SignOutResult> {
  const writer = startSessionWriter();
  const isCookie = sessionTransport() === "cookie";
  const [revocation, storage] = await Promise.allSettled([
    isCookie ? endBrowserSession("everywhere", options) : endDesktopSession(options),
    writer.flush(),
  ]);
  if (revocation.status === "rejected") reportError(revocation.reason);
  return {
    revocation: revocation.status === "fulfilled" ? revocation.value : "failed",
    storage: storage.status === "fulfilled" ? "cleared" : "failed",
  };
}

/** The user's account is gone, and with it everything here, in all tabs. There is no session left to end. */
export async function leaveDeletedAccount(): Promise<void> {
  const writer = startSessionWriter();
  const { accountId } = AuthSessionStore.getState();
  signOutLocally();
  if (accountId === null) return;
  forgetPushPromptAnswer(accountId);
  if (sessionTransport() === "cookie") return tellOtherTabs({ event: "signed-out", accountId });
  await writer.flush();
  await forgetRecordingsOf(accountId);
}

async function endDesktopSession(options?: SignOutOptions): Promise<"revoked" | "skipped"> {
  const { token, refreshToken } = AuthSessionStore.getState();
  signOutLocally(options);
  if (token === null) return "skipped";
  await revokeBodySession(token, refreshToken);
  return "revoked";
}

async function endBrowserSession(
  reach: SignOutReach,
  options?: SignOutOptions,
): Promise<"revoked" | "skipped"> {
  const { accountId } = AuthSessionStore.getState();
  const ending = accountId === null ? null : { accountId, reach, pushEndpoint: ownPushEndpoint() };
  // Noted before any other tab begins anew, so that none of them restores what is being ended.
  if (ending) noteUnfinishedSignOut(ending);
  signOutLocally(options);
  if (!ending) return "skipped";
  tellOtherTabs({ event: "signed-out", accountId: ending.accountId });
  await revokeCookieSession(ending);
  return "revoked";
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
export async function signOutThisBrowser(): Promise<void> {
  await endBrowserSession("this_browser").catch(reportError);
}

/**
 * Makes room for the same user to sign in again. They have not left: what is kept for them stays, and so does the
 * session that their other tabs work with, until the new one takes its place.
 */
export async function signOutForReauth(): Promise<void> {
  startSessionWriter();
  AuthSessionStore.getState().signOut();
  await flushSessionWriter();
}
