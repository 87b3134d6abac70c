/*
 * Offers two ways to the screen where a provider is connected: a small button with a label of the
 * caller's choice, and a card that explains why the account is needed. Both look the id up in
 * providerRowById, show nothing if it has no row, and take their target from connectLink, so they
 * lead to the same place.
 */
import { screenPaths } from "~/client/base/paths";
import { useTranslation } from "~/client/i18n/use-translation";
import { SurfaceLink } from "~/client/shared/surface-link";
import { Button } from "~/client/ui/button";
import { ProviderMark } from "./provider-mark";
import { allIntegrationsCategory, type IntegrationProviderRow, providerRowById } from "./providers";

/** Leads to where a provider is connected. */
const connectLink = ({ id }: IntegrationProviderRow) =>
  ({ to: screenPaths.integrations, search: { category: allIntegrationsCategory, connect: id } }) as const;

/** Nothing for a provider that this version doesn't know. */
export function ConnectProviderButton({ providerId, label }: { providerId: string; label: string }) {
  const provider = providerRowById.get(providerId);
  // Without a row this gives undefined, which React draws as nothing. With a row whose id is
  // "telegram", the link's search carries connect: "telegram" beside the category of all
  // integrations.
  return (
    provider && (
      <Button asChild variant="outline" size="sm" className="ps-1.5">
        <SurfaceLink {...connectLink(provider)}>
          <ProviderMark providerId={provider.id} className="size-6 rounded-md" iconClassName="size-3.5" />
          {label}
        </SurfaceLink>
      </Button>
    )
  );
}

/** Says that an answer needed an account which isn't connected. */
export function ConnectionRequiredCard({ providerId }: { providerId: string }) {
  const { t } = useTranslation("chat");
  // The card's own words are in the chat texts, the provider's name in those of the integrations,
  // so two translators are needed and one is renamed.
  const { t: catalogue } = useTranslation("integrations");
  const provider = providerRowById.get(providerId);
  // This has to come after both hooks, as React needs the same hooks in the same order on each
  // render, whether the provider is known or not.
  if (!provider) return null;
  // Read once and shown twice, as the card's title and within the text of the button.
  const name = catalogue(`providers.${provider.id}.name`);
  return (
    <section
      aria-label={t("connection.required")}
      className="flex w-full max-w-96 flex-col gap-3 rounded-2xl bg-surface-raised p-4 ring-1 ring-border-default"
    >
      <h3 className="font-medium text-2xs text-faint uppercase tracking-wider rtl:text-xs rtl:tracking-normal">
        {t("connection.required")}
      </h3>
      <div className="flex items-center gap-3">
        <ProviderMark providerId={provider.id} />
        <div className="min-w-0">
          <p className="font-medium text-row-title">{name}</p>
          <p className="text-muted text-subtitle">{t("connection.toContinue")}</p>
        </div>
      </div>
      <Button asChild size="sm" className="w-full">
        <SurfaceLink {...connectLink(provider)}>{t("connection.connect", { provider: name })}</SurfaceLink>
      </Button>
    </section>
  );
}
