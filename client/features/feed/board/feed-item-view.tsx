/*
 * Picks the card for one feed item from its type and, for a proposal, from its stage.
 */
import { ProposalCard } from "~/client/features/proposals/proposal-card";
import { ProposalDoneCard } from "~/client/features/proposals/proposal-done-card";
import { BoardTaskCard } from "../task/board-task-card";
import { type FeedItem, feedStage } from "./feed-items";

interface FeedItemViewProps {
  item: FeedItem;
  compactCards: boolean;
}

export function FeedItemView({ item, compactCards }: FeedItemViewProps) {
  if (item.type === "task") return <BoardTaskCard task={item.task} compact={compactCards} />;
  // Asks for the stage rather than the state: a completed proposal counts as done even while its
  // state is still "accepted".
  if (feedStage(item) === "done") return <ProposalDoneCard proposal={item.proposal} />;
  return <ProposalCard proposal={item.proposal} />;
}
