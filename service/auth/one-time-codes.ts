/*
 * Issues and checks six-digit codes, kept in memory by purpose and account. Issuing puts the new
 * code first and sets the earlier ones to expired. Checking tells wrong, used and expired codes
 * apart and returns a function that the caller runs to spend the code once everything else has
 * passed.
 */
import { randomInt } from "node:crypto";
import type { Clock } from "~/service/core/clock";
import type { Limiter, LimitName } from "~/service/core/limits";
import { Refusal } from "~/service/core/refusal";

type Purpose = {
  minutes: number;
  invalid: string;
  expired: string;
  /**
   * Except for verification this is the same text as expired; only the status differs, 409 against
   * 410.
   */
  used: string;
  wrongTries: LimitName;
};

/** What six-digit codes are for, and how a wrong one is refused. All but those for the support are mailed. */
const purposes = {
  verification: {
    minutes: 15,
    invalid: "verification_code_invalid",
    expired: "verification_code_expired",
    used: "verification_code_used",
    wrongTries: "wrongVerificationCode",
  },
  deletion: {
    minutes: 10,
    invalid: "deletion_code_invalid",
    expired: "deletion_code_expired",
    used: "deletion_code_expired",
    wrongTries: "wrongDeletionCode",
  },
  export: {
    minutes: 10,
    invalid: "data_export_code_invalid",
    expired: "data_export_code_expired",
    used: "data_export_code_expired",
    wrongTries: "wrongExportCode",
  },
  support: {
    minutes: 10,
    invalid: "support_code_invalid",
    expired: "support_code_expired",
    used: "support_code_expired",
    wrongTries: "wrongSupportCode",
  },
} satisfies Record<string, Purpose>;

export type CodePurpose = keyof typeof purposes;

/** Only the newest code works, and only once. */
export function createOneTimeCodes(clock: Clock, limiter: Limiter) {
  const sent = new Map<string, { code: string; validUntil: number; used: boolean }[]>();
  const keyOf = (purpose: CodePurpose, accountId: string) => `${purpose} ${accountId}`;

  return {
    issue(purpose: CodePurpose, accountId: string): { code: string; minutes: number } {
      const { minutes } = purposes[purpose];
      const key = keyOf(purpose, accountId);
      // Earlier codes stay in the list with validUntil 0, so a late one is answered as expired and
      // not as invalid.
      const earlier = (sent.get(key) ?? []).map((old) => ({ ...old, validUntil: 0 }));
      const code = String(randomInt(1_000_000)).padStart(6, "0");
      sent.set(key, [{ code, validUntil: clock.now() + minutes * 60_000, used: false }, ...earlier]);
      return { code, minutes };
    },

    /** Refuses a code that isn't good; gives back how to use up a good one. */
    check(purpose: CodePurpose, accountId: string, code: string): () => void {
      const { invalid, expired, used, wrongTries } = purposes[purpose];
      // The newest comes first, so if the same digits were drawn twice, the newer entry is found.
      const match = sent.get(keyOf(purpose, accountId))?.find((one) => one.code === code);
      // Only digits that were not issued for this purpose and account fail here; an expired or
      // used code passes and is refused below.
      limiter.guard(wrongTries, accountId, () => match !== undefined, new Refusal(422, { code: invalid }));
      if (match?.used) throw new Refusal(409, { code: used });
      if (!match || match.validUntil <= clock.now()) throw new Refusal(410, { code: expired });
      return () => {
        match.used = true;
      };
    },

    handOut: () => undefined,
    forget(accountId: string) {
      // Keys end in a space and the account id, so this removes the account's codes for every
      // purpose.
      for (const key of sent.keys()) if (key.endsWith(` ${accountId}`)) sent.delete(key);
    },
  };
}
