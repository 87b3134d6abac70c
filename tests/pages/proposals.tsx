import { createRootRoute, createRouter, RouterProvider } from "@tanstack/react-router";
import { restoreBrowserSession } from "~/client/api/session/restore";
import { queryClient } from "~/client/base/query-cache";
import { CardRoom } from "~/client/features/proposals/card-frame";
import { ProposalCard } from "~/client/features/proposals/proposal-card";
import { ProposalDoneCard } from "~/client/features/proposals/proposal-done-card";
import {
  type Proposal,
  proposalsQueryOptions,
  useRecentProposals,
} from "~/client/features/proposals/proposals-api";
import { showPage } from "../show-page";

/** The kinds that look each in their own way, and how many cards of them it takes to see that. */
const looks = new Map<string | undefined, number>([
  // One to send as it is, one that says more, and one that is held.
  ["needs_reply", 3],
  ["meeting_follow_up", 1],
  ["explained", 1],
  ["conflict", 1],
  ["group_digest", 1],
  ["renewal_30", 1],
  ["bill", 1],
  ["meeting_prep", 1],
  ["holiday_clash", 1],
  ["leave_by", 1],
  ["back_to_back", 1],
  ["circle_draft", 1],
]);

const isShown = (proposal: Proposal, place: number, all: readonly Proposal[]) =>
  proposal.completed
    ? proposal.undoable || Boolean(proposal.prepared_by)
    : all.slice(0, place).filter(({ kind }) => kind === proposal.kind).length <
      (looks.get(proposal.kind) ?? 0);

/** Stands for a change of a card whose answer never comes. */
function keepBusy({ id }: Proposal): void {
  const change = queryClient
    .getMutationCache()
    .build(queryClient, { mutationFn: () => new Promise(() => {}) });
  void change.execute({ proposalId: id });
}

function Cards() {
  const { data = [] } = useRecentProposals();
  return (
    <CardRoom className="gap-2 p-2 md:columns-2 xl:columns-3">
      {data.filter(isShown).map((proposal, place) => (
        <div key={proposal.id} data-first-card={place === 0 || undefined} className="break-inside-avoid pb-2">
          {proposal.completed ? (
            <ProposalDoneCard proposal={proposal} />
          ) : (
            <ProposalCard proposal={proposal} />
          )}
        </div>
      ))}
    </CardRoom>
  );
}

/** Every look of a card beside the others, as the sample person has them. With "?busy" something runs on each. */
const root = createRootRoute({ component: Cards });
await restoreBrowserSession();
const cards = await queryClient.fetchQuery(proposalsQueryOptions({ state: "recent" }));
if (location.search === "?busy") cards.forEach(keepBusy);
await showPage(<RouterProvider router={createRouter({ routeTree: root, basepath: location.pathname })} />);
