import type { ReactNode } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import type { AuthorizeChallenge } from "../flow/challenge";
import type { ConnectFlow } from "../flow/use-connect-flow";
import type { IntegrationProviderId } from "../providers";
import { CodeForm } from "./code-form";
import { StepFoot, StepHead } from "./connect-step";
import { ConsentLink } from "./consent-link";
import { CredentialsForm } from "./credentials-form";
import { PhoneForm } from "./phone-form";
import { ProviderHelpLink } from "./provider-help-link";
import { QrPicture } from "./qr-picture";

interface ChallengeViewProps {
  providerId: IntegrationProviderId;
  title: string;
  challenge: AuthorizeChallenge;
  /** What was typed is on its way. */
  isBusy: boolean;
  error: string | null;
  needsPassword: boolean;
  flow: ConnectFlow;
  onRetry: () => void;
  onClose: () => void;
}

/** What the provider wants of the user. */
export function ChallengeView({
  providerId,
  title,
  challenge,
  isBusy,
  error,
  needsPassword,
  flow,
  onRetry,
  onClose,
}: ChallengeViewProps) {
  const { t } = useTranslation("integrations");
  const provider = t(`providers.${providerId}.name`);
  const head = (ownTitle: string, text: ReactNode) => (
    <StepHead providerId={providerId} title={ownTitle}>
      {text}
    </StepHead>
  );
  const formHead = (current: number, total: number) => head(title, t("connect.stepOf", { current, total }));
  const form = { isBusy, error };
  const submitFoot = (label: string) => (
    <StepFoot>
      <Button type="button" variant="outline" onClick={onClose}>
        {t("connect.cancel")}
      </Button>
      <Button type="submit" busy={isBusy}>
        {label}
      </Button>
    </StepFoot>
  );
  const close = (
    <Button variant="outline" onClick={onClose}>
      {t("connect.close")}
    </Button>
  );
  switch (challenge.kind) {
    case "credentials":
      return (
        <>
          {formHead(2, 2)}
          <CredentialsForm
            {...form}
            key={challenge.fields.map(({ name }) => name).join()}
            fields={challenge.fields}
            help={<ProviderHelpLink providerId={providerId} />}
            onSubmit={(values) => flow.submitCredentials(providerId, challenge, values)}
          >
            {submitFoot(t("connect.submit"))}
          </CredentialsForm>
        </>
      );
    case "phone":
      return (
        <>
          {formHead(2, 3)}
          <PhoneForm {...form} onSubmit={(phone) => flow.submitPhone(providerId, challenge, phone)}>
            {submitFoot(t("connect.phoneSubmit"))}
          </PhoneForm>
        </>
      );
    case "code":
      return (
        <>
          {formHead(3, 3)}
          <CodeForm
            {...form}
            needsPassword={needsPassword}
            sentTo={challenge.sentTo}
            onSubmit={(code, password) => flow.submitCode(providerId, challenge, code, password)}
            onResend={() => flow.resendCode(providerId, challenge)}
          >
            {() => submitFoot(t("connect.submit"))}
          </CodeForm>
        </>
      );
    case "oauth":
      return (
        <>
          {head(t("connect.oauthTitle"), t("connect.oauthBody", { provider }))}
          <ConsentLink providerId={providerId} href={challenge.authorizeUrl} />
          <StepFoot waitsFor={t("card.awaitingInput")}>{close}</StepFoot>
        </>
      );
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
