/*
 * Shows the state of two-factor sign-in and opens the dialog that changes it. The status is
 * fetched once in the row and handed to both the description and the controls, so the two can't
 * disagree. A button only names a flow; the row holds that flow in its state and gives it to the
 * dialog, which is closed by setting it back to null.
 */
import { type RefObject, useRef, useState } from "react";
import { useTwoFactorStatus } from "~/client/features/auth/use-two-factor-status";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { SettingsRow } from "~/client/ui/settings-layout";
import { Spinner } from "~/client/ui/spinner";
import { AuthenticatorDialog, type AuthenticatorFlow } from "./authenticator/authenticator-dialog";

type AuthenticatorStatus = ReturnType<typeof useTwoFactorStatus>;

/** Two-factor sign-in as a setting: whether it is on, and the ways to change it. */
export function AuthenticatorRow({ last }: { last?: boolean }) {
  const { t } = useTranslation("settings");
  const status = useTwoFactorStatus();
  const [flow, setFlow] = useState<AuthenticatorFlow | null>(null);
  // Points at the box around the buttons, which stays while they change. After turning the setting
  // off, for example, the first button found there is the one to set it up. While only the spinner
  // is shown there is no button, and the focus isn't moved.
  const controlsRef = useRef<HTMLDivElement>(null);
  return (
    <SettingsRow
      label={t("security.authenticatorLabel")}
      description={<Description status={status} />}
      last={last}
    >
      <AuthenticatorControls status={status} open={setFlow} controlsRef={controlsRef} />
      <AuthenticatorDialog
        flow={flow}
        onClose={() => setFlow(null)}
        // The button that opened the dialog may be gone with what the dialog changed.
        returnFocus={() => controlsRef.current?.querySelector("button")?.focus()}
      />
    </SettingsRow>
  );
}

function Description({ status }: { status: AuthenticatorStatus }) {
  const { t } = useTranslation("settings");
  if (status.status === "error") return t("security.authenticatorLoadFailed");
  // The outer status tells how loading went, the inner one whether the setting is on. With eight
  // recovery codes left, the text gets a count of 8; while loading, the hint is shown as if it
  // were off.
  return status.status === "ready" && status.state.status === "on"
    ? t("security.authenticatorOn", { count: status.state.recoveryCodesLeft })
    : t("security.authenticatorHint");
}

interface AuthenticatorControlsProps {
  status: AuthenticatorStatus;
  open: (flow: AuthenticatorFlow) => void;
  controlsRef: RefObject<HTMLDivElement | null>;
}

function AuthenticatorControls({ status, open, controlsRef }: AuthenticatorControlsProps) {
  return (
    <div ref={controlsRef} className="flex flex-wrap items-center gap-2">
      <ControlsFor status={status} open={open} />
    </div>
  );
}

/**
 * The order of the checks matters: the setting's own state can be read only once pending and error
 * are ruled out.
 */
function ControlsFor({ status, open }: Omit<AuthenticatorControlsProps, "controlsRef">) {
  const { t } = useTranslation("settings");
  if (status.status === "pending") {
    // Here the spinner stands alone, so it is exposed as an image with a label. The one in the
    // retry button needs none, as the button has its text.
    return <Spinner aria-hidden={false} role="img" aria-label={t("security.authenticatorChecking")} />;
  }
  if (status.status === "error") {
    // The button is disabled during a retry, so a second press can't start another.
    const { retrying, retry } = status;
    return (
      <Button type="button" variant="outline" disabled={retrying} aria-busy={retrying} onClick={retry}>
        {retrying && <Spinner />}
        {t("security.authenticatorRetry")}
      </Button>
    );
  }
  if (status.state.status === "off") {
    return (
      <Button type="button" onClick={() => open("set-up")}>
        {t("security.authenticatorSetUp")}
      </Button>
    );
  }
  // The setting is on. The button for new codes comes first, so it is the one that gets the focus
  // back when a dialog closes in this state.
  return (
    <>
      <Button type="button" variant="outline" onClick={() => open("new-codes")}>
        {t("security.authenticatorNewCodes")}
      </Button>
      <Button type="button" variant="outline" onClick={() => open("turn-off")}>
        {t("security.authenticatorTurnOff")}
      </Button>
    </>
  );
}
