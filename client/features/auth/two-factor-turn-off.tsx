/*
 * Asks for a code and turns two-factor authentication off when that code is accepted. The hook
 * below joins the code entry to the host of the panel, and the component hands the result to the
 * form.
 */
import { turnOffTwoFactor } from "~/client/api/mfa";
import { toast } from "~/client/base/toast";
import { translate } from "~/client/i18n/i18n";
import { useTranslation } from "~/client/i18n/use-translation";
import { TwoFactorCodeForm } from "./code-entry/two-factor-code-form";
import { useTwoFactorSubmit } from "./code-entry/use-two-factor-submit";
import { useLockReporter } from "./two-factor-management/use-lock-reporter";
import type { TwoFactorPanelProps } from "./two-factor-management/use-two-factor-enrolment";

export function TwoFactorTurnOff(props: TwoFactorPanelProps) {
  const { t } = useTranslation("auth");
  const code = useTurnOffTwoFactor(props);
  return (
    <div className="flex flex-col gap-5">
      <p className="text-muted">{t("twoFactorTurnOff.description")}</p>
      <TwoFactorCodeForm
        code={code}
        submitLabel={t("twoFactorTurnOff.submit")}
        pendingLabel={t("twoFactorTurnOff.submitPending")}
        allowRecovery
      />
      <p className="text-faint text-meta">{t("twoFactorSetup.signOutNote")}</p>
    </div>
  );
}

function useTurnOffTwoFactor({ onDone, onLockChange }: TwoFactorPanelProps) {
  const code = useTwoFactorSubmit({
    submit: turnOffTwoFactor,
    // Runs after an accepted code only, so neither the toast nor onDone follows a refused one.
    onAccepted() {
      toast.success(translate("auth:twoFactorTurnOff.done"));
      onDone();
    },
  });
  // The host is asked to keep the panel open only while a code is being checked. Before and after
  // that it may be closed.
  useLockReporter(code.verifying, onLockChange);
  return code;
}
