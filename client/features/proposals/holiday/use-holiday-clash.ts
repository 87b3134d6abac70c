/*
 * Turns a holiday plan and its proposal card into what a screen needs to answer the plan's
 * meetings: a status for each row, the failures, a retry and a send function. Changes go out
 * through one mutation. What was sent and what came back are kept by meeting id across sends, and
 * rows, failures and retry are derived from those two records at render.
 */
import { useState } from "react";
import { useMe } from "~/client/api/me";
import { browserTimeZone } from "~/client/base/time-zones";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { isProposalBusy, untilListsAreRead } from "../outcome/use-proposal-actions";
import type { ProposalCardModel } from "../proposal/use-proposal-card";
import type { HolidayChoices } from "./choice";
import { type HolidayChange, type HolidayResult, useApproveHolidayChanges } from "./holiday-api";
import { type HolidayPlan, rowStatus } from "./plan";

const holidayPlanAction = "holiday_plan";

/** Sends what the owner decided about the meetings of a plan, and knows what came of each. */
export function useHolidayClash({ proposal, busy }: ProposalCardModel, { meetings }: HolidayPlan) {
  const isOwner = useCircleCapability("owner");
  const { data: me } = useMe({ query: { enabled: isOwner } });
  const approving = useApproveHolidayChanges({ mutation: untilListsAreRead });
  const [sent, setSent] = useState<Readonly<Record<string, HolidayChange>>>({});
  const [results, setResults] = useState<Readonly<Record<string, HolidayResult>>>({});
  const [refused, setRefused] = useState<HolidayChoices>({});

  function send(changes: readonly HolidayChange[], choices: HolidayChoices = {}) {
    // A busy proposal drops the call before anything is recorded, so the sent changes and the
    // refused choices stay as they were.
    if (isProposalBusy(proposal.id)) return;
    // Recorded before the answer arrives, because a retry resends exactly this change. A later
    // change for the same meeting replaces the earlier one; other meetings keep theirs.
    setSent((before) => ({ ...before, ...byMeeting(changes) }));
    setRefused({});
    approving.mutate(
      { proposalId: proposal.id, data: { changes } },
      {
        onSuccess: (answer) => setResults((before) => ({ ...before, ...byMeeting(answer.results) })),
        onError: () => setRefused(choices),
      },
    );
  }

  // The mutation keeps its last variables after it settles, so without the pending check finished
  // rows would still count as being sent.
  const underWay = approving.isPending ? (approving.variables?.data.changes ?? []) : [];
  const pending = meetings.filter(({ state }) => state === "pending");
  const canApprove =
    isOwner && pending.length > 0 && proposal.actions.some(({ kind }) => kind === holidayPlanAction);
  // A failed result counts only while its meeting is still pending in the plan.
  const failed = pending.filter(({ id }) => results[id]?.outcome === "failed");
  const retryable = failed.flatMap(({ id }) => sent[id] ?? []);

  return {
    rows: meetings.map((meeting) => ({
      meeting,
      status: rowStatus(meeting, {
        sent: sent[meeting.id],
        result: results[meeting.id],
        isSending: underWay.some((change) => change.meeting === meeting.id),
      }),
    })),
    pending,
    canApprove,
    approving: approving.isPending,
    busy: busy || approving.isPending,
    send,
    /** What was chosen for a request that was refused, with the notes that were written for it. */
    refused,
    failures: failed.map((meeting) => ({
      meeting,
      action: sent[meeting.id]?.action ?? meeting.action,
      code: results[meeting.id]?.error,
    })),
    unsentNotes: meetings.filter(({ id }) => {
      // Picks meetings whose change went through although the note did not; a failed change is
      // listed under failures instead.
      const result = results[id];
      return result && result.outcome !== "failed" && result.note === "failed";
    }),
    retry: canApprove && retryable.length > 0 ? { changes: retryable, send: () => send(retryable) } : null,
    /** That of the owner's calendar. */
    zone: me?.timezone || browserTimeZone(),
  };
}

function byMeeting<Item extends { meeting: string }>(items: readonly Item[]): Record<string, Item> {
  return Object.fromEntries(items.map((item) => [item.meeting, item]));
}
