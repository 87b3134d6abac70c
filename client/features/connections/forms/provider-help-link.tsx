/*
 * Renders a small link to a provider's help page, or nothing when the provider has no address for
 * it or the catalogue has no label.
 */
import { ExternalLink } from "lucide-react";
import { isTextKey } from "~/client/i18n/i18n";
import { useTranslation } from "~/client/i18n/use-translation";
import { OutsideLink } from "~/client/shared/outside-link";
import { Button } from "~/client/ui/button";
import { type IntegrationProviderId, providerRowById } from "../providers";

/** Leads to where the provider lists who may see the account, if it has such a page. */
export function ProviderHelpLink({ providerId }: { providerId: IntegrationProviderId }) {
  const { t } = useTranslation();
  const helpUrl = providerRowById.get(providerId)?.helpUrl;
  const labelKey = `integrations:guide.${providerId}.helpLabel`;
  // The label key is built from the id, so its existence has to be checked before `t` may use it;
  // an address alone would give a link without words.
  if (!helpUrl || !isTextKey(labelKey)) return null;
  return (
    <Button asChild variant="link" size="sm" className="h-auto self-start px-0">
      <OutsideLink href={helpUrl}>
        {t(labelKey)}
        <ExternalLink aria-hidden />
      </OutsideLink>
    </Button>
  );
}
