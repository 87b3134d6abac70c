/*
 * Holds the state of a form that changes the password. A valid form goes through useSubmission to
 * changePassword; finish then empties the fields, while refuse picks the text of the error. Both
 * ask whether the form is still shown, since an outcome that nobody sees there has to be told as a
 * notice.
 */
import { useState } from "react";
import { errorMessageKey } from "~/client/api/error-texts";
import { showFailure, showNotice } from "~/client/api/notices";
import type { TextKey } from "~/client/i18n/catalogue";
import { passwordChangeSchema } from "~/client/shared/account-forms";
import { useIsShown } from "~/client/shared/use-is-shown";
import { useSubmission } from "~/client/shared/use-submission";
import { useSchemaForm } from "~/client/ui/schema-form";
import { changePassword, UnknownOutcome } from "./change-password";

const emptyForm = { currentPassword: "", password: "", confirmPassword: "" };

export function usePasswordChange() {
  const form = useSchemaForm(passwordChangeSchema, { defaultValues: emptyForm });
  const [isSaved, setSaved] = useState(false);
  const { submit, errorKey, waitSeconds } = useSubmission(changePassword, finish, refuse);
  const isShown = useIsShown();
  const { isDirty, isSubmitting } = form.formState;

  function finish(isSignedIn: boolean): void {
    form.reset(emptyForm);
    setSaved(true);
    // Whoever has to sign in now learns with which password.
    if (!isSignedIn || !isShown()) void showNotice("success", "settings:security.passwordSaved");
  }

  function refuse(error: unknown): TextKey {
    const key = refusalText(error);
    if (!isShown()) void showFailure(error, key);
    return key;
  }

  return {
    form,
    submit: form.handleSubmit(({ currentPassword, password }) => {
      // Without this, a refused second attempt whose fields are then emptied by hand would show
      // the first success again, as isDirty would be false.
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
  // This comes first, so that an unknown outcome doesn't get a text from errorMessageKey.
  if (error instanceof UnknownOutcome) return "settings:security.passwordUnknown";
  const key = errorMessageKey(error);
  return key === "errors:api.unprocessableEntity" ? "settings:security.passwordRefused" : key;
}
