import { useState } from "react";
import { isApiError } from "~/client/api/errors";
import { useMfaStatus } from "~/client/api/mfa";
import type { TextKey } from "~/client/i18n/catalogue";
import { checkedValues } from "~/client/ui/schema-form";
import { mfaErrorCodes, type TwoFactorKind, wrongCodeKey } from "./two-factor";
import { useTwoFactorForm } from "./use-two-factor-form";

type Refusal = "required" | "wrong-code" | "rate-limited";

const refusalsByCode = new Map<string, Refusal>([
  [mfaErrorCodes.codeRequired, "required"],
  [mfaErrorCodes.codeInvalid, "wrong-code"],
  [mfaErrorCodes.verifyLimited, "rate-limited"],
]);

/** What a form adds to its request. */
interface SecondFactor {
  mfa_code?: string;
}

interface StepUpOptions {
  /** Asks for a code whatever the account's own settings are. */
  alwaysRequired?: boolean;
  /** What to say when the service misses a code that wasn't asked for. */
  requiredKey?: TextKey;
}

export type StepUp = ReturnType<typeof useStepUp>;

/**
 * The second factor of a form that proves who the user is. `TwoFactorStep` shows it where one is needed.
 *
 *     const secondFactor = await twoFactor.collect();
 *     if (secondFactor) await send({ password, ...secondFactor }).catch((error) => twoFactor.absorb(error) || refuse(error));
 */
export function useStepUp({
  alwaysRequired = false,
  requiredKey = "auth:validation.twoFactorCodeRequired",
}: StepUpOptions = {}) {
  const { form, kind, chooseKind, emptyCode } = useTwoFactorForm();
  const isOn = useMfaStatus({ query: { select: ({ enabled }) => enabled } }).data;
  const [isMissed, setMissed] = useState(false);
  const [refusal, setRefusal] = useState<Refusal | null>(null);
  const [attempt, setAttempt] = useState(0);
  const required = alwaysRequired || isMissed || isOn === true;

  const refusalKeys = {
    required: requiredKey,
    "wrong-code": wrongCodeKey(kind),
    "rate-limited": "auth:twoFactor.rateLimitedUnknown",
  } satisfies Record<Refusal, TextKey>;

  const beginAttempt = () => setAttempt((count) => count + 1);

  return {
    required,
    form,
    kind,
    refusalKey: refusal && refusalKeys[refusal],
    /** Each takes the focus to the code, and announces the same refusal anew. */
    attempt,

    switchKind(next: TwoFactorKind): void {
      setRefusal(null);
      chooseKind(next);
      beginAttempt();
    },

    /** Null for a code that can't be one: the field says so, and there is nothing to send. */
    async collect(): Promise<SecondFactor | null> {
      if (!required) return {};
      setRefusal(null);
      const values = await checkedValues(form);
      if (!values) beginAttempt();
      return values && { mfa_code: values.code };
    },

    /** Whether a refused request was refused for its code. It is said here then, and nowhere else. */
    absorb(error: unknown): boolean {
      const refused = isApiError(error) ? refusalsByCode.get(error.code) : undefined;
      if (!refused) return false;
      if (refused === "required") setMissed(true);
      if (refused === "wrong-code") emptyCode();
      setRefusal(refused);
      beginAttempt();
      return true;
    },
  };
}
