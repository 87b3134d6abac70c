/*
 * Shows the details of one connected account in a dialog, with buttons to disconnect and to close.
 * The caller owns the card, and the card is also what opens the dialog: while there is one it is
 * open, and without one it is closed. Closing therefore only calls onClose, and the dialog goes
 * once the caller has dropped the card.
 */
import { formatDatedMoment } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { Dialog, DialogContent, focusPanel } from "~/client/ui/dialog";
import { StepFoot, StepHead } from "../forms/connect-step";
import { useProviderTexts } from "../forms/use-provider-texts";
import type { IntegrationProviderId } from "../providers";
import type { Sources } from "./use-sources";

/**
 * One entry of the list of cards, taken from the type of the sources so that the two can't drift
 * apart.
 */
type Card = Sources["cards"][number];

interface ProviderDetailsDialogProps {
  card: Card | undefined;
  onClose: () => void;
  onDisconnect: (providerId: IntegrationProviderId) => void;
}

/** What the service knows of a connected account. */
export function ProviderDetailsDialog({ card, onClose, onDisconnect }: ProviderDetailsDialogProps) {
  // Only the change to closed is passed on, since opening is the caller's affair. The content is
  // drawn only with a card, so the details never have to do without one.
  return (
    <Dialog open={card !== undefined} onOpenChange={(stays) => !stays && onClose()}>
      {card && (
        <DialogContent showCloseButton={false} className="max-w-104" onOpenAutoFocus={focusPanel}>
          <ProviderDetails card={card} onClose={onClose} onDisconnect={onDisconnect} />
        </DialogContent>
      )}
    </Dialog>
  );
}

/**
 * The added type takes undefined out of the card that the dialog's own props allow.
 */
function ProviderDetails({ card, onClose, onDisconnect }: ProviderDetailsDialogProps & { card: Card }) {
  const { t } = useTranslation("integrations");
  const { id } = card.row;
  const { name, capabilities } = useProviderTexts(id);
  // The type lets a card be in any state. One that isn't connected gets two nulls, and so the
  // texts for a missing label and a missing date.
  const { accountLabel, connectedAt } =
    card.state.kind === "connected" ? card.state : { accountLabel: null, connectedAt: null };
  // The names here are also the ends of the keys for the headings: connectedAt is headed by
  // details.connectedAt. A new term needs an entry here, a text of that name and a place in the
  // list below, which sets the order.
  const terms = {
    accountLabel: accountLabel ? <bdi>{accountLabel}</bdi> : t("details.noAccountLabel"),
    connectedAt: connectedAt ? formatDatedMoment(connectedAt) : t("details.noDate"),
    capabilities: (
      <ul className="flex flex-col gap-1">
        {capabilities.map((capability) => (
          <li key={capability}>{capability}</li>
        ))}
      </ul>
    ),
  };
  // Disconnecting only reports the id. It doesn't call onClose, so whether the dialog stays open
  // meanwhile is up to the caller.
  return (
    <>
      <StepHead providerId={id} title={name}>
        {t("details.description")}
      </StepHead>
      <dl className="flex flex-col gap-3">
        {(["accountLabel", "connectedAt", "capabilities"] as const).map((term) => (
          <div key={term}>
            <dt className="text-muted text-subtitle">{t(`details.${term}`)}</dt>
            <dd className="wrap-anywhere text-pretty">{terms[term]}</dd>
          </div>
        ))}
      </dl>
      <p className="text-pretty text-faint text-subtitle">{t("details.unverifiedNote")}</p>
      <StepFoot>
        <Button variant="destructive-tinted" onClick={() => onDisconnect(id)}>
          {t("details.disconnect")}
        </Button>
        <Button variant="outline" onClick={onClose}>
          {t("details.close")}
        </Button>
      </StepFoot>
    </>
  );
}
