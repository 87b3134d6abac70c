/*
 * Draws the dialog's step for the challenge that the provider has set, chosen by its kind. The
 * kinds that need typing go to ChallengeForm, which hands the input to the flow, while this view
 * supplies heading and buttons. Consent, picture, linked and unsupported are drawn here in full.
 * It keeps no state: a new challenge or error arrives through the props and changes what is shown.
 */
import type { ReactNode } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import { ChallengeForm, type ChallengeProps } from "./challenge-form";
import { StepFoot, StepHead } from "./connect-step";
import { ConsentLink } from "./consent-link";
import { QrPicture } from "./qr-picture";

interface ChallengeViewProps extends ChallengeProps {
  /**
   * Heads the typed kinds only; the other kinds bring their own title.
   */
  title: string;
  onClose: () => void;
}

/** Which step of how many a form is. */
const steps = { credentials: [2, 2], phone: [2, 3], code: [3, 3] } as const;

/** What the provider wants of the user. */
export function ChallengeView({
  providerId,
  title,
  challenge,
  onRetry,
  onClose,
  ...form
}: ChallengeViewProps) {
  const { t } = useTranslation("integrations");
  const provider = t(`providers.${providerId}.name`);
  const head = (ownTitle: string, text: ReactNode) => (
    <StepHead providerId={providerId} title={ownTitle}>
      {text}
    </StepHead>
  );
  // Read from the rest instead of the parameter list, so that it also stays in what is spread into
  // ChallengeForm.
  const { error } = form;
  const close = (
    <Button variant="outline" onClick={onClose}>
      {t("connect.close")}
    </Button>
  );
  switch (challenge.kind) {
    case "credentials":
    case "phone":
    case "code": {
      // The guide counts as step 1, so a phone challenge shows 2 of 3, the code after it 3 of 3,
      // and credentials 2 of 2.
      const [current, total] = steps[challenge.kind];
      // The buttons callback is also told whether the input is complete, but that is ignored here:
      // the send button stays usable, and a short code is left to the form's check on submit.
      return (
        <>
          {head(title, t("connect.stepOf", { current, total }))}
          <ChallengeForm
            {...form}
            providerId={providerId}
            challenge={challenge}
            buttons={(sendLabel) => (
              <StepFoot>
                <Button variant="outline" onClick={onClose}>
                  {t("connect.cancel")}
                </Button>
                <Button type="submit" busy={form.isBusy}>
                  {sendLabel}
                </Button>
              </StepFoot>
            )}
          />
        </>
      );
    }
    // Nothing is sent from this step. The consent happens on the provider's page, and
    // useConnectFlow reads the connections again when the window regains focus.
    case "oauth":
      return (
        <>
          {head(t("connect.oauthTitle"), t("connect.oauthBody", { provider }))}
          <ConsentLink providerId={providerId} href={challenge.authorizeUrl} />
          <StepFoot waitsFor={t("card.awaitingInput")}>{close}</StepFoot>
        </>
      );
    // An error replaces the picture and takes away the waiting note, since there is nothing left
    // to scan. The extra button then starts the connect anew to get another picture.
    case "qr":
      return (
        <>
          {head(t("connect.qrTitle"), t("connect.qrBody", { provider }))}
          {error ? (
            <FormAlert message={error} />
          ) : (
            <QrPicture picture={challenge.payload} provider={provider} />
          )}
          <StepFoot waitsFor={error ? undefined : t("connect.qrWaiting")}>
            {close}
            {error && <Button onClick={onRetry}>{t("connect.qrRenew")}</Button>}
          </StepFoot>
        </>
      );
    // ConnectDialog does not close by itself on this kind, so the user gets to read it and leaves
    // with the button.
    case "linked":
      return (
        <>
          {head(t("connect.linkedTitle", { provider }), t("connect.linkedBody", { provider }))}
          <StepFoot>
            <Button onClick={onClose}>{t("connect.close")}</Button>
          </StepFoot>
        </>
      );
    case "unsupported":
      return (
        <>
          {head(t("connect.unsupportedTitle"), t("connect.unsupportedBody"))}
          <StepFoot>{close}</StepFoot>
        </>
      );
  }
}
