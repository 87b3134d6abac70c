/*
 * Shows whether two-factor sign-in is on and offers the steps that fit. One status, read in
 * `AuthenticatorRow`, drives both the description and the controls: it is pending, failed, or
 * ready with a state inside. Pressing a control calls `open`, which picks the flow for the single
 * dialog that all of them share.
 */
import { useState } from "react";
import { useTwoFactorStatus } from "~/client/features/auth/use-two-factor-status";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { SettingsRow } from "~/client/ui/settings-layout";
import { Spinner } from "~/client/ui/spinner";
import { AuthenticatorDialog, type AuthenticatorFlow } from "./authenticator/authenticator-dialog";

type AuthenticatorStatus = ReturnType<typeof useTwoFactorStatus>;

/** Two-factor sign-in as a setting: whether it is on, and the ways to change it. */
export function AuthenticatorRow() {
  const { t } = useTranslation("settings");
  const status = useTwoFactorStatus();
  const [flow, setFlow] = useState<AuthenticatorFlow>("set-up");
  const [isOpen, setOpen] = useState(false);

  // React applies both updates in one render, so the dialog does not open with the flow of the
  // time before.
  function open(chosen: AuthenticatorFlow): void {
    setFlow(chosen);
    setOpen(true);
  }

  // The dialog stands beside the controls, not inside them. The controls are swapped when the
  // status changes, for instance from off to on, and a dialog within them would be unmounted in
  // the middle of its flow.
  return (
    <SettingsRow label={t("security.authenticatorLabel")} description={<Description status={status} />}>
      <div className="flex flex-wrap items-center gap-2">
        <AuthenticatorControls status={status} open={open} />
      </div>
      <AuthenticatorDialog flow={flow} isOpen={isOpen} onClose={() => setOpen(false)} />
    </SettingsRow>
  );
}

function Description({ status }: { status: AuthenticatorStatus }) {
  const { t } = useTranslation("settings");
  if (status.status === "error") return t("security.authenticatorLoadFailed");
  // The hint covers a pending status as well as one that is off. The number of recovery codes is
  // read only when the status is ready and on.
  return status.status === "ready" && status.state.status === "on"
    ? t("security.authenticatorOn", { count: status.state.recoveryCodesLeft })
    : t("security.authenticatorHint");
}

interface AuthenticatorControlsProps {
  status: AuthenticatorStatus;
  open: (flow: AuthenticatorFlow) => void;
}

function AuthenticatorControls({ status, open }: AuthenticatorControlsProps) {
  const { t } = useTranslation("settings");
  // The description does not say that the check is still running, so the spinner gets a role and a
  // name for screen readers.
  if (status.status === "pending") {
    return <Spinner aria-hidden={false} role="img" aria-label={t("security.authenticatorChecking")} />;
  }
  if (status.status === "error") {
    const { retrying, retry } = status;
    return (
      <Button variant="outline" size="sm" busy={retrying} onClick={retry}>
        {t("security.authenticatorRetry")}
      </Button>
    );
  }
  // Pending and error have returned above, so the status is ready here and has a `state` to read.
  if (status.state.status === "off") {
    return (
      <Button variant="outline" size="sm" data-focus-next onClick={() => open("set-up")}>
        {t("security.authenticatorSetUp")}
      </Button>
    );
  }
  return (
    <>
      <Button variant="outline" size="sm" data-focus-next onClick={() => open("new-codes")}>
        {t("security.authenticatorNewCodes")}
      </Button>
      <Button variant="outline" size="sm" data-focus-next onClick={() => open("turn-off")}>
        {t("security.authenticatorTurnOff")}
      </Button>
    </>
  );
}
