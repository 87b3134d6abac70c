/*
 * Draws the entry of a two-factor code from the state that useTwoFactorSubmit returns. The caller
 * owns that state; this component only decides where each part of it shows. The button and the
 * completed field both end in the same onSubmit, and the link below switches between the two kinds
 * of code.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { retryInUnit } from "~/client/shared/step-up/two-factor";
import { TwoFactorCodeField } from "~/client/shared/step-up/two-factor-code-field";
import { Button } from "~/client/ui/button";
import { AuthForm } from "../card/auth-form";
import { twoFactorFailureKey } from "./two-factor-failure";
import type { TwoFactorSubmit } from "./use-two-factor-submit";

interface TwoFactorCodeFormProps {
  /**
   * The caller's hook result, passed in whole, so the caller can read the same failure and wait.
   */
  code: TwoFactorSubmit;
  submitLabel: string;
  pendingLabel: string;
  /** Offers a recovery code in the authenticator's place. */
  allowRecovery: boolean;
  /** Leaves the focus alone at first, where there is something to read before. */
  isSecondary?: boolean;
}

/** The whole entry of a second-factor code, as every screen shows it that asks for one. */
export function TwoFactorCodeForm({
  code,
  submitLabel,
  pendingLabel,
  allowRecovery,
  isSecondary = false,
}: TwoFactorCodeFormProps) {
  const { t } = useTranslation("auth");
  const { form, kind, switchKind, onSubmit, verifying, failure, attempt, waitSeconds } = code;
  // Stays null while there is no failure, so neither place below shows one.
  const message = failure && t(twoFactorFailureKey(failure, kind));
  // Sends the message to one place only: a wrong code is told at the field, any other failure
  // above the button.
  const isWrongCode = failure?.kind === "wrong-code";
  // Also computed for a wait of 0, but used only above it. 61 seconds gives the minutes key with a
  // count of 2.
  const wait = retryInUnit(waitSeconds);
  // AuthForm gets the wait as a finished label and through disabled. Given waitSeconds as well, it
  // would put its own text in seconds over this label.
  return (
    <>
      <AuthForm
        onSubmit={onSubmit}
        isPending={verifying}
        refusal={isWrongCode ? null : message}
        submitLabel={waitSeconds > 0 ? t(wait.key, { count: wait.count }) : submitLabel}
        pendingLabel={pendingLabel}
        disabled={waitSeconds > 0}
      >
        <TwoFactorCodeField
          form={form}
          kind={kind}
          readOnly={verifying}
          refusal={isWrongCode ? message : null}
          attempt={attempt}
          onComplete={onSubmit}
          takesFocus={!isSecondary}
        />
      </AuthForm>
      {allowRecovery && (
        <Button
          variant="link"
          className="h-auto self-center p-0"
          onClick={() => switchKind(kind === "totp" ? "recovery" : "totp")}
        >
          {t(kind === "totp" ? "twoFactor.useRecovery" : "twoFactor.useTotp")}
        </Button>
      )}
    </>
  );
}
