/*
 * Renders one line for a source whose account is not connected, with the action that its state
 * allows. The kind of the state is looked up in one table, and the row and its badge both read
 * that table, so the button's spoken label and the pill at the end stay in step. A kind with no
 * entry gets its name as plain text and no button. The row itself opens nothing: a press hands the
 * provider's id to onConnect, and the caller decides what follows.
 */
import type { KeyIn } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { Spinner } from "~/client/ui/spinner";
import { ComingSoonBadge } from "~/client/ui/status-badge";
import { useProviderTexts } from "../forms/use-provider-texts";
import { ProviderMark } from "../provider-mark";
import type { IntegrationProviderId, IntegrationProviderRow } from "../providers";
import { SourceRow, sourceButtonClass, sourcePillClass } from "../source-row";
import { isStillToCome, type ProviderCardState } from "./provider-card";

type Texts = KeyIn<"integrations">;

/** What a press on the row does, and the words for it at the row's end. Without a line nothing can be done. */
const actions: Partial<Record<ProviderCardState["kind"], { label: Texts; pill?: Texts }>> = {
  disconnected: { label: "card.connectLabel", pill: "card.connect" },
  reauth: { label: "card.reconnectLabel", pill: "card.reconnect" },
  failed: { label: "card.retryLabel", pill: "card.retry" },
  soon: { label: "card.soonLabel" },
};

interface ProviderRowProps {
  row: IntegrationProviderRow;
  state: ProviderCardState;
  onConnect: (providerId: IntegrationProviderId) => void;
}

/** An account that isn't connected. */
export function ProviderRow({ row: { id }, state, onConnect }: ProviderRowProps) {
  const { t } = useTranslation("integrations");
  const { name } = useProviderTexts(id);
  // Undefined for kinds such as "connecting" or "awaitingInput", which leaves the row without a
  // button while a connection is under way. The hover and active classes below depend on a button
  // being inside, so such a row doesn't react to the pointer either.
  const action = actions[state.kind];
  return (
    <SourceRow
      mark={<ProviderMark providerId={id} />}
      name={
        action ? (
          <button
            type="button"
            id={`source-${id}`}
            aria-label={t(action.label, { provider: name })}
            onClick={() => onConnect(id)}
            className={sourceButtonClass}
          >
            {name}
          </button>
        ) : (
          name
        )
      }
      status={<ProviderRowStatus providerId={id} state={state} />}
      end={<ProviderRowBadge state={state} />}
      isDim={isStillToCome(state)}
      className="has-[button:hover]:bg-surface-hover has-[button:active]:bg-surface-active"
    />
  );
}

interface ProviderRowStatusProps {
  providerId: IntegrationProviderId;
  state: ProviderCardState;
}

function ProviderRowStatus({ providerId, state }: ProviderRowStatusProps) {
  const { t } = useTranslation("integrations");
  const { capabilities } = useProviderTexts(providerId);
  // The switch also narrows the type, which is what makes errorKey readable under "failed". A kind
  // without a case of its own, such as "disconnected", falls through to the list of capabilities,
  // cut off after two lines.
  switch (state.kind) {
    case "failed":
      return <span className="text-danger-text">{t(state.errorKey)}</span>;
    case "reauth":
      return <span className="text-feed-status-awaiting-text">{t("card.reauthHint")}</span>;
    case "connecting":
    case "awaitingInput":
      return t(`card.${state.kind}`);
    case "soon":
    case "unavailable":
      return t(`card.${state.kind}Hint`);
    default:
      return <span className="line-clamp-2">{capabilities.join(" · ")}</span>;
  }
}

function ProviderRowBadge({ state }: { state: ProviderCardState }) {
  const { t } = useTranslation("integrations");
  // Both steps can come up empty: "connecting" has no entry at all, while "soon" has an entry
  // without a pill.
  const pill = actions[state.kind]?.pill;
  if (pill) {
    // The pill is a plain span hidden from screen readers, because the button's label already
    // names the action. Presses on it still work, as the button's overlay is stretched over the
    // whole row.
    return (
      <span aria-hidden className={sourcePillClass}>
        {t(pill)}
      </span>
    );
  }
  // Asked after the pill, so a kind with a pill keeps it. What is left over counts as being under
  // way and gets the spinner.
  if (isStillToCome(state)) return <ComingSoonBadge />;
  return (
    <span role="status" className="text-muted">
      <Spinner />
      <span className="sr-only">{t("card.connecting")}</span>
    </span>
  );
}
