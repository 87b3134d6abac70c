import { type RefObject, useRef, useState } from "react";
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
  const controlsRef = useRef<HTMLDivElement>(null);
  const openerRef = useRef<HTMLButtonElement>(null);

  function open(chosen: AuthenticatorFlow, opener: HTMLButtonElement): void {
    openerRef.current = opener;
    setFlow(chosen);
    setOpen(true);
  }

  function returnFocus(): void {
    // The button that opened the dialog may be gone with what the dialog changed.
    const opener = openerRef.current?.isConnected ? openerRef.current : null;
    (opener ?? controlsRef.current?.querySelector("button"))?.focus();
  }

  return (
    <SettingsRow label={t("security.authenticatorLabel")} description={<Description status={status} />}>
      <AuthenticatorControls status={status} open={open} controlsRef={controlsRef} />
      <AuthenticatorDialog
        flow={flow}
        isOpen={isOpen}
        onClose={() => setOpen(false)}
        returnFocus={returnFocus}
      />
    </SettingsRow>
  );
}

function Description({ status }: { status: AuthenticatorStatus }) {
  const { t } = useTranslation("settings");
  if (status.status === "error") return t("security.authenticatorLoadFailed");
  return status.status === "ready" && status.state.status === "on"
    ? t("security.authenticatorOn", { count: status.state.recoveryCodesLeft })
    : t("security.authenticatorHint");
}

interface AuthenticatorControlsProps {
  status: AuthenticatorStatus;
  open: (flow: AuthenticatorFlow, opener: HTMLButtonElement) => void;
  controlsRef: RefObject<HTMLDivElement | null>;
}

function AuthenticatorControls({ status, open, controlsRef }: AuthenticatorControlsProps) {
  return (
    <div ref={controlsRef} className="flex flex-wrap items-center gap-2">
      <ControlsFor status={status} open={open} />
    </div>
  );
}

function ControlsFor({ status, open }: Omit<AuthenticatorControlsProps, "controlsRef">) {
  const { t } = useTranslation("settings");
  if (status.status === "pending") {
    return <Spinner aria-hidden={false} role="img" aria-label={t("security.authenticatorChecking")} />;
  }
  if (status.status === "error") {
    const { retrying, retry } = status;
    return (
      <Button type="button" variant="outline" size="sm" busy={retrying} onClick={retry}>
        {t("security.authenticatorRetry")}
      </Button>
    );
  }
  if (status.state.status === "off") {
    return (
      <Button
        type="button"
        variant="outline"
        size="sm"
        onClick={({ currentTarget }) => open("set-up", currentTarget)}
      >
        {t("security.authenticatorSetUp")}
      </Button>
    );
  }
  return (
    <>
      <Button
        type="button"
        variant="outline"
        size="sm"
        onClick={({ currentTarget }) => open("new-codes", currentTarget)}
      >
        {t("security.authenticatorNewCodes")}
      </Button>
      <Button
        type="button"
        variant="outline"
        size="sm"
        onClick={({ currentTarget }) => open("turn-off", currentTarget)}
      >
        {t("security.authenticatorTurnOff")}
      </Button>
    </>
  );
}
