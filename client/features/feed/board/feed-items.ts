import type { Proposal, ProposalState } from "~/client/features/proposals/proposals-api";
import { normalizeSearchText } from "~/client/i18n/search-text";
import type { FeedSearch, FeedShow } from "../feed-search";
import { type Task, type TaskStatus, taskStatus } from "../task/task";

/** A card of the feed: something prepared for the user, or a task of the assistant. */
export type FeedItem =
  { type: "proposal"; key: string; proposal: Proposal } | { type: "task"; key: string; task: Task };

/** How far a matter has come, in the order of the feed. */
const FEED_STAGE_ORDER = ["needs", "acting", "failed", "done"] as const;
export type FeedStage = (typeof FEED_STAGE_ORDER)[number];

const proposalStages: Record<ProposalState, FeedStage | undefined> = {
  new: "needs",
  snoozed: "needs",
  accepted: "acting",
  done: "done",
  dismissed: undefined,
  expired: undefined,
};

const taskStages: Record<TaskStatus, FeedStage> = {
  awaiting: "needs",
  running: "acting",
  failed: "failed",
  done: "done",
  stopped: "done",
};

/** Undefined for what is turned down or has run out: it stands nowhere. */
export function feedStage(item: FeedItem): FeedStage | undefined {
  if (item.type === "task") return taskStages[taskStatus(item.task)];
  const { completed, state } = item.proposal;
  return completed ? "done" : state && proposalStages[state];
}

/** By stage; within each, what was prepared stands before the tasks. */
export function mergeFeedItems(proposals: readonly Proposal[], tasks: readonly Task[]): FeedItem[] {
  const items: FeedItem[] = [
    ...proposals.map((proposal) => ({ type: "proposal", key: `proposal-${proposal.id}`, proposal }) as const),
    ...tasks.map((task) => ({ type: "task", key: `task-${task.id}`, task }) as const),
  ];
  const stages = items.map(feedStage);
  return FEED_STAGE_ORDER.flatMap((stage) => items.filter((_, place) => stages[place] === stage));
}

const shownStages: Record<FeedShow, readonly FeedStage[]> = {
  all: ["needs", "acting", "failed"],
  awaiting: ["needs"],
  promises: ["needs", "acting", "failed"],
  done: ["done"],
};

/** Only tasks have a priority. */
export function filterFeedItems(
  items: readonly FeedItem[],
  show: FeedShow,
  { priority, q = "" }: FeedSearch,
): FeedItem[] {
  const wanted = normalizeSearchText(q);
  return items.filter((item) => {
    const stage = feedStage(item);
    if (!stage || !shownStages[show].includes(stage)) return false;
    if (priority && (item.type === "proposal" || item.task.priority !== priority)) return false;
    if (!wanted) return true;
    const title = item.type === "task" ? item.task.title : item.proposal.title;
    return normalizeSearchText(title ?? "").includes(wanted);
  });
}

/** The parts of the user's life that the board has columns for. */
export const feedCategories = ["payments", "unanswered", "promises", "tasksEvents"] as const;
export type FeedCategory = (typeof feedCategories)[number];

const kindsOf: Partial<Record<FeedCategory, readonly string[]>> = {
  payments: [
    "bill",
    "subscription",
    "renewal_found",
    "renewal_60",
    "renewal_30",
    "renewal_7",
    "renewal_expired",
  ],
  unanswered: ["needs_reply", "follow_up", "no_reply", "missed_call", "explained", "circle_draft"],
  promises: ["commitment", "deadline"],
};

export function feedCategory(item: FeedItem): FeedCategory {
  const kind = item.type === "proposal" ? item.proposal.kind : undefined;
  return feedCategories.find((category) => kindsOf[category]?.some((one) => one === kind)) ?? "tasksEvents";
}
