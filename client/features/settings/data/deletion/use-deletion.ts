import { useState } from "react";
import type { AccountProof } from "~/client/api/account-data";
import { AccountDeletionStore, deleteAccount } from "~/client/api/delete-account";
import { useMe } from "~/client/api/me";
import { showNotice } from "~/client/api/notices";
import { supportEmail } from "~/client/base/build-settings";
import { AuthSessionStore } from "~/client/base/session";
import { mailedCodeSchema, type StepUpMethod, stepUpMethodFor } from "~/client/shared/step-up/method";
import { useStepUp } from "~/client/shared/step-up/use-step-up";
import { useIsShown } from "~/client/shared/use-is-shown";
import { useSchemaForm } from "~/client/ui/schema-form";
import { useSecondsLeft } from "~/client/ui/use-seconds-left";
import { DeletionCodeStore, retireDeletionCode, sendDeletionCode } from "./deletion-code";
import {
  classifyDeletionFailure,
  type DeletionFailure,
  type DeletionStep,
  unsettledDeletion,
} from "./deletion-failure";

/** For so long a code that was sent before the dialog opened is still the one to type. */
const DELETION_CODE_FRESH_MS = 10 * 60_000;

/** After these, only another code helps. */
const codeIsLost = new Set<DeletionFailure["kind"]>(["expired", "failed", "unknown", "still-there"]);

export type Deletion = ReturnType<typeof useDeletion>;

/** One opening of the dialog in which the user deletes their account. */
export function useDeletion() {
  const profile = useMe();
  const authMethod = AuthSessionStore((state) => state.authMethod);
  const isDeleting = AccountDeletionStore((state) => state.isRunning);
  const mailed = DeletionCodeStore();
  const twoFactor = useStepUp({ requiredKey: "settings:data.twoFactor.required" });
  const codeForm = useSchemaForm(mailedCodeSchema, { defaultValues: { code: "" }, check: "submit" });
  const [password, setPassword] = useState("");
  const [openedAt] = useState(Date.now);
  const [chosenMethod, setChosenMethod] = useState<StepUpMethod | null>(null);
  const [hasTriedCode, setTriedCode] = useState(false);
  /** What the user has just done takes the focus to where it goes on. */
  const [hasActed, setActed] = useState(false);
  const { failure, waitSeconds, attempt, showFailure } = useDeletionFailure();
  const isShown = useIsShown();

  const isFresh =
    !mailed.isRetired && mailed.sentAt !== null && openedAt - mailed.sentAt < DELETION_CODE_FRESH_MS;
  const isCodeSent = isFresh || (hasTriedCode && mailed.sentAt !== null);
  const hasPassword = profile.data?.has_password;
  const method = chosenMethod ?? (isCodeSent ? "code" : stepUpMethodFor(hasPassword, authMethod));
  const failureOf = (...steps: DeletionStep[]) => (failure && steps.includes(failure.step) ? failure : null);

  /** Returns why the account is still there, unless its second factor says so. */
  async function erase(step: "code" | "password", proof: AccountProof): Promise<DeletionFailure | null> {
    const secondFactor = await twoFactor.collect();
    const outcome = secondFactor && (await deleteAccount({ ...proof, ...secondFactor }));
    if (!outcome || outcome.kind === "deleted") return null;
    const isRefused = outcome.kind === "refused";
    const failure = isRefused
      ? classifyDeletionFailure(step, outcome.error)
      : unsettledDeletion(step, outcome.kind);
    if (!isShown()) void showNotice("error", failure.messageKey, { email: supportEmail });
    return isRefused && twoFactor.absorb(outcome.error) ? null : failure;
  }

  async function eraseWithCode({ code }: { code: string }): Promise<void> {
    const refusal = await erase("code", { code });
    if (!refusal) return;
    setTriedCode(true);
    if (codeIsLost.has(refusal.kind)) retireDeletionCode();
    if (codeIsLost.has(refusal.kind) || refusal.kind === "invalid")
      codeForm.resetField("code", { defaultValue: "" });
    showFailure(refusal);
    codeForm.setFocus("code");
  }

  return {
    method,
    switchMethod(next: StepUpMethod): void {
      setChosenMethod(next);
      setActed(true);
    },
    offersPassword: hasPassword !== false,
    email: profile.data?.email,
    /** Without the profile nobody knows where a code would go. */
    profile: { isMissing: !profile.data, isFailed: profile.isError && !profile.data, retry: profile.refetch },
    hasActed,
    isDeleting,
    twoFactor,
    attempt,
    /** How long the service refuses every further try. */
    waitSeconds: failureOf(method) ? waitSeconds : 0,
    password: {
      value: password,
      type: setPassword,
      failure: failureOf("password"),
      /** Resolves to whether the password has to be typed anew. */
      async erase(): Promise<boolean> {
        const refusal = await erase("password", { password });
        if (refusal) showFailure(refusal);
        return refusal !== null;
      },
    },
    code: {
      form: codeForm,
      isSent: isCodeSent,
      isSending: mailed.isSending,
      nextSendAt: mailed.nextSendAt,
      failure: isCodeSent ? failureOf("send", "code") : failureOf("send"),
      async send(): Promise<void> {
        showFailure(null);
        setActed(true);
        const refusal = await sendDeletionCode();
        if (refusal) return showFailure(refusal);
        codeForm.resetField("code", { defaultValue: "" });
        codeForm.setFocus("code");
      },
      erase: codeForm.handleSubmit(eraseWithCode),
    },
  };
}

/** The last failure. One that only asked to wait is gone when the wait is over. */
function useDeletionFailure() {
  const [last, setLast] = useState<{ failure: DeletionFailure | null; attempt: number }>({
    failure: null,
    attempt: 0,
  });
  const retryAt = last.failure?.retryAt ?? null;
  const waitSeconds = useSecondsLeft(retryAt);
  return {
    failure: retryAt !== null && waitSeconds === 0 ? null : last.failure,
    waitSeconds,
    /** Has the same failure announced anew. */
    attempt: last.attempt,
    showFailure: (failure: DeletionFailure | null) =>
      setLast(({ attempt }) => ({ failure, attempt: attempt + 1 })),
  };
}
