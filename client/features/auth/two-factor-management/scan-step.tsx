/*
 * Shows the step of a set-up in which the user adds the key to an authenticator and confirms it
 * with a code. The enrolment, the state of the code entry and the expiry come in from the caller,
 * and starting again is handed back to it.
 */
import { QRCodeSVG } from "qrcode.react";
import { useTranslation } from "~/client/i18n/use-translation";
import { TOTP_CODE_LENGTH } from "~/client/shared/step-up/two-factor";
import { useAutoFocusRef } from "~/client/ui/use-auto-focus-ref";
import { TwoFactorCodeForm } from "../code-entry/two-factor-code-form";
import { StartAgainButton } from "./focused-notice";
import { ManualKeyField } from "./manual-key-field";
import type { ScanStep } from "./use-two-factor-enrolment";

interface TwoFactorScanStepProps {
  state: ScanStep;
  onStartAgain: () => void;
}

export function TwoFactorScanStep({ state, onStartAgain }: TwoFactorScanStepProps) {
  const { t } = useTranslation("auth");
  // The QR code and the typed key are read from the same enrolment, so a new one replaces both
  // together.
  const { enrolment, code, expired } = state;
  // Takes the focus when the step appears. When the enrolment expires, the button to start again
  // is mounted and takes the focus in its turn.
  const leadRef = useAutoFocusRef<HTMLParagraphElement>();
  // The QR code has no colours of its own: its background is transparent and its ink is the
  // current text colour, so the classes on the box around it decide whether it has the contrast to
  // be scanned.
  return (
    <div className="flex flex-col gap-5">
      <p ref={leadRef} tabIndex={-1} className="text-muted outline-none">
        {t("twoFactorSetup.scanDescription")}
      </p>
      <div className="self-center rounded-xl bg-qr-surface text-qr-ink ring-1 ring-border-default">
        <QRCodeSVG
          value={enrolment.otpauth_uri}
          size={200}
          level="M"
          marginSize={4}
          bgColor="transparent"
          fgColor="currentColor"
          role="img"
          aria-label={t("twoFactorSetup.qrLabel")}
        />
      </div>
      <ManualKeyField secret={enrolment.secret} />
      <p className="text-muted">{t("twoFactorSetup.confirmDescription", { length: TOTP_CODE_LENGTH })}</p>
      <TwoFactorCodeForm
        code={code}
        submitLabel={t("twoFactorSetup.confirm")}
        pendingLabel={t("twoFactorSetup.confirmPending")}
        allowRecovery={false}
        isSecondary
      />
      {expired && <StartAgainButton onClick={onStartAgain} />}
      <p className="text-faint text-meta">{t("twoFactorSetup.signOutNote")}</p>
    </div>
  );
}
