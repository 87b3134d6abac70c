import { isTextKey } from "~/client/i18n/i18n";
import { useTranslation } from "~/client/i18n/use-translation";
import type { IntegrationProviderId } from "../providers";

/** What the catalogue says of a provider. */
export function useProviderTexts(providerId: IntegrationProviderId) {
  const { t } = useTranslation("integrations");

  /** The texts that are numbered below a name. */
  function listOf(name: string): string[] {
    const texts: string[] = [];
    for (let key = `integrations:${name}.0`; isTextKey(key); key = `integrations:${name}.${texts.length}`) {
      texts.push(t(key));
    }
    return texts;
  }

  return {
    name: t(`providers.${providerId}.name`),
    /** What ORVIK can do there. */
    capabilities: listOf(`providers.${providerId}.capabilities`),
    /** What it gets to see. */
    access: listOf(`providers.${providerId}.access`),
    guideSteps: listOf(`guide.${providerId}.steps`),
  };
}
