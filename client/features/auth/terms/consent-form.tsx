/*
 * Renders the consent to the terms as two separate parts: a form with one checkbox and the account
 * it is for, and a button for signing out. Both draw on a TermsConsent object passed in by the
 * caller, so form state, submit and sign-out stay in the hook behind it.
 */
import { Controller, useFormState, useWatch } from "react-hook-form";
import { useTranslation } from "~/client/i18n/use-translation";
import { Avatar, AvatarFallback } from "~/client/ui/avatar";
import { Button } from "~/client/ui/button";
import { GoogleLogo } from "~/client/ui/google-logo";
import { AuthForm } from "../card/auth-form";
import { TermsConsentField } from "../fields/terms-consent-field";
import type { ConsentAccount, TermsConsent } from "./use-terms-consent";

export function ConsentForm({ consent }: { consent: TermsConsent }) {
  const { t } = useTranslation("auth");
  const { account, form, accept, waitSeconds } = consent;
  // The form is created outside this component, so it subscribes to isSubmitting itself instead of
  // relying on its owner to render again.
  const { isSubmitting } = useFormState({ control: form.control });
  // Watching the value renders the form again on each tick, so the submit button opens and closes
  // with the checkbox.
  const isTicked = useWatch({ control: form.control, name: "acceptedTerms" });
  return (
    <AuthForm
      onSubmit={accept}
      isPending={isSubmitting}
      refusal={null}
      waitSeconds={waitSeconds}
      submitLabel={t("consent.continue")}
      pendingLabel={t("consent.continuePending")}
      disabled={!isTicked}
    >
      {account && <ConsentAccountChip account={account} />}
      <Controller
        control={form.control}
        name="acceptedTerms"
        render={({ field }) => <TermsConsentField checked={field.value} onCheckedChange={field.onChange} />}
      />
    </AuthForm>
  );
}

/**
 * bdi keeps the address in its own reading direction inside right-to-left text. The avatar is
 * hidden from screen readers, and the logo comes with a text for them.
 */
function ConsentAccountChip({ account: { email, initial, google } }: { account: ConsentAccount }) {
  const { t } = useTranslation("auth");
  return (
    <p className="flex max-w-full items-center gap-2.5 self-center rounded-full border border-border-default bg-surface-inset py-1.5 ps-1.5 pe-4 text-sm">
      <Avatar size="sm" aria-hidden="true">
        <AvatarFallback>{initial}</AvatarFallback>
      </Avatar>
      <bdi className="min-w-0 truncate">{email}</bdi>
      {google && (
        <>
          <GoogleLogo className="size-4 shrink-0" />
          <span className="sr-only">{t("consent.googleAccount")}</span>
        </>
      )}
    </p>
  );
}

/**
 * Stands outside the form, so leaving needs no ticked box. The click doesn't wait for signOut;
 * signingOut shows the progress.
 */
export function ConsentSignOutButton({ consent: { signingOut, signOut } }: { consent: TermsConsent }) {
  const { t } = useTranslation("auth");
  return (
    <Button
      variant="ghost"
      className="self-center text-muted"
      busy={signingOut}
      onClick={() => void signOut()}
    >
      {t(signingOut ? "session.signOutPending" : "session.signOut")}
    </Button>
  );
}
