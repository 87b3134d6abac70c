import { useState } from "react";
import { passwordChangeSchema } from "~/client/api/account-forms";
import { errorMessageKey } from "~/client/api/error-texts";
import type { TextKey } from "~/client/i18n/catalogue";
import { useSubmission } from "~/client/shared/use-submission";
import { useSchemaForm } from "~/client/ui/schema-form";
import { changePassword, UnknownOutcome } from "./change-password";

const emptyForm = { currentPassword: "", password: "", confirmPassword: "" };

export function usePasswordChange() {
  const form = useSchemaForm(passwordChangeSchema, { defaultValues: emptyForm });
  const [isSaved, setSaved] = useState(false);
  const { submit, errorKey, waitSeconds } = useSubmission(changePassword, finish, refusalText);
  const { isDirty, isSubmitting } = form.formState;

  function finish(): void {
    form.reset(emptyForm);
    setSaved(true);
  }

  return {
    form,
    submit: form.handleSubmit(({ currentPassword, password }) => {
      setSaved(false);
      return submit({ old_password: currentPassword, new_password: password });
    }),
    errorKey,
    waitSeconds,
    isSaving: isSubmitting,
    /** Until something is typed again. */
    isSaved: isSaved && !isDirty,
  };
}

function refusalText(error: unknown): TextKey {
  if (error instanceof UnknownOutcome) return "settings:security.passwordUnknown";
  const key = errorMessageKey(error);
  return key === "errors:api.unprocessableEntity" ? "settings:security.passwordRefused" : key;
}
