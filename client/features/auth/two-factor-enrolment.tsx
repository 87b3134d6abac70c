/*
 * Draws the setup of two-factor sign-in as one view for each step. useTwoFactorEnrolment owns the
 * step, its data and the actions; this component picks the view by state.step and hands the
 * actions down as callbacks.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { Spinner } from "~/client/ui/spinner";
import { FocusedNotice } from "./two-factor-management/focused-notice";
import { RecoveryCodesView } from "./two-factor-management/recovery-codes-view";
import { TwoFactorScanStep } from "./two-factor-management/scan-step";
import { TwoFactorStartFailurePanel } from "./two-factor-management/start-failure-panel";
import {
  type TwoFactorPanelProps,
  useTwoFactorEnrolment,
} from "./two-factor-management/use-two-factor-enrolment";

/** Turns two-factor sign-in on, from the picture to scan to the recovery codes. */
export function TwoFactorEnrolment(props: TwoFactorPanelProps) {
  const { t } = useTranslation("auth");
  const { state, startAgain, finish, signInAgain, signingIn } = useTwoFactorEnrolment(props);
  // The switch narrows the state, so failure can be read only in "start-failed" and codes only in
  // "codes". A new step needs its own case here to show anything.
  switch (state.step) {
    case "starting":
      return (
        <div role="status" className="flex justify-center py-16 text-muted">
          <Spinner className="size-6" />
          <span className="sr-only">{t("twoFactorSetup.starting")}</span>
        </div>
      );
    // Closing runs finish, just as leaving the recovery codes does, so a call of finish doesn't
    // prove that two-factor sign-in was turned on.
    case "start-failed":
      return (
        <TwoFactorStartFailurePanel
          failure={state.failure}
          onClose={finish}
          onRetry={startAgain}
          onSignInAgain={signInAgain}
          signingIn={signingIn}
        />
      );
    case "scan":
      return <TwoFactorScanStep state={state} onStartAgain={startAgain} />;
    case "codes":
      return <RecoveryCodesView codes={state.codes} onDone={finish} />;
    case "already-on":
      return (
        <div className="flex flex-col gap-5">
          <FocusedNotice tone="neutral">{t("twoFactorSetup.alreadyOn")}</FocusedNotice>
          <Button size="lg" className="w-full" onClick={finish}>
            {t("twoFactorSetup.close")}
          </Button>
        </div>
      );
  }
}
