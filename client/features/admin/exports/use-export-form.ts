/*
 * Runs the form that requests an export, for the support or for a legal case. It keeps two forms,
 * one for the reason and password and one for the support code, next to a second factor that is
 * required every time. On submit the three are gathered in turn, and only if they are complete
 * does the request go out through the shared submission, which takes its error text from
 * refusalText.
 */
import { useMutation } from "@tanstack/react-query";
import type { SyntheticEvent } from "react";
import { useWatch } from "react-hook-form";
import { z } from "zod";
import { errorMessageKey } from "~/client/api/error-texts";
import { isApiError } from "~/client/api/errors";
import type { TextKey } from "~/client/i18n/catalogue";
import { useStepUp } from "~/client/shared/step-up/use-step-up";
import { useSubmission } from "~/client/shared/use-submission";
import { checkedValues, useSchemaForm } from "~/client/ui/schema-form";
import type { AdminAccount } from "../endpoints/accounts";
import { type AdminExport, createLegalCaseExport, createSupportExport } from "../endpoints/exports";
import { supportCodeSchema } from "./support-code";

const SUPPORT_CODE_RESET_ERRORS = ["support_code_invalid", "support_code_expired"];

/**
 * The reason is trimmed first, so blanks alone don't count as one. The password is taken as typed,
 * spaces included.
 */
const proofSchema = z.object({ why: z.string().trim().min(1), password: z.string().min(1) });

export interface ExportTarget {
  account: AdminAccount;
  kind: AdminExport["kind"];
}

/** Asks for somebody's data, with the proof that whoever asks is one of the staff. */
export function useExportForm({ account, kind }: ExportTarget, onExported: () => void) {
  const proofForm = useSchemaForm(proofSchema, { defaultValues: { why: "", password: "" } });
  // Looks at the reason and password only; a missing support code shows up on submit.
  const isReady = proofSchema.safeParse(useWatch({ control: proofForm.control })).success;
  const codeForm = useSchemaForm(supportCodeSchema, { defaultValues: { code: "" }, check: "submit" });
  const twoFactor = useStepUp({ alwaysRequired: true });

  // The mutation takes a function to run, so one pending state serves both kinds of request.
  const { mutateAsync, isPending } = useMutation({
    mutationFn: (send: () => Promise<AdminExport>) => send(),
  });
  const { submit, clearError, errorKey } = useSubmission(mutateAsync, onExported, refusalText);

  function refusalText(error: unknown): TextKey | null {
    // An error that the second factor takes on itself gets no text here.
    if (twoFactor.absorb(error)) return null;
    if (isApiError(error) && SUPPORT_CODE_RESET_ERRORS.includes(error.code)) {
      // Either of these errors means that the code has to be entered anew, so the field is emptied
      // and focused. The reason and password stay.
      codeForm.resetField("code", { defaultValue: "" });
      codeForm.setFocus("code");
    }
    return errorMessageKey(error);
  }

  async function onSubmit(event: SyntheticEvent): Promise<void> {
    event.preventDefault();
    clearError();
    const proof = await checkedValues(proofForm);
    // A legal export needs no code. The object only lets it pass the check of `read` below, and
    // its code isn't sent.
    const read = kind === "legal" ? { code: "" } : await checkedValues(codeForm);
    const secondFactor = await twoFactor.collect();
    if (!proof || !read || !secondFactor?.mfa_code) return;
    const { why, password } = proof;
    const shared = { accountId: account.id, password, mfa_code: secondFactor.mfa_code };
    await submit(() =>
      kind === "legal"
        ? createLegalCaseExport({ ...shared, case_reference: why })
        : createSupportExport({ ...shared, support_code: read.code, reason: why }),
    );
  }

  return { proofForm, codeForm, twoFactor, isReady, isSending: isPending, errorKey, onSubmit };
}
