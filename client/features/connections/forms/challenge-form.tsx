import type { ReactNode } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import type { AuthorizeChallenge } from "../flow/challenge";
import type { ConnectFlow } from "../flow/use-connect-flow";
import type { IntegrationProviderId } from "../providers";
import { CodeForm } from "./code-form";
import { CredentialsForm } from "./credentials-form";
import { PhoneForm } from "./phone-form";
import { ProviderHelpLink } from "./provider-help-link";

/** What a provider wants of the user, and how far that is. */
export interface ChallengeProps {
  providerId: IntegrationProviderId;
  challenge: AuthorizeChallenge;
  /** What was typed is on its way. */
  isBusy: boolean;
  error: string | null;
  needsPassword: boolean;
  flow: ConnectFlow;
  onRetry: () => void;
}

interface ChallengeFormProps extends Omit<ChallengeProps, "onRetry"> {
  challenge: Extract<AuthorizeChallenge, { kind: "credentials" | "phone" | "code" }>;
  /** Only what is needed now, for a narrow place. */
  isBrief?: boolean;
  /** The buttons, of which one sends the form. They learn whether that makes sense yet. */
  buttons: (sendLabel: string, isComplete: boolean) => ReactNode;
}

/** Asks for what the provider wants typed. */
export function ChallengeForm({
  providerId,
  challenge,
  needsPassword,
  flow,
  isBrief = false,
  buttons,
  ...form
}: ChallengeFormProps) {
  const { t } = useTranslation("integrations");
  switch (challenge.kind) {
    case "credentials":
      return (
        <CredentialsForm
          {...form}
          key={challenge.fields.map(({ name }) => name).join()}
          fields={challenge.fields}
          help={!isBrief && <ProviderHelpLink providerId={providerId} />}
          onSubmit={(values) => flow.submitCredentials(providerId, challenge, values)}
        >
          {buttons(t("connect.submit"), true)}
        </CredentialsForm>
      );
    case "phone":
      return (
        <PhoneForm
          {...form}
          hideLabel={isBrief}
          onSubmit={(phone) => flow.submitPhone(providerId, challenge, phone)}
        >
          {buttons(t("connect.phoneSubmit"), true)}
        </PhoneForm>
      );
    case "code":
      return (
        <CodeForm
          {...form}
          isBrief={isBrief}
          needsPassword={needsPassword}
          sentTo={challenge.sentTo}
          onSubmit={(code, password) => flow.submitCode(providerId, challenge, code, password)}
          onResend={() => flow.resendCode(providerId, challenge)}
        >
          {(isComplete) => buttons(t("connect.submit"), isComplete)}
        </CodeForm>
      );
  }
}
