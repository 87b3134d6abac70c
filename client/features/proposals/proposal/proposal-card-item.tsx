/*
 * Draws a proposal card from top to bottom: head, title, explanation, draft, findings, renewal
 * parts and buttons. The model from useProposalCard decides what is offered and does the work, and
 * the draft hook builds on that same model. An explained card shows its own body in place of the
 * reason, and an insight gets a panel that takes the draft area in. Buttons hand back an action's
 * place in the actions array, which the model runs, except that the renewal action first opens a
 * date form.
 */
import { useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { LastChangedBy } from "~/client/shared/circle/last-changed-by";
import { PreSendFindings } from "~/client/shared/pre-send/pre-send-findings";
import { keepTyped } from "~/client/shared/typed-values";
import { Badge } from "~/client/ui/badge";
import { VipMark } from "~/client/ui/status-badge";
import { IsolatedText } from "../card/isolated-text";
import { CardAbout, CardBox, CardHead, CardText, CardTitle } from "../card-frame";
import { ProposalDraftArea } from "../draft/proposal-draft-area";
import { useProposalDraft } from "../draft/use-proposal-draft";
import { readExplained } from "../insight/explained";
import { ExplainedBody } from "../insight/explained-body";
import { insightTask, isQuiet } from "../insight/insight";
import { InsightPanel } from "../insight/insight-panel";
import type { Proposal } from "../proposals-api";
import { nextYearExpiry, readRenewal } from "../renewal/renewal";
import { RenewalChecklist, RenewalDateForm } from "../renewal/renewal-parts";
import { useCardLinks } from "../use-card-links";
import { cardNames, proposalAboutLine, vipContactId } from "./evidence";
import { proposalKindKey } from "./kind-label";
import { ProposalActionRow } from "./proposal-action-row";
import { ProposalCardControls } from "./proposal-card-controls";
import { proposalRingState } from "./proposal-ring";
import { useProposalCard } from "./use-proposal-card";

/** A date that somebody picked for a renewed document. */
const useNewExpiry = keepTyped<string>();

/** The card of every kind that has none of its own. */
export function ProposalCardItem({ proposal }: { proposal: Proposal }) {
  const { t } = useTranslation("feed");
  const card = useProposalCard(proposal);
  const draft = useProposalDraft(card);
  const linkOf = useCardLinks();
  const { id, kind, title = "", reason, evidence, actions } = proposal;
  // The entries of runnable are places in actions, in the order of the buttons. Look an action up
  // as actions[index], not by its position in runnable.
  const { insight, rights, runnable } = card;

  const explained = readExplained(proposal);
  const names = cardNames(evidence);
  const about = proposalAboutLine(evidence);
  const weight = card.attention ? "soon" : "calm";

  const renewal = readRenewal(proposal);
  // The result is the action's place in actions: if runnable is [2, 0] and action 2 is the
  // renewal, this is 2. It is -1 when the card has no such action or the user may not run it, and
  // no button passes -1, so onRun then never opens the form.
  const renewalIndex = runnable.find((index) => actions[index]?.kind === "renewal_renewed") ?? -1;
  const [isPicking, setPicking] = useState(false);
  // Picking alone isn't enough, because the action can vanish from the card while the form is
  // open. The form then goes too, so it can't accept with the place -1.
  const asksForDate = isPicking && renewalIndex >= 0;
  // The suggestion stands in only while the value is undefined, so an empty string is kept as it
  // is. An expiry of 2024-02-29 suggests 2025-02-28, and a missing or unreadable one suggests an
  // empty value.
  const [newExpiry = nextYearExpiry(renewal?.expiresOn), setNewExpiry] = useNewExpiry(id);

  // At most one button should lead: while the date form is shown, isBelowForm takes the lead from
  // the action row, and while draft.form is set the row is left out altogether. Acknowledging a
  // quiet insight is a dismissal as "already_done", so it is offered only with the right to
  // decide.
  return (
    <CardBox label={title} weight={weight}>
      <CardHead
        ring={proposalRingState(proposal)}
        icon={renewal?.icon}
        kind={t(
          explained ? `proactivity.proposals.explained.source.${explained.source}` : proposalKindKey(kind),
        )}
        weight={weight}
        after={
          <>
            {vipContactId(evidence) && <VipMark />}
            {card.dueToday && <PromiseDueBadge />}
            <LastChangedBy kind="prepared" person={proposal.prepared_by} />
          </>
        }
        controls={
          rights.decide && (
            <ProposalCardControls proposal={proposal} actions={card.decisions} busy={card.busy} />
          )
        }
      />
      <CardTitle>
        <IsolatedText text={insight && about ? about : title} names={names} />
      </CardTitle>
      {explained && <ExplainedBody {...explained} />}
      {!explained && !insight && reason && (
        <CardText>
          <IsolatedText text={reason} names={names} />
        </CardText>
      )}
      {!explained && !insight && about && <CardAbout>{about}</CardAbout>}
      {proposal.by && (
        <CardAbout>
          <LastChangedBy kind="lastChanged" person={proposal.by} />
        </CardAbout>
      )}
      {insight ? (
        <InsightPanel
          insight={insight}
          names={names}
          draft={draft.isShown && <ProposalDraftArea card={card} draft={draft} />}
          task={insightTask(actions, runnable)}
          linkOf={(row) => linkOf(row.ref?.url)}
        />
      ) : (
        draft.isShown && <ProposalDraftArea card={card} draft={draft} />
      )}
      <div className="mt-3 empty:hidden">
        <PreSendFindings findings={card.findings} busy={card.actionsBusy} onFix={card.fixFinding} />
      </div>
      <RenewalChecklist entries={renewal?.checklist ?? []} />
      {asksForDate && (
        <RenewalDateForm
          value={newExpiry}
          busy={card.actionsBusy}
          onChange={setNewExpiry}
          onSave={() => card.accept(renewalIndex, { at: newExpiry })}
          onCancel={() => setPicking(false)}
        />
      )}
      {!draft.form && (
        <ProposalActionRow
          actions={actions}
          runnable={runnable}
          busy={card.actionsBusy}
          isBelowForm={asksForDate}
          unsendable={card.emptiedReply}
          onRun={(index) => (index === renewalIndex ? setPicking(true) : card.run(index))}
          onEdit={draft.startEditing}
          onAcknowledge={
            isQuiet(insight) && rights.decide ? () => card.decisions.dismiss(id, "already_done") : undefined
          }
        />
      )}
    </CardBox>
  );
}

/**
 * Shown by card.dueToday, which is worked out from the current minute too, so the badge can come
 * or go without new data.
 */
function PromiseDueBadge() {
  const { t } = useTranslation("feed");
  return (
    <Badge className="bg-feed-status-awaiting-bg text-feed-status-awaiting-text">
      {t("promises.due.due_today")}
    </Badge>
  );
}
