/*
 * Trades the data that Telegram launched the page with for a session, and keeps that session
 * alive. A first sign-in, a retry, the renewal timer and the refresh override all go through
 * miniAppSignIn, which lets one exchange run at a time. Success fills AuthSessionStore and the
 * profile's cache and sets the next timer; failure stops the timer and signs out.
 * MiniAppSignInStore tells the screens how it stands. A renewal that fails for a passing reason
 * changes none of this.
 */
import { z } from "zod";
import { create } from "zustand";
import { defineMutation } from "~/client/api/endpoint";
import { type ApiError, isApiError, isRetryableStatus } from "~/client/api/errors";
import { meQueryKey, profileSchema } from "~/client/api/me";
import { noAuthRequest } from "~/client/api/session/presets";
import { type RefreshResult, setRefreshOverride } from "~/client/api/session/refresh";
import { queryClient } from "~/client/base/query-cache";
import { AuthSessionStore } from "~/client/base/session";
import { reportError } from "~/client/platform/report-error";
import { getMiniAppLaunchParams } from "./launch-params";
import { type MiniAppSignIn, renewDelay, signInFailure, signInRetryDelay } from "./sign-in-failure";
import { takePlace } from "./users-here";

interface MiniAppSignInState {
  signIn: MiniAppSignIn;
  setSignIn: (signIn: MiniAppSignIn) => void;
}

export const MiniAppSignInStore = create<MiniAppSignInState>()((set) => ({
  signIn: { status: "signing-in" },
  setSignIn: (signIn) => set({ signIn }),
}));

const sessionSchema = z.object({
  access_token: z.string().min(1),
  expires_in: z.number(),
  account: profileSchema,
});

const { fetch: tradeInitData } = defineMutation({
  name: "telegramWebApp",
  path: "/v1/auth/telegram/webapp",
  body: (initData: string) => ({ init_data: initData }),
  answer: sessionSchema,
  request: noAuthRequest,
});

type Mode = "sign-in" | "renew";

/**
 * The exchange under way, or null between two of them.
 */
let flight: Promise<RefreshResult> | null = null;
let renewal: ReturnType<typeof setTimeout> | undefined;
/**
 * Stays true for the life of the page, so that a later 401 reads as "expired" and not as
 * "invalid".
 */
let hasSignedIn = false;

/** From now on this page has a session of its own, by what Telegram launched it with. */
export function startMiniAppSession(): void {
  // Set before the first exchange: the session has no refresh token, so a refresh has to trade the
  // launch data again.
  setRefreshOverride(() => miniAppSignIn("renew"));
  void miniAppSignIn("sign-in");
}

export const retryMiniAppSignIn = () => miniAppSignIn("sign-in");

/** Whoever asks while an exchange is under way shares it. */
function miniAppSignIn(mode: Mode): Promise<RefreshResult> {
  // The mode of whoever came first counts for all who join. It is cleared after success and
  // failure alike, or later callers would get the old result for good.
  flight ??= signInOnce(mode).finally(() => {
    flight = null;
  });
  return flight;
}

async function signInOnce(mode: Mode): Promise<RefreshResult> {
  const launch = getMiniAppLaunchParams();
  if (!launch) return { status: "missing-credential" };
  // A renewal leaves the status alone, since "signing-in" would put the skeleton in place of the
  // screen in use.
  if (mode === "sign-in") MiniAppSignInStore.getState().setSignIn({ status: "signing-in" });
  try {
    // The await keeps a rejected exchange inside this try; without it the catch below would be
    // passed by.
    return applyMiniAppSession(await exchangeInitData(launch.initData));
  } catch (error) {
    // The session stands as long as its token does; whoever is refused next asks again.
    if (mode === "renew" && isApiError(error) && isPassing(error)) return { status: "retryable", error };
    return failMiniAppSignIn(error);
  }
}

/**
 * Status 0 stands for a request that got no answer from the network.
 */
const isPassing = ({ status }: ApiError) => status === 0 || isRetryableStatus(status);

async function exchangeInitData(initData: string, attempt = 0): Promise<z.infer<typeof sessionSchema>> {
  try {
    return await tradeInitData(initData);
  } catch (error) {
    // The waits happen within the same flight. A 429 without a hint is followed by 1000 ms, then
    // 2000 ms, and the third refusal is thrown.
    const waitMs = isApiError(error) ? signInRetryDelay(error, attempt) : null;
    if (waitMs === null) throw error;
    await new Promise((resolve) => setTimeout(resolve, waitMs));
    return exchangeInitData(initData, attempt + 1);
  }
}

function applyMiniAppSession({
  access_token,
  expires_in,
  account,
}: z.infer<typeof sessionSchema>): RefreshResult {
  // accountId is the account from before this exchange and stays so after setAccount, which the
  // comparison further down relies on.
  const { accountId, leave, setAccount, setSession } = AuthSessionStore.getState();
  // Their Telegram may have been linked to another account meanwhile.
  if (accountId !== null && accountId !== account.id) leave();
  setAccount(account.id);
  // Runs for the first sign-in and for a change of account, not when the same account renews. It
  // isn't awaited: if it fails, that is reported and the session goes on.
  if (accountId !== account.id) takePlace(account.id).catch(reportError);
  // Has to come before the status "signed-in", because the app reads that status without a token
  // as an expired session.
  setSession({ token: access_token, refreshToken: null });
  // The answer brings the profile along, so it is put where readers of the profile's query find
  // it.
  queryClient.setQueryData(meQueryKey(), account);
  hasSignedIn = true;
  // Drops the timer of the session before, so that one renewal at most is pending. With 3600
  // seconds the next is due after 59 minutes.
  clearTimeout(renewal);
  renewal = setTimeout(() => void miniAppSignIn("renew"), renewDelay(expires_in));
  MiniAppSignInStore.getState().setSignIn({ status: "signed-in" });
  return { status: "refreshed", accessToken: access_token };
}

function failMiniAppSignIn(error: unknown): RefreshResult {
  // An ApiError is a refusal that the screens can explain; anything else is unexpected and is
  // reported.
  if (!isApiError(error)) reportError(error);
  clearTimeout(renewal);
  // The reason is set before the token goes. The other way round, the app would for a moment read
  // "signed-in" without a token and show "expired" whatever the reason.
  MiniAppSignInStore.getState().setSignIn(signInFailure(error, hasSignedIn));
  const { signOut, token } = AuthSessionStore.getState();
  if (token !== null) signOut();
  return { status: "signed-out" };
}
