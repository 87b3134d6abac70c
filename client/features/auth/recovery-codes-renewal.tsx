/*
 * Asks for a two-factor code and, once it is accepted, shows the new recovery codes in place of
 * the form. The hook below joins the two halves: the answer to the renewal becomes the codes in
 * its state, and that state decides which view is rendered. It also tells the host when closing
 * would do harm.
 */
import { useState } from "react";
import { renewRecoveryCodes } from "~/client/api/mfa";
import { useTranslation } from "~/client/i18n/use-translation";
import { TwoFactorCodeForm } from "./code-entry/two-factor-code-form";
import { useTwoFactorSubmit } from "./code-entry/use-two-factor-submit";
import { RecoveryCodesView } from "./two-factor-management/recovery-codes-view";
import { useLockReporter } from "./two-factor-management/use-lock-reporter";
import type { TwoFactorPanelProps } from "./two-factor-management/use-two-factor-enrolment";

/** Replaces the recovery codes. Its host closes it when it is done, locked though it still is. */
export function RecoveryCodesRenewal({ onDone, onLockChange }: TwoFactorPanelProps) {
  const { t } = useTranslation("auth");
  const { codes, code } = useRenewRecoveryCodes(onLockChange);
  if (codes) return <RecoveryCodesView codes={codes} onDone={onDone} />;
  return (
    <div className="flex flex-col gap-5">
      <p className="text-muted">{t("recoveryCodesRenewal.description")}</p>
      <TwoFactorCodeForm
        code={code}
        submitLabel={t("recoveryCodesRenewal.submit")}
        pendingLabel={t("recoveryCodesRenewal.submitPending")}
        allowRecovery
      />
    </div>
  );
}

function useRenewRecoveryCodes(onLockChange: TwoFactorPanelProps["onLockChange"]) {
  // Null means that no codes have been issued yet, which keeps the form on screen.
  const [codes, setCodes] = useState<string[] | null>(null);
  const code = useTwoFactorSubmit({
    submit: renewRecoveryCodes,
    onAccepted: setCodes,
  });
  // Locked while a code is being checked and from then on while the new codes are on display.
  // Nothing sets the codes back to null, so the lock holds until this component is gone.
  useLockReporter(code.verifying || codes !== null, onLockChange);
  return { codes, code };
}
