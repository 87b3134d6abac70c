/*
 * Registers an account by email and password, admitted either by an invite code or by a circle
 * invitation. The circleInvite prop decides between the two throughout: it selects the schema,
 * hides the code field, changes what is sent and rewords some refusals. A submit is validated
 * first, then the mutation builds the registration and fetches its idempotency key, and success
 * leads to the email verification page. The Google button stands outside the form but borrows its
 * code field through checkedInviteCode.
 */
import { useMutation } from "@tanstack/react-query";
import { useNavigate } from "@tanstack/react-router";
import { useEffect, useState } from "react";
import { Controller } from "react-hook-form";
import type { z } from "zod";
import { errorMessageKey } from "~/client/api/error-texts";
import { isApiError } from "~/client/api/errors";
import { LanguageStore } from "~/client/base/language";
import { authRoutes } from "~/client/base/paths";
import { browserTimeZone } from "~/client/base/time-zones";
import { useTranslation } from "~/client/i18n/use-translation";
import {
  circleInviteSignUpSchema,
  inviteCodePattern,
  inviteSignUpSchema,
  normalizeInviteCode,
} from "~/client/shared/account-forms";
import { useSubmission } from "~/client/shared/use-submission";
import { latinInputClass } from "~/client/ui/input";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { useFieldMessages, useSchemaForm } from "~/client/ui/schema-form";
import { AuthForm } from "./card/auth-form";
import { AuthLink } from "./card/auth-links";
import { OtherWays } from "./card/other-ways";
import { EmailField } from "./fields/email-field";
import { NewPasswordFields } from "./fields/new-password-fields";
import { TermsConsentField } from "./fields/terms-consent-field";
import { GoogleAuthButton } from "./sign-in/google-auth-button";
import { createSignUpKeys, registerAccount } from "./sign-up/register-account";
import { isInviteErrorReason } from "./social-return";

/**
 * The type comes from the invite code schema even where circleInvite selects the other one; the
 * mutation reads inviteCode only when there is no circle invitation.
 */
type SignUpValues = z.infer<typeof inviteSignUpSchema>;

interface SignUpFormProps {
  /** The invite code that the address carries. */
  invite?: string;
  /** An invitation into a circle, which stands in for the code. */
  circleInvite?: { token: string; invitedEmail: string };
  /**
   * Called for each error that reaches the refusal handler, not just for a refused invitation.
   * What it returns is ignored.
   */
  onRefused?: () => unknown;
}

export function SignUpForm({ invite, circleInvite, onRefused }: SignUpFormProps) {
  const { t } = useTranslation("auth");
  const messageOf = useFieldMessages();
  const navigate = useNavigate();
  // Kept in state so that all attempts of this mounted form share one memory. Creating it anew on
  // each render would lose the key between a lost answer and the retry.
  const [keys] = useState(createSignUpKeys);
  // The schema has to match the fields on screen: with a circle invitation there is no code field,
  // so a complaint about the code would block the form with nothing for the user to correct.
  const form = useSchemaForm(circleInvite ? circleInviteSignUpSchema : inviteSignUpSchema, {
    defaultValues: {
      inviteCode: initialInviteCode(invite),
      email: "",
      password: "",
      confirmPassword: "",
      acceptedTerms: false,
    },
  });
  // React Hook Form tracks which parts of formState are read during render, so reading both here
  // is what makes the component follow them.
  const { errors, isSubmitting } = form.formState;

  const { setFocus } = form;
  const isInvited = circleInvite !== undefined;
  useEffect(() => {
    // With an invitation the form takes the place of the button that asked for it.
    if (isInvited) setFocus("email");
  }, [isInvited, setFocus]);

  const signUp = useMutation({
    async mutationFn({ email, password, inviteCode }: SignUpValues) {
      // Either circle_invite or invite_code is sent, never both. The code is normalized here as
      // well, so that a difference in spelling alone doesn't reach the service. accepted_terms can
      // be a fixed true because the mutation is reached only through handleSubmit, which runs the
      // schema first.
      const registration = {
        email,
        password,
        accepted_terms: true as const,
        language: LanguageStore.getState().language,
        timezone: browserTimeZone(),
        ...(circleInvite
          ? { circle_invite: circleInvite.token }
          : { invite_code: normalizeInviteCode(inviteCode) }),
      };
      // The key follows email and password alone. A retry with the same two sends the same key
      // even if the invite code was changed, while a new password gets a new UUID.
      await registerAccount(registration, await keys.keyFor(registration));
      // Reached only after registerAccount has succeeded; if it throws, the key stays for the
      // retry.
      keys.forget();
    },
    gcTime: 0,
    networkMode: "always",
  });

  const { submit, errorKey, waitSeconds } = useSubmission(
    signUp.mutateAsync,
    () => navigate({ to: authRoutes.verifyEmail }),
    (error) => {
      onRefused?.();
      // With a circle invitation the user typed no code, so "invite_required" and "invite_invalid"
      // get a text on the invited address, which t fills in with invitedEmail. Other errors keep
      // their general text.
      return circleInvite && isApiError(error) && isInviteErrorReason(error.code)
        ? "auth:signup.circleInviteAddress"
        : errorMessageKey(error);
    },
  );

  // Gives the Google button the code from the form. Only this one field is validated, so an empty
  // email or password doesn't stand in the way. An invalid code takes the focus and gives null.
  async function checkedInviteCode(): Promise<string | null> {
    const isValid = await form.trigger("inviteCode", { shouldFocus: true });
    return isValid ? normalizeInviteCode(form.getValues("inviteCode")) : null;
  }

  return (
    <>
      <AuthForm
        onSubmit={form.handleSubmit(submit)}
        isPending={isSubmitting}
        refusal={errorKey && t(errorKey, { email: circleInvite?.invitedEmail })}
        waitSeconds={waitSeconds}
        submitLabel={t("signup.submit")}
        pendingLabel={t("signup.submitPending")}
      >
        {!circleInvite && (
          <LabelledTextField
            label={t("signup.inviteLabel")}
            placeholder={t("signup.invitePlaceholder")}
            autoComplete="off"
            autoCapitalize="characters"
            spellCheck={false}
            maxLength={16}
            required
            className={`${latinInputClass} font-mono uppercase tracking-widest placeholder:font-sans placeholder:normal-case placeholder:tracking-normal`}
            error={messageOf(errors.inviteCode)}
            registration={form.register("inviteCode")}
          />
        )}
        <EmailField
          label={t("signup.emailLabel")}
          placeholder={t("signup.emailPlaceholder")}
          error={messageOf(errors.email)}
          registration={form.register("email")}
        />
        <NewPasswordFields texts="signup" register={form.register} errors={errors} />
        <Controller
          control={form.control}
          name="acceptedTerms"
          render={({ field }) => (
            <TermsConsentField
              checked={field.value}
              onCheckedChange={field.onChange}
              error={messageOf(errors.acceptedTerms)}
            />
          )}
        />
      </AuthForm>
      <OtherWays>
        <GoogleAuthButton
          intent="signUp"
          getInviteCode={circleInvite ? undefined : checkedInviteCode}
          circleInvite={circleInvite?.token}
        />
      </OtherWays>
      {!circleInvite && (
        <p className="text-center text-muted text-sm">
          {t("signup.loginPrompt")} <AuthLink to={authRoutes.login}>{t("signup.loginLink")}</AuthLink>
        </p>
      )}
    </>
  );
}

/**
 * Prefills the field only if the normalized code matches the pattern. A missing or malformed code
 * from the address leaves it empty, so the user doesn't start with a value that can't pass.
 */
function initialInviteCode(invite = ""): string {
  const code = normalizeInviteCode(invite);
  return inviteCodePattern.test(code) ? code : "";
}
