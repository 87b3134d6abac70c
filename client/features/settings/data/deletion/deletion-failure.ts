/*
 * Turns whatever was thrown during a deletion step into a DeletionFailure: a kind, a text to show
 * and perhaps a time to try again. The table failures holds, for each step, how codes and statuses
 * map to kinds and which text a kind has. classifyDeletionFailure reads it through kindOf, while
 * unsettledDeletion takes a kind the caller already knows.
 */
import { errorMessageKey } from "~/client/api/error-texts";
import { isApiError, retryAtFromHeader } from "~/client/api/errors";
import type { TextKey } from "~/client/i18n/catalogue";

/** What the user was doing: having a code sent, or deleting the account with it or with the password. */
export type DeletionStep = "send" | "code" | "password";

/**
 * Not every kind occurs in every step, which is why the texts per step are partial.
 */
type FailureKind =
  | "rate-limited"
  | "unverified"
  | "offline"
  | "failed"
  | "banned"
  | "invalid"
  | "expired"
  | "wrong-password"
  | "unknown"
  | "still-there"
  /** For a reason that only the service's own text tells. */
  | "refused";

/**
 * Holds a text key instead of a text, so the component that shows it does the translating.
 */
export interface DeletionFailure {
  step: DeletionStep;
  kind: FailureKind;
  messageKey: TextKey;
  /** When it may be tried again, in epoch milliseconds, where the service said so. */
  retryAt: number | null;
}

/**
 * The rules of one step. A code is looked up first, and a status counts only when the code says no
 * more than the status does.
 */
interface StepFailures {
  /** The service's code for too many tries. */
  limitCode: string;
  kindsByCode: ReadonlyMap<string, FailureKind>;
  /** For answers without a code of their own. */
  kindsByStatus: ReadonlyMap<number, FailureKind>;
  /**
   * A kind left out here gets its text from errorMessageKey; "refused" is in none of the tables
   * and so takes that path.
   */
  texts: Partial<Record<FailureKind, TextKey>>;
}

/**
 * Spread in first, so a step's own entry for the same code would replace the shared one, as a Map
 * keeps the last.
 */
const everywhere = [
  ["network_error", "offline"],
  ["timeout", "failed"],
  ["banned", "banned"],
  ["deletion_source_still_linked", "failed"],
] as const;

const failures: Record<DeletionStep, StepFailures> = {
  send: {
    limitCode: "deletion_code_rate_limited",
    kindsByCode: new Map<string, FailureKind>([
      ...everywhere,
      ["email_not_verified", "unverified"],
      ["deletion_code_not_sent", "failed"],
    ]),
    kindsByStatus: new Map(),
    texts: {
      "rate-limited": "settings:data.code.errors.tooManySends",
      unverified: "settings:data.code.errors.unverified",
      offline: "settings:data.code.errors.sendOffline",
      failed: "settings:data.code.errors.sendFailed",
      banned: "settings:data.errors.suspended",
    },
  },
  code: {
    limitCode: "deletion_code_rate_limited",
    kindsByCode: new Map<string, FailureKind>([
      ...everywhere,
      ["deletion_code_invalid", "invalid"],
      ["deletion_code_expired", "expired"],
    ]),
    kindsByStatus: new Map([[422, "invalid"]]),
    texts: {
      "rate-limited": "settings:data.code.errors.tooManyTries",
      offline: "settings:data.code.errors.offline",
      failed: "settings:data.code.errors.failed",
      banned: "settings:data.errors.suspended",
      invalid: "settings:data.code.errors.invalid",
      expired: "settings:data.code.errors.expired",
      unknown: "settings:data.code.errors.unknown",
      "still-there": "settings:data.code.errors.stillThere",
    },
  },
  password: {
    limitCode: "rate_limited",
    kindsByCode: new Map<string, FailureKind>([
      ...everywhere,
      ["current_password_incorrect", "wrong-password"],
    ]),
    kindsByStatus: new Map([[403, "wrong-password"]]),
    texts: {
      "rate-limited": "settings:data.password.errors.tooManyTries",
      offline: "settings:data.password.errors.offline",
      failed: "settings:data.password.errors.failed",
      banned: "settings:data.errors.suspended",
      "wrong-password": "errors:api.currentPasswordIncorrect",
      unknown: "settings:data.password.errors.unknown",
      "still-there": "settings:data.password.errors.stillThere",
    },
  },
};

/** Sorts what went wrong by what the user can do about it. */
export function classifyDeletionFailure(
  step: DeletionStep,
  error: unknown,
  now = Date.now(),
): DeletionFailure {
  // The kind also decides on retryAt: the header is read only for "rate-limited", and other kinds
  // get null.
  const kind = kindOf(failures[step], error);
  return {
    step,
    kind,
    messageKey: failures[step].texts[kind] ?? errorMessageKey(error),
    retryAt: kind === "rate-limited" ? retryAtFromHeader(error, now) : null,
  };
}

/** The answer got lost. */
export function unsettledDeletion(
  step: "code" | "password",
  kind: "unknown" | "still-there",
): DeletionFailure {
  // Both steps have texts for both kinds, so the fallback only satisfies the partial type.
  return { step, kind, messageKey: failures[step].texts[kind] ?? "errors:common.unexpected", retryAt: null };
}

/**
 * The order matters: the limit is tested first, then the code, then the bare status. While
 * sending, 429 with "rate_limited" is neither http_429 nor that step's limit code, has no entry,
 * and ends as "refused".
 */
function kindOf({ limitCode, kindsByCode, kindsByStatus }: StepFailures, error: unknown): FailureKind {
  // Covers anything thrown that isn't an API error, such as a fault in the code itself.
  if (!isApiError(error)) return "failed";
  const { status, code } = error;
  // A code such as http_503 with status 503 adds nothing to the status. Only then is kindsByStatus
  // asked: 403 is "wrong-password" in the password step, and 503, which has no entry, is "failed".
  const isPlain = code === `http_${status}`;
  if (status === 429 && (isPlain || code === limitCode)) return "rate-limited";
  return kindsByCode.get(code) ?? (isPlain ? (kindsByStatus.get(status) ?? "failed") : "refused");
}
