/*
 * Shows the provider's consent address as a full-width link that looks like a button, with the
 * provider's mark and its translated name. It keeps no state: the caller supplies the address, and
 * `asChild` lends the button's look to the link inside.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { OutsideLink } from "~/client/shared/outside-link";
import { Button } from "~/client/ui/button";
import { ProviderMark } from "../provider-mark";
import type { IntegrationProviderId } from "../providers";

interface ConsentLinkProps {
  providerId: IntegrationProviderId;
  href: string;
}

/** Opens the provider's page once more: a browser may have kept it from opening by itself. */
export function ConsentLink({ providerId, href }: ConsentLinkProps) {
  const { t } = useTranslation("integrations");
  return (
    <Button asChild variant="inset" size="lg" className="w-full text-foreground">
      <OutsideLink href={href}>
        <ProviderMark providerId={providerId} className="size-auto bg-transparent" iconClassName="size-4.5" />
        {t("inline.continueWith", { provider: t(`providers.${providerId}.name`) })}
      </OutsideLink>
    </Button>
  );
}
