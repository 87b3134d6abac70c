/*
 * Holds the parts the deletion steps have in common: the reason for a failure with its countdown,
 * the switch to the password, and the footer. Each reads what it needs from the deletion object it
 * is given and keeps no state itself.
 */
import type { ReactNode } from "react";
import { supportEmail } from "~/client/base/build-settings";
import { useTranslation } from "~/client/i18n/use-translation";
import { LinkButton } from "~/client/shared/step-up/link-button";
import { FormAlert } from "~/client/ui/alert";
import { AlertDialogCancel, AlertDialogFooter } from "~/client/ui/alert-dialog";
import type { DeletionFailure } from "./deletion-failure";
import { RetryCountdown } from "./retry-countdown";
import type { Deletion } from "./use-deletion";

export interface StepProps {
  deletion: Deletion;
}

interface RefusalProps {
  failure: DeletionFailure | null;
  deletion: Deletion;
}

/** Why the account is still there, and when one may try again. */
export function Refusal({ failure, deletion }: RefusalProps) {
  const { t } = useTranslation("settings");
  // The attempt is the alert's key, so a new attempt mounts a new alert even if the message is the
  // same as before.
  const { attempt, waitSeconds } = deletion;
  return (
    <>
      <FormAlert key={attempt} message={failure && t(failure.messageKey, { email: supportEmail })} />
      <RetryCountdown seconds={waitSeconds} />
    </>
  );
}

export function UsePasswordButton({ deletion }: StepProps) {
  const { t } = useTranslation("settings");
  // Draws nothing where the password isn't offered, so the steps needn't check.
  if (!deletion.offersPassword) return null;
  return (
    <LinkButton onClick={() => deletion.switchMethod("password")}>{t("data.code.usePassword")}</LinkButton>
  );
}

/** The way back, and the button that goes on. */
export function StepFooter({ deletion, children }: StepProps & { children: ReactNode }) {
  // Cancelling is disabled while the deletion runs; the button that goes on comes from the step as
  // children.
  const { t } = useTranslation("settings");
  return (
    <AlertDialogFooter>
      <AlertDialogCancel disabled={deletion.isDeleting}>{t("data.cancel")}</AlertDialogCancel>
      {children}
    </AlertDialogFooter>
  );
}
