import { useNavigate } from "@tanstack/react-router";
import { useMemo } from "react";
import { screenPaths } from "~/client/base/paths";
import { useActiveCircle, useCircleCapability } from "~/client/shared/circle/active-circle";
import { prefillComposer } from "~/client/shared/composer-prefill";
import type { PreSendFinding } from "~/client/shared/pre-send/finding-schema";
import { useSurface } from "~/client/shared/surface";
import { keepTyped } from "~/client/shared/typed-values";
import { useMinute } from "~/client/shared/use-minute";
import { useReadable } from "~/client/ui/stray-presses";
import { orderInsightActions, readInsight } from "../insight/insight";
import { useIsProposalBusy, useProposalActions } from "../outcome/use-proposal-actions";
import { useProposalFix } from "../outcome/use-proposal-fix";
import {
  type AcceptEdits,
  BILL_KIND,
  CIRCLE_DRAFT_KIND,
  type Proposal,
  type ProposalAction,
} from "../proposals-api";
import { useCardLinks } from "../use-card-links";
import { evidencePart, isPromiseDueToday } from "./evidence";
import { proposalRights } from "./rights";

/** A reply as the user changed it. */
export interface ReplyEdits {
  subject: string;
  body: string;
}

const useReplyEdits = keepTyped<ReplyEdits>();
/** What held back a reply that was sent from the card. */
const useHeldFindings = keepTyped<readonly PreSendFinding[]>();

export const useProposalRights = (source: Proposal["source"]) => {
  const access = useActiveCircle();
  return useMemo(() => proposalRights(access, source), [access, source]);
};

/**
 * Names an action by what it does: after a refetch, another one may stand in its place. Whom an answer goes to can be
 * changed, and a draft that a member prepared is its card's only action.
 */
export const actionName = ({ id, kind }: Proposal, action: ProposalAction | undefined): string =>
  kind === CIRCLE_DRAFT_KIND
    ? id
    : JSON.stringify([id, action?.kind, action?.channel, action?.reply_to ?? action?.to]);

export type ProposalCardModel = ReturnType<typeof useProposalCard>;

/** What a card offers to whoever looks at it, and what its buttons do. */
export function useProposalCard(proposal: Proposal) {
  const { id, kind, evidence, actions, urgency, title, source } = proposal;
  const rights = useProposalRights(source);
  const isOwner = useCircleCapability("owner");
  const proposalActions = useProposalActions();
  const fix = useProposalFix(id);
  const navigate = useNavigate();
  const linkTo = useCardLinks();
  const { askChatPath } = useSurface();
  const minute = useMinute();
  // What a button does may change under the finger.
  const isReadable = useReadable(actions, { atFirst: true });

  const insight = useMemo(() => readInsight(proposal), [proposal]);
  const replyIndex = actions.findIndex((action) => action.kind === "draft_reply");
  const reply = actions[replyIndex];
  const replyName = actionName(proposal, reply);
  const [edits, setEdits] = useReplyEdits(replyName);
  const [held = [], setHeld] = useHeldFindings(replyName);
  const busy = useIsProposalBusy(id);

  const runnable = orderInsightActions(
    insight,
    actions,
    actions.flatMap((action, index) => {
      const leadsSomewhere = action.kind !== "open" || linkTo(action.url) !== undefined;
      return rights.canRun(action) && leadsSomewhere ? [index] : [];
    }),
  );

  async function accept(index: number, otherEdits?: AcceptEdits) {
    if (index !== replyIndex) return proposalActions.accept(proposal, index, otherEdits);
    const findings = { seen: held.map((finding) => finding.id), onHeld: setHeld };
    const isSent = await proposalActions.accept(proposal, index, edits, findings);
    if (!isSent) return;
    setEdits(undefined);
    setHeld(undefined);
  }

  async function fixFinding(finding: PreSendFinding, file?: File) {
    const isFixed = await fix.fix(replyIndex, finding, file);
    if (isFixed) setHeld(held.filter(({ id }) => id !== finding.id));
  }

  function ask({ prompt }: ProposalAction) {
    prefillComposer(prompt ?? title ?? "");
    const draft = askChatPath === screenPaths.chat ? { draft: Date.now() } : {};
    void navigate({ to: askChatPath, search: draft });
  }

  return {
    proposal,
    rights,
    insight,
    /** What the card's menus do. */
    decisions: proposalActions,
    attention:
      urgency === "urgent" || (kind === BILL_KIND && evidencePart(evidence, "bill").status === "overdue"),
    dueToday: isPromiseDueToday(evidence, minute),
    reply,
    edits,
    setEdits,
    emptiedReply: edits && !edits.body.trim() ? replyIndex : undefined,
    /** The places of the actions that are offered, the first one leading. */
    runnable,
    /** What the check before sending holds against the reply. */
    findings: [
      ...(reply?.findings ?? []),
      ...held.filter((finding) => !reply?.findings.some((known) => known.id === finding.id)),
    ],
    fixFinding: isOwner && !edits ? fixFinding : undefined,
    fixBusy: fix.busy,
    busy,
    /** Nothing can be pressed: something runs, or the buttons have just changed. */
    actionsBusy: busy || fix.busy || !isReadable,
    accept,
    run(index: number) {
      const action = actions[index];
      if (!action) return;
      if (action.kind === "open") return linkTo(action.url)?.();
      if (action.kind === "ask") ask(action);
      void accept(index);
    },
  };
}
