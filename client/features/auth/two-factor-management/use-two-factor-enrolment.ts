import { useMutation } from "@tanstack/react-query";
import { useEffect, useState } from "react";
import { confirmTotpEnrolment, startTotpEnrolment } from "~/client/api/mfa";
import { refreshQueries } from "~/client/base/query-cache";
import { mfaErrorCodes } from "~/client/shared/step-up/two-factor";
import { type TwoFactorSubmit, useTwoFactorSubmit } from "../code-entry/use-two-factor-submit";
import { useSignInAgain } from "../use-sign-in-again";
import {
  classifyEnrolmentStartFailure,
  type EnrolmentStartFailure,
  isRefusedWith,
  isTerminalEnrolmentRefusal,
} from "./enrolment-failure";
import { useLockReporter } from "./use-lock-reporter";

export interface TwoFactorPanelProps {
  onDone: () => void;
  /** A locked panel must not be closed by its host, except when it is done. */
  onLockChange: (isLocked: boolean) => void;
}

export interface ScanStep {
  step: "scan";
  enrolment: Awaited<ReturnType<typeof startTotpEnrolment>>;
  code: TwoFactorSubmit;
  /** The service has dropped this enrolment. */
  expired: boolean;
}

type EnrolmentStep =
  | { step: "starting" }
  | { step: "start-failed"; failure: EnrolmentStartFailure }
  | ScanStep
  | { step: "codes"; codes: string[] }
  | { step: "already-on" };

export function useTwoFactorEnrolment({ onDone, onLockChange }: TwoFactorPanelProps) {
  // Follows the latest start only, so an old key never takes the place of a newer one.
  const start = useMutation({ mutationFn: () => startTotpEnrolment(), gcTime: 0, networkMode: "always" });
  const [codes, setCodes] = useState<string[] | null>(null);
  const [isFinished, setFinished] = useState(false);
  const code = useTwoFactorSubmit({
    submit: confirmTotpEnrolment,
    onAccepted: setCodes,
    handsOffFocus: isTerminalEnrolmentRefusal,
  });
  const { pending: signingIn, signInAgain } = useSignInAgain();

  const { mutate: startEnrolment } = start;
  useEffect(() => startEnrolment(), [startEnrolment]);
  // Read anew when the panel is done or left, and not sooner: a place that follows the status would take the recovery
  // codes away.
  useEffect(() => (isFinished ? undefined : () => refreshQueries("/v1/auth/mfa")), [isFinished]);
  useLockReporter(!isFinished && (code.verifying || codes !== null), onLockChange);

  function currentStep(): EnrolmentStep {
    if (codes) return { step: "codes", codes };
    if (isRefusedWith(code.failure, mfaErrorCodes.alreadyEnabled)) return { step: "already-on" };
    if (start.data) {
      return {
        step: "scan",
        enrolment: start.data,
        code,
        expired: isRefusedWith(code.failure, mfaErrorCodes.enrolmentExpired),
      };
    }
    if (!start.error) return { step: "starting" };
    const failed = classifyEnrolmentStartFailure(start.error);
    return failed.status === "already-on"
      ? { step: "already-on" }
      : { step: "start-failed", failure: failed.failure };
  }

  return {
    state: currentStep(),
    startAgain() {
      code.switchKind("totp");
      startEnrolment();
    },
    finish() {
      setFinished(true);
      onDone();
    },
    signInAgain,
    signingIn,
  };
}
