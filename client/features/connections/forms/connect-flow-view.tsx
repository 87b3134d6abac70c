/*
 * Translates the flow's state into a screen: waiting, failed, or the current challenge. Waiting
 * and failure are drawn here, and states that carry a challenge go on to ChallengeView along with
 * the error text and busy flag derived from them. Retry and close come from ConnectDialog and pass
 * through unchanged.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { singlePress } from "~/client/ui/stray-presses";
import { isPasswordNeededKey } from "../flow/connect-failure";
import type { ConnectFlowState } from "../flow/connect-flow";
import type { ConnectFlow } from "../flow/use-connect-flow";
import type { IntegrationProviderId } from "../providers";
import { ChallengeView } from "./challenge-view";
import { StepFoot, StepHead } from "./connect-step";

interface ConnectFlowViewProps {
  providerId: IntegrationProviderId;
  title: string;
  state: ConnectFlowState;
  flow: ConnectFlow;
  onRetry: () => void;
  onClose: () => void;
}

/** How far the connect has come, and what the user can do about it. */
export function ConnectFlowView({ providerId, title, state, flow, onRetry, onClose }: ConnectFlowViewProps) {
  const { t } = useTranslation("integrations");
  switch (state.kind) {
    // This view appears as soon as start is pressed, when the flow may still be idle, so idle
    // looks the same as authorizing.
    case "idle":
    case "authorizing":
      return (
        <>
          <StepHead providerId={providerId} title={title} />
          <StepFoot waitsFor={t("card.connecting")}>
            {/* It stands where "Try again" was. */}
            <Button variant="outline" onClick={singlePress(onClose)}>
              {t("connect.cancel")}
            </Button>
          </StepFoot>
        </>
      );
    // A failure here has no challenge to return to, so the choice is to close or to start from the
    // beginning.
    case "failed":
      return (
        <>
          <StepHead providerId={providerId} title={title}>
            <span role="alert" className="text-danger-text">
              {t(state.errorKey)}
            </span>
          </StepHead>
          <StepFoot>
            <Button variant="outline" onClick={onClose}>
              {t("connect.close")}
            </Button>
            <Button onClick={onRetry}>{t("card.retry")}</Button>
          </StepFoot>
        </>
      );
    // Waiting for input, sending it and having it rejected all render the same component in the
    // same place. React therefore keeps the form mounted, and what was typed survives a refusal
    // and can be corrected.
    default: {
      // Only a rejection carries an error; for the others null passes through to the view
      // untranslated. The key, not the translated text, decides whether the password field is
      // needed.
      const errorKey = state.kind === "rejected" ? state.errorKey : null;
      return (
        <ChallengeView
          providerId={providerId}
          title={title}
          challenge={state.challenge}
          isBusy={state.kind === "completing"}
          error={errorKey && t(errorKey)}
          needsPassword={isPasswordNeededKey(errorKey)}
          flow={flow}
          onRetry={onRetry}
          onClose={onClose}
        />
      );
    }
  }
}
