/*
 * Shows the code entry that completes a sign-in held up by a second factor, and replaces it with a
 * card for starting over once the failure kind is "expired". The submit hook holds the state: the
 * card reads the kind of code and the failure from it, and the form is given the same object. An
 * accepted code leads on to onSignedIn, while both cards lead back through onRestart.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { TOTP_CODE_LENGTH } from "~/client/shared/step-up/two-factor";
import { Button } from "~/client/ui/button";
import { useAutoFocusRef } from "~/client/ui/use-auto-focus-ref";
import { AuthCard } from "../auth-card";
import { TwoFactorCodeForm } from "../code-entry/two-factor-code-form";
import { useTwoFactorSubmit } from "../code-entry/use-two-factor-submit";
import { type MfaSignInContext, submitMfaSignIn } from "./second-step";

interface TwoFactorSignInCardProps {
  signIn: MfaSignInContext;
  /** The session is there already. */
  onSignedIn: () => Promise<void>;
  onRestart: () => void;
}

/** The second step of a sign-in. */
export function TwoFactorSignInCard({ signIn, onSignedIn, onRestart }: TwoFactorSignInCardProps) {
  const { t } = useTranslation("auth");
  const code = useTwoFactorSignIn(signIn, onSignedIn);
  // This check stands before the form, so no further code can be typed for a sign-in that has run
  // out. Other kinds of failure stay with the form, which gets the whole object.
  if (code.failure?.kind === "expired") return <TwoFactorExpiredCard onRestart={onRestart} />;
  return (
    <AuthCard
      title={t("twoFactor.title")}
      subtitle={
        code.kind === "totp"
          ? t("twoFactor.totpDescription", { length: TOTP_CODE_LENGTH })
          : t("twoFactor.recoveryDescription")
      }
    >
      <TwoFactorCodeForm
        code={code}
        submitLabel={t("twoFactor.submit")}
        pendingLabel={t("twoFactor.submitPending")}
        allowRecovery
      />
      <Button variant="link" className="h-auto self-center p-0" onClick={onRestart}>
        {t("twoFactor.backToSignIn")}
      </Button>
    </AuthCard>
  );
}

function useTwoFactorSignIn(signIn: MfaSignInContext, onSignedIn: () => Promise<void>) {
  // Binds the sign-in context here, so the shared submit hook has to deal with nothing but the
  // code.
  return useTwoFactorSubmit({ submit: (code) => submitMfaSignIn(signIn, code), onAccepted: onSignedIn });
}

function TwoFactorExpiredCard({ onRestart }: Pick<TwoFactorSignInCardProps, "onRestart">) {
  const { t } = useTranslation("auth");
  // This card takes the form's place, and the field that had the focus goes with it, so the focus
  // moves to the one button left.
  const restartRef = useAutoFocusRef<HTMLButtonElement>();
  return (
    <AuthCard title={t("twoFactor.title")}>
      <p role="alert" className="text-center text-muted text-sm">
        {t("twoFactor.expired")}
      </p>
      <Button ref={restartRef} size="lg" className="w-full" onClick={onRestart}>
        {t("twoFactor.signInAgain")}
      </Button>
    </AuthCard>
  );
}
