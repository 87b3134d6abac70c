/*
 * Runs the request for an export from the typed proof to the closed dialog. On submit, the form of
 * the current method gives the proof, the step-up gives the second factor, and both go out in a
 * single mutation. Success ends in finish, which reports back to the caller; failure goes through
 * refusalText, which decides where the message appears and whether the code must be typed anew.
 * The mutation is found by its key from outside, so the dialog can tell that it is running.
 */
import { useMutation } from "@tanstack/react-query";
import { type SyntheticEvent, useState } from "react";
import { z } from "zod";
import { type AccountProof, exportStart } from "~/client/api/account-data";
import { isApiError } from "~/client/api/errors";
import { useMe } from "~/client/api/me";
import { showFailure } from "~/client/api/notices";
import { stepUpRequest } from "~/client/api/step-up";
import { AuthSessionStore } from "~/client/base/session";
import type { TextKey } from "~/client/i18n/catalogue";
import { passwordRequiredSchema } from "~/client/shared/account-forms";
import { mailedCodeSchema, type StepUpMethod, stepUpMethodFor } from "~/client/shared/step-up/method";
import { useStepUp } from "~/client/shared/step-up/use-step-up";
import { useIsShown } from "~/client/shared/use-is-shown";
import { useSubmission } from "~/client/shared/use-submission";
import { checkedValues, useSchemaForm } from "~/client/ui/schema-form";
import { exportFailureKey, sendAndMakeSure } from "./lost-answer";
import { forgetMailedCode } from "./use-mailed-code";

export const exportRequestKey = ["requestExport"];

const passwordSchema = z.object({ password: passwordRequiredSchema });
/**
 * After either of these the typed code can't succeed any more, so the field is emptied and the
 * mailed code forgotten.
 */
const uselessCodes = ["data_export_code_invalid", "data_export_code_expired"];

interface ExportRequestOptions {
  /** The export that was there before. */
  newestId: string | undefined;
  /**
   * Called only once the request is known to have been carried out.
   */
  onRequested: () => void;
}

/** Asks for an export with the proof that the user has chosen, and a second factor where the account has one. */
export function useExportRequest({ newestId, onRequested }: ExportRequestOptions) {
  const { data: me } = useMe();
  const authMethod = AuthSessionStore((state) => state.authMethod);
  const [chosen, setChosen] = useState<StepUpMethod | null>(null);
  // The user's own choice wins. Until there is one, the method follows the profile and the way of
  // signing in, and may change when the profile loads.
  const method = chosen ?? stepUpMethodFor(me?.has_password, authMethod);

  const passwordForm = useSchemaForm(passwordSchema, { defaultValues: { password: "" }, check: "submit" });
  // Both forms are set up whichever method is shown, since hooks can't be called conditionally.
  const codeForm = useSchemaForm(mailedCodeSchema, { defaultValues: { code: "" }, check: "submit" });
  const twoFactor = useStepUp();
  const isShown = useIsShown();

  const { mutateAsync, isPending, variables } = useMutation({
    mutationKey: exportRequestKey,
    // When the answer is lost, a changed id proves that the export began: "e1" before and "e2" now
    // means done, while "e1" again lets the error through. With no export before, whichever one is
    // found counts.
    mutationFn: (proof: AccountProof) =>
      sendAndMakeSure(
        () => stepUpRequest(exportStart, proof),
        ({ export: newest }) => newest != null && newest.id !== newestId,
      ),
  });
  const { submit, errorKey } = useSubmission(mutateAsync, finish, refusalText);

  // The mailed code is used up only if it was the proof; after a request by password it is left
  // alone.
  function finish(): void {
    if (method === "code") forgetMailedCode();
    onRequested();
  }

  function refusalText(error: unknown): TextKey | null {
    // Once the form is no longer shown, its own message would go unseen, so the failure is also
    // put into a notice.
    if (!isShown()) void showFailure(error, exportFailureKey(error));
    // Comes before the other checks: what the second factor's step takes on is shown there, and
    // null keeps the form from repeating it.
    if (twoFactor.absorb(error)) return null;
    if (isApiError(error) && uselessCodes.includes(error.code)) {
      codeForm.resetField("code", { defaultValue: "" });
      codeForm.setFocus("code");
      forgetMailedCode();
    }
    return exportFailureKey(error);
  }

  async function onSubmit(event: SyntheticEvent): Promise<void> {
    event.preventDefault();
    const proof = await (method === "password" ? checkedValues(passwordForm) : checkedValues(codeForm));
    const secondFactor = await twoFactor.collect();
    // Both parts are gathered before this check, and if either is missing nothing is sent.
    if (proof && secondFactor) await submit({ ...proof, ...secondFactor });
  }

  // The proof that was sent has a single key, password or code. After a refused password,
  // switching to the code finds no code among the variables and hides the error; switching back
  // shows it again.
  return {
    email: me?.email,
    method,
    chooseMethod: setChosen,
    hasPassword: me?.has_password !== false,
    passwordForm,
    codeForm,
    twoFactor,
    onSubmit,
    isSending: isPending,
    /** A refusal is about the proof that was sent, and not about another that is chosen since. */
    errorKey: variables?.[method] === undefined ? null : errorKey,
  };
}
