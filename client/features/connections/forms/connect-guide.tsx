/*
 * Shows what a provider's connection offers, what access it takes and how to get there, before
 * anything is asked of the service. The texts come from the translations and useProviderTexts.
 * Nothing starts until the user continues; both buttons just call back to ConnectDialog.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import type { IntegrationProviderId } from "../providers";
import { StepFoot, StepHead } from "./connect-step";
import { ProviderHelpLink } from "./provider-help-link";
import { useProviderTexts } from "./use-provider-texts";

interface ConnectGuideProps {
  providerId: IntegrationProviderId;
  title: string;
  /**
   * Begins the connect and replaces this guide with the flow's view.
   */
  onContinue: () => void;
  onCancel: () => void;
}

/** What ORVIK will be able to do with the account, and how one gets there. */
export function ConnectGuide({ providerId, title, onContinue, onCancel }: ConnectGuideProps) {
  const { t } = useTranslation("integrations");
  // The access and guide texts serve as React keys below, so no text may occur twice within its
  // list.
  const { capabilities, access, guideSteps } = useProviderTexts(providerId);
  // The heading gives step 1 without a total, because the number of steps depends on the challenge
  // that comes back: two with credentials, three with a phone number.
  return (
    <>
      <StepHead providerId={providerId} title={title}>
        {t("connect.stepFirst", { current: 1 })}
      </StepHead>
      <p className="text-pretty">{t(`guide.${providerId}.body`)}</p>
      <p className="text-pretty text-muted text-subtitle">{capabilities.join(" · ")}</p>
      <section className="rounded-xl border border-border-default px-4 py-3">
        <h3 className="mb-2 font-medium text-subtitle">{t("connect.accessTitle")}</h3>
        <ul className="flex list-disc flex-col gap-1.5 ps-4 text-muted text-subtitle leading-snug marker:text-faint">
          {access.map((text) => (
            <li key={text}>{text}</li>
          ))}
        </ul>
      </section>
      <ol className="flex list-decimal flex-col gap-1.5 ps-5 leading-snug marker:text-faint">
        {guideSteps.map((text) => (
          <li key={text}>{text}</li>
        ))}
      </ol>
      <ProviderHelpLink providerId={providerId} />
      <StepFoot>
        <Button variant="outline" onClick={onCancel}>
          {t("connect.cancel")}
        </Button>
        <Button onClick={onContinue}>{t("connect.continue")}</Button>
      </StepFoot>
    </>
  );
}
