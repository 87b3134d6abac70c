/*
 * Draws the card of one connected account: mark, name, label, what it can do and since when it is
 * connected. It holds no state and changes nothing itself. Pressing the name or turning the switch
 * only reports the provider's id to the caller, and the card stays as it is until it is given
 * other props.
 */
import { formatDatedDay } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { ForeignText } from "~/client/ui/foreign-text";
import { Switch } from "~/client/ui/switch";
import { useProviderTexts } from "../forms/use-provider-texts";
import { ProviderMark } from "../provider-mark";
import type { IntegrationProviderId, IntegrationProviderRow } from "../providers";
import { sourceButtonClass } from "../source-row";
import type { ProviderCardState } from "./provider-card";

interface ConnectedProviderRowProps {
  row: IntegrationProviderRow;
  /**
   * Narrowed to the connected kind, the only one with a label and a date. Either may be null.
   */
  state: Extract<ProviderCardState, { kind: "connected" }>;
  onDetails: (providerId: IntegrationProviderId) => void;
  /**
   * Called when the switch is turned, which is a wish to disconnect and not yet the deed.
   */
  onDisconnect: (providerId: IntegrationProviderId) => void;
}

/** An account that ORVIK works with. The card opens what is known of it, and its switch asks before it turns off. */
export function ConnectedProviderRow({
  row: { id },
  state: { accountLabel, connectedAt },
  onDetails,
  onDisconnect,
}: ConnectedProviderRowProps) {
  const { t } = useTranslation("integrations");
  // The texts of the capabilities serve as React keys below, so no two of one provider may read
  // the same.
  const { name, capabilities } = useProviderTexts(id);
  // The switch is given a fixed checked, so it doesn't turn off by itself when pressed; it goes
  // with the card once the account is no longer connected. An account without a label loses that
  // line, and one without a date gets a text that names none. The button's id comes from the
  // provider, as in source-google, so a page can hold only one such card for each provider.
  return (
    <article className="relative flex h-full flex-col rounded-2xl bg-surface-raised p-4 shadow-raised ring-1 ring-border-default hover:ring-border-strong">
      <div className="flex items-center gap-3">
        <ProviderMark providerId={id} />
        <div className="min-w-0 flex-1">
          <h3 className="font-medium text-row-title">
            <button
              type="button"
              id={`source-${id}`}
              aria-label={t("card.detailsLabel", { provider: name })}
              onClick={() => onDetails(id)}
              className={sourceButtonClass}
            >
              {name}
            </button>
          </h3>
          {accountLabel && (
            <p className="flex text-muted text-subtitle">
              <ForeignText>{accountLabel}</ForeignText>
            </p>
          )}
        </div>
        <Switch
          checked
          aria-label={t("card.manageLabel", { provider: name })}
          className="relative"
          onCheckedChange={() => onDisconnect(id)}
        />
      </div>
      <ul className="my-4 flex flex-col gap-1.5 text-muted text-subtitle">
        {capabilities.map((capability) => (
          <li key={capability}>{capability}</li>
        ))}
      </ul>
      <p className="mt-auto flex items-center gap-2 text-faint text-xs">
        <span aria-hidden className="size-1.5 rounded-full bg-feed-status-done forced-color-adjust-none" />
        {connectedAt
          ? t("card.connectedSince", { date: formatDatedDay(connectedAt) })
          : t("card.connectedNoDate")}
      </p>
    </article>
  );
}
