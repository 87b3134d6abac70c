/*
 * Counts uses per limit and per person, or whatever else `who` stands for, within a window that
 * slides with the clock. The times lie in one map that belongs to a single `createLimiter` call,
 * so two limiters share nothing. Checking only reads the map and throws a 429 when the window is
 * full; counting is what writes to it. A caller who uses the two separately must check first,
 * while `take` and `guard` keep that order themselves.
 */
import type { Clock } from "./clock";
import { Refusal } from "./refusal";

type Limit = { most: number; seconds: number; code: string };

const minute = 60;
const day = 24 * 60 * minute;

/** Low enough to be met by hand. Wrong tries count where there is something to guess, else every request. */
const limits = {
  wrongPassword: { most: 5, seconds: minute, code: "rate_limited" },
  wrongMfaCode: { most: 5, seconds: minute, code: "mfa_verify_limited" },
  wrongVerificationCode: { most: 5, seconds: minute, code: "rate_limited" },
  wrongDeletionCode: { most: 5, seconds: minute, code: "deletion_code_rate_limited" },
  wrongExportCode: { most: 5, seconds: minute, code: "data_export_code_limited" },
  wrongSupportCode: { most: 5, seconds: minute, code: "support_code_limited" },
  miniAppSignIn: { most: 10, seconds: minute, code: "rate_limited" },
  messengerCode: { most: 5, seconds: 10 * minute, code: "telegram_code_rate_limited" },
  wrongMessengerCode: { most: 5, seconds: 10 * minute, code: "telegram_login_attempts_exceeded" },
  signUp: { most: 10, seconds: minute, code: "rate_limited" },
  resetMail: { most: 3, seconds: minute, code: "rate_limited" },
  verificationMail: { most: 1, seconds: minute, code: "rate_limited" },
  deletionMail: { most: 1, seconds: minute, code: "deletion_code_rate_limited" },
  exportCodeMail: { most: 3, seconds: 10 * minute, code: "data_export_code_limited" },
  exportLinkMail: { most: 3, seconds: day, code: "data_export_mails_limited" },
  supportCode: { most: 5, seconds: 10 * minute, code: "support_code_limited" },
  bugReport: { most: 5, seconds: 10 * minute, code: "rate_limited" },
  mfaEnrolment: { most: 5, seconds: minute, code: "rate_limited" },
  testPush: { most: 3, seconds: minute, code: "rate_limited" },
  circleInvite: { most: 5, seconds: day, code: "circle_invite_limited" },
  circleInviteResend: { most: 3, seconds: day, code: "circle_invite_resend_limited" },
  circleSend: { most: 20, seconds: 60 * minute, code: "circle_send_limited" },
  messageSend: { most: 30, seconds: minute, code: "rate_limited" },
  transcription: { most: 20, seconds: 60 * minute, code: "transcription_rate_limited" },
  mailSend: { most: 10, seconds: minute, code: "rate_limited" },
  brief: { most: 3, seconds: day, code: "rate_limited" },
  wrapup: { most: 3, seconds: day, code: "rate_limited" },
} satisfies Record<string, Limit>;

export type LimitName = keyof typeof limits;
export type Limiter = ReturnType<typeof createLimiter>;

export function createLimiter(clock: Clock) {
  const uses = new Map<string, number[]>();
  // Two limits with the same code still count apart, since the limit's name and not its code is in
  // the key.
  const keyOf = (name: LimitName, who: string) => `${name} ${who}`;

  function recentUses(name: LimitName, who: string): number[] {
    const since = clock.now() - limits[name].seconds * 1000;
    // A use exactly as old as the window is out already, which agrees with the wait that `check`
    // announces.
    return (uses.get(keyOf(name, who)) ?? []).filter((at) => at > since);
  }

  const limiter = {
    /** Refuses when the limit is reached. */
    check(name: LimitName, who: string) {
      const recent = recentUses(name, who);
      const [oldest] = recent;
      if (oldest === undefined || recent.length < limits[name].most) return;
      // The oldest use is the next to leave the window. With 5 uses per 60 seconds, made at 0, 10,
      // 20, 30 and 40, a request at 45.5 waits 14.5 seconds and is told 15. Rounding down would
      // invite it back too early.
      const waitMs = oldest + limits[name].seconds * 1000 - clock.now();
      throw new Refusal(429, { code: limits[name].code, retryAfterSeconds: Math.ceil(waitMs / 1000) });
    },
    count(name: LimitName, who: string) {
      // Storing the filtered list drops expired times, so a key's list doesn't grow with its whole
      // history.
      uses.set(keyOf(name, who), [...recentUses(name, who), clock.now()]);
    },
    take(name: LimitName, who: string) {
      // The check throws before anything is counted, so refused requests don't prolong the wait.
      limiter.check(name, who);
      limiter.count(name, who);
    },
    /** Lets someone guess only so often; a right answer starts the count again. */
    guard(name: LimitName, who: string, isRight: () => boolean, refusal: Refusal) {
      // This comes before `isRight`, so during the wait even the right answer is refused.
      limiter.check(name, who);
      if (!isRight()) {
        limiter.count(name, who);
        throw refusal;
      }
      limiter.forget(name, who);
    },
    forget(name: LimitName, who: string) {
      uses.delete(keyOf(name, who));
    },
  };
  return limiter;
}
