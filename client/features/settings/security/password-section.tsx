/*
 * Shows the form for a new password, or a plain row for a session that was started with Google.
 * The form's state, its submission and the outcome come from `usePasswordChange`, and
 * `PasswordChangeForm` ties them to three fields, an alert, a countdown and the save button. Its
 * `isDirty` flag governs two things: whether field errors are shown, and whether the save button
 * stands out.
 */
import { useMe } from "~/client/api/me";
import { AuthSessionStore } from "~/client/base/session";
import { useTranslation } from "~/client/i18n/use-translation";
import { passwordMaxLength, passwordMinLength } from "~/client/shared/account-forms";
import { FormAlert } from "~/client/ui/alert";
import { GoogleLogo } from "~/client/ui/google-logo";
import { PasswordField } from "~/client/ui/password-field";
import { useFieldMessages } from "~/client/ui/schema-form";
import { SettingsGroup, SettingsRow } from "~/client/ui/settings-layout";
import { RetryCountdown } from "../data/deletion/retry-countdown";
import { SaveButton } from "../save-button";
import { usePasswordChange } from "./password/use-password-change";

/** The password, for those who sign in with one. */
export function PasswordSection() {
  const { t } = useTranslation("settings");
  // Any other method, or none at all, leads to the password form.
  const signsInWithGoogle = AuthSessionStore(({ authMethod }) => authMethod === "google");
  if (!signsInWithGoogle) {
    return (
      <SettingsGroup>
        <PasswordChangeForm />
      </SettingsGroup>
    );
  }
  return (
    <SettingsGroup label={t("groups.password")}>
      <SettingsRow label={t("security.googleAccountLabel")} description={t("security.googleAccountHint")}>
        <GoogleLogo />
      </SettingsRow>
    </SettingsGroup>
  );
}

/**
 * A component of its own, so that `usePasswordChange` runs only for those who get the form.
 */
function PasswordChangeForm() {
  const { t } = useTranslation("settings");
  // `waitSeconds` feeds both the countdown and the save button, which stays marked as disabled
  // while it is above 0, even if the form has changed.
  const { form, submit, errorKey, waitSeconds, isSaving, isSaved } = usePasswordChange();
  const { register, formState } = form;
  const { isDirty } = formState;
  // Whoever leaves the empty form alone, or has just changed the password with it, misses nothing.
  const errors = isDirty ? formState.errors : {};
  const messageOf = useFieldMessages({ min: passwordMinLength, max: passwordMaxLength });
  // `deps` has React Hook Form check another field again when this one changes. It is filled only
  // while that other field shows an error: with a message under the confirmation, correcting the
  // new password checks the confirmation anew, whereas a confirmation not yet complained about is
  // left alone. The current password and the new one are linked in the same way.
  return (
    <form noValidate onSubmit={submit} className="flex flex-col gap-3">
      <AccountName />
      <div className="grid items-start gap-4 md:grid-cols-3 md:gap-3">
        <PasswordField
          label={t("security.currentPasswordLabel")}
          autoComplete="current-password"
          required
          controlSize="default"
          error={messageOf(errors.currentPassword)}
          registration={register("currentPassword", { deps: errors.password ? ["password"] : [] })}
        />
        <PasswordField
          label={t("security.newPasswordLabel")}
          autoComplete="new-password"
          required
          controlSize="default"
          error={messageOf(errors.password)}
          registration={register("password", { deps: errors.confirmPassword ? ["confirmPassword"] : [] })}
        />
        <PasswordField
          label={t("security.confirmPasswordLabel")}
          autoComplete="new-password"
          required
          controlSize="default"
          error={messageOf(errors.confirmPassword)}
          registration={register("confirmPassword")}
        />
      </div>
      <FormAlert message={errorKey && t(errorKey)} />
      <RetryCountdown seconds={waitSeconds} />
      <div className="flex items-center justify-end gap-3">
        <SaveButton
          texts={{
            save: "security.passwordAction",
            saving: "security.passwordSaving",
            saved: "security.passwordSaved",
          }}
          isChanged={isDirty}
          {...{ isSaving, isSaved, waitSeconds }}
        />
      </div>
    </form>
  );
}

/** Tells password managers whose password they are to keep. */
function AccountName() {
  // The address is undefined until the account has loaded. The fallback to an empty text keeps the
  // input controlled from its first render, where React would otherwise warn about the switch. The
  // input is not registered, so it counts neither as a change nor as a value of the form.
  const email = useMe().data?.email;
  return <input hidden readOnly name="username" autoComplete="username" value={email ?? ""} />;
}
