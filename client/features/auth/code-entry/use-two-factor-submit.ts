import { type SyntheticEvent, useRef, useState } from "react";
import { useFormState } from "react-hook-form";
import type { TwoFactorKind } from "~/client/shared/step-up/two-factor";
import { useTwoFactorForm } from "~/client/shared/step-up/use-two-factor-form";
import { useSecondsLeft } from "~/client/ui/use-seconds-left";
import { classifyTwoFactorFailure, type TwoFactorFailure } from "./two-factor-failure";

interface TwoFactorSubmitOptions<Answer> {
  submit: (code: string) => Promise<Answer>;
  /** The form stays busy until a promise given here settles: a code that was taken must not go out again. */
  onAccepted: (answer: Answer) => void | Promise<void>;
  /** True when the caller moves the focus itself after this failure. */
  handsOffFocus?: (failure: TwoFactorFailure) => boolean;
}

export type TwoFactorSubmit = ReturnType<typeof useTwoFactorSubmit>;

/** Takes a code from the user, proves it to the service and knows what to do when it is refused. */
export function useTwoFactorSubmit<Answer>({
  submit,
  onAccepted,
  handsOffFocus,
}: TwoFactorSubmitOptions<Answer>) {
  const { form, kind, chooseKind, emptyCode } = useTwoFactorForm();
  const { isSubmitting } = useFormState({ control: form.control });
  const [lastFailure, setLastFailure] = useState<TwoFactorFailure | null>(null);
  const [attempt, setAttempt] = useState(0);
  // The last digit submits by itself, and a press of the button may follow before the next render.
  const isInFlight = useRef(false);

  const retryAt = lastFailure?.kind === "rate-limited" ? lastFailure.retryAt : null;
  const waitSeconds = useSecondsLeft(retryAt);
  const failure = retryAt !== null && waitSeconds === 0 ? null : lastFailure;

  const dropFailure = () => setLastFailure((last) => (last?.kind === "rate-limited" ? last : null));

  function switchKind(next: TwoFactorKind): void {
    dropFailure();
    chooseKind(next);
  }

  async function verify(code: string): Promise<void> {
    if (isInFlight.current || waitSeconds > 0) return;
    isInFlight.current = true;
    setLastFailure(null);
    try {
      await send(code);
    } finally {
      isInFlight.current = false;
    }
  }

  async function send(code: string): Promise<void> {
    let answer: Answer;
    try {
      answer = await submit(code);
    } catch (error) {
      refuse(classifyTwoFactorFailure(error));
      return;
    }
    await onAccepted(answer);
  }

  function refuse(refusal: TwoFactorFailure): void {
    if (refusal.kind === "wrong-code") emptyCode();
    setLastFailure(refusal);
    setAttempt((count) => count + 1);
    if (refusal.kind !== "expired" && !handsOffFocus?.(refusal)) form.setFocus("code");
  }

  return {
    form,
    kind,
    switchKind,
    onSubmit: (event?: SyntheticEvent) => form.handleSubmit(({ code }) => verify(code), dropFailure)(event),
    verifying: isSubmitting,
    failure,
    /** Counts the refusals, so that the same message is announced anew. */
    attempt,
    waitSeconds,
  };
}
