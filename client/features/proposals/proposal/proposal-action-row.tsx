import { CarTaxiFront, type LucideIcon, MapIcon } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { CardActions, CardButton } from "../card-frame";
import type { ProposalAction } from "../proposals-api";

interface ProposalActionRowProps {
  actions: readonly ProposalAction[];
  /** The places of those that are offered, the first one leading. */
  runnable: readonly number[];
  busy: boolean;
  /** A form on the card has the leading button. */
  isBelowForm?: boolean;
  /** The place of a reply that has no text left. */
  unsendable?: number | undefined;
  onRun: (index: number) => void;
  onEdit?: (() => void) | undefined;
  /** Closes a card that only tells something. */
  onAcknowledge?: (() => void) | undefined;
}

export function ProposalActionRow({
  actions,
  runnable,
  busy,
  isBelowForm = false,
  unsendable,
  onRun,
  onEdit,
  onAcknowledge,
}: ProposalActionRowProps) {
  const { t } = useTranslation("feed");
  return (
    <CardActions>
      {runnable.map((index, place) => (
        <CardButton
          key={index}
          lead={place === 0 && !isBelowForm}
          aria-disabled={busy || index === unsendable}
          onClick={() => onRun(index)}
        >
          <ActionLabel {...actions[index]} />
        </CardButton>
      ))}
      {onAcknowledge && (
        <CardButton lead={runnable.length === 0} aria-disabled={busy} onClick={onAcknowledge}>
          {t("proactivity.proposals.insight.gotIt")}
        </CardButton>
      )}
      {onEdit && <CardButton onClick={onEdit}>{t("proactivity.proposals.edit")}</CardButton>}
    </CardActions>
  );
}

const linkIcons = new Map<string, LucideIcon>([
  ["www.google.com", MapIcon],
  ["maps.google.com", MapIcon],
  ["app.careem.com", CarTaxiFront],
  ["m.uber.com", CarTaxiFront],
]);

/** What opens a map or calls a ride has its sign. A host that only looks like a known one has none. */
function ActionLabel({ label, url = "" }: Partial<ProposalAction>) {
  const Icon = URL.canParse(url) ? linkIcons.get(new URL(url).host) : undefined;
  return (
    <>
      {Icon && <Icon aria-hidden />}
      {label}
    </>
  );
}
