import { type ApiError, isApiError } from "~/client/api/errors";

/** The name of a failure's texts, and what its user can do: open the app anew from Telegram, or try again. */
export const MINI_APP_FAILURES = {
  invalid: { text: "invalid", action: "close" },
  expired: { text: "expired", action: "close" },
  ambiguous: { text: "ambiguous", action: "close" },
  banned: { text: "banned", action: "close" },
  unavailable: { text: "unavailable", action: "retry" },
  "rate-limited": { text: "rateLimited", action: "retry" },
  network: { text: "network", action: "retry" },
} as const;

export type MiniAppFailureReason = keyof typeof MINI_APP_FAILURES;

export type MiniAppSignIn =
  { status: "signing-in" | "signed-in" | "not-linked" } | { status: "failed"; reason: MiniAppFailureReason };

const TELEGRAM_NOT_LINKED_CODE = "telegram_not_linked";

const reasonsByStatus = new Map<number, MiniAppFailureReason>([
  [0, "network"],
  [403, "banned"],
  [409, "ambiguous"],
  [429, "rate-limited"],
]);

/** What a refused sign-in means. The same refusal ends a session that stood before, or keeps one from beginning. */
export function signInFailure(error: unknown, hadSession: boolean): MiniAppSignIn {
  if (!isApiError(error)) return { status: "failed", reason: "unavailable" };
  const { code, status } = error;
  if (status === 403 && code === TELEGRAM_NOT_LINKED_CODE) return { status: "not-linked" };
  if (status === 401) return { status: "failed", reason: hadSession ? "expired" : "invalid" };
  return { status: "failed", reason: reasonsByStatus.get(status) ?? "unavailable" };
}

const SIGN_IN_RETRY_LIMIT = 2;
const SIGN_IN_BASE_DELAY_MS = 1000;
const SIGN_IN_MAX_DELAY_MS = 10_000;

/** How long to wait before the next attempt; null when there is none. */
export function signInRetryDelay({ status, retryAfterSeconds }: ApiError, attempt: number): number | null {
  if (status !== 429 || attempt >= SIGN_IN_RETRY_LIMIT) return null;
  const waitMs = retryAfterSeconds === null ? SIGN_IN_BASE_DELAY_MS * 2 ** attempt : retryAfterSeconds * 1000;
  return waitMs <= SIGN_IN_MAX_DELAY_MS ? waitMs : null;
}

const RENEW_LEAD_MS = 60_000;
const RENEW_MIN_DELAY_MS = 5000;
/** Beyond that, a browser's timer runs out at once. */
const longestTimerMs = 2 ** 31 - 1;

/** A session is renewed before it runs out. */
export const renewDelay = (expiresInSeconds: number) =>
  Math.min(Math.max(expiresInSeconds * 1000 - RENEW_LEAD_MS, RENEW_MIN_DELAY_MS), longestTimerMs);
