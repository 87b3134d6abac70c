/*
 * Draws the buttons under a card from a list of actions and the indexes of those on offer. The
 * order of runnable decides the order of the buttons, and onRun gets the index into actions, not
 * the place in the row: with [2, 0], actions[2] leads and calls onRun(2).
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { CardActions, CardButton } from "../card/card-frame";
import type { ProposalAction } from "../proposals-api";

interface ProposalActionRowProps {
  actions: readonly ProposalAction[];
  /** The places of those that are offered, the first one leading. */
  runnable: readonly number[];
  /**
   * Marks the action and acknowledge buttons as disabled; the edit button doesn't follow it.
   */
  busy: boolean;
  onRun: (index: number) => void;
  onEdit?: (() => void) | undefined;
  /** Closes a card that only tells something. */
  onAcknowledge?: (() => void) | undefined;
}

export function ProposalActionRow({
  actions,
  runnable,
  busy,
  onRun,
  onEdit,
  onAcknowledge,
}: ProposalActionRowProps) {
  const { t } = useTranslation("feed");
  return (
    <CardActions>
      {runnable.map((index, place) => (
        <CardButton key={index} lead={place === 0} aria-disabled={busy} onClick={() => onRun(index)}>
          {actions[index]?.label}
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
