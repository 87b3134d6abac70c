/*
 * Runs one of three two-factor flows in a dialog. The chosen flow picks a title and a panel from
 * `flows`, and the panel does the work. It reports back in two ways: `onDone` closes the dialog,
 * and `onLockChange` decides whether the user may close it.
 */
import { useState } from "react";
import { RecoveryCodesRenewal } from "~/client/features/auth/recovery-codes-renewal";
import { TwoFactorEnrolment } from "~/client/features/auth/two-factor-enrolment";
import { TwoFactorTurnOff } from "~/client/features/auth/two-factor-turn-off";
import type { TextKey } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { TitledDialog } from "~/client/ui/dialog";

/**
 * `satisfies` checks every entry yet keeps the exact keys, from which `AuthenticatorFlow` is
 * derived. Each panel has to fit the props of `TwoFactorEnrolment`, since all are rendered by the
 * same line.
 */
const flows = {
  "set-up": { title: "settings:security.authenticatorSetUpTitle", Panel: TwoFactorEnrolment },
  "turn-off": { title: "settings:security.authenticatorTurnOffTitle", Panel: TwoFactorTurnOff },
  "new-codes": { title: "settings:security.authenticatorNewCodesTitle", Panel: RecoveryCodesRenewal },
} satisfies Record<string, { title: TextKey; Panel: typeof TwoFactorEnrolment }>;

export type AuthenticatorFlow = keyof typeof flows;

interface AuthenticatorDialogProps {
  /** Stays while the closed dialog fades away. */
  flow: AuthenticatorFlow;
  isOpen: boolean;
  onClose: () => void;
}

export function AuthenticatorDialog({ flow, isOpen, onClose }: AuthenticatorDialogProps) {
  const { t } = useTranslation("settings");
  // While this is true, requests to close are ignored and the close button is gone. The panel's
  // `onDone` is `onClose` itself, so a finished flow closes the dialog even when locked.
  const [isLocked, setLocked] = useState(false);
  const { title, Panel } = flows[flow];
  return (
    <TitledDialog
      open={isOpen}
      title={t(title)}
      onClose={() => isLocked || onClose()}
      showCloseButton={!isLocked}
      onInteractOutside={(event) => event.preventDefault()}
      className="max-w-dialog-default"
    >
      <Panel onDone={onClose} onLockChange={setLocked} />
    </TitledDialog>
  );
}
