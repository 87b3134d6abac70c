/*
 * Defines what is sent when the owner settles the meetings of a holiday proposal, and how the
 * answer is read. The proposal's id goes into the path and the changes into the body; the answer
 * holds results that name their meeting.
 */
import { z } from "zod";
import { defineMutation } from "~/client/api/endpoint";
import { apiPath } from "~/client/api/path";
import { answerList } from "~/client/api/valid-items";
import { type OfProposal, proposalsPath } from "../proposals-api";

export const holidayActions = ["move", "cancel", "decline", "keep"] as const;
export type HolidayAction = (typeof holidayActions)[number];

/**
 * A kept meeting carries neither note nor times. For the others, a body is there exactly when note
 * is true, and start and end belong to a move alone.
 */
export type HolidayChange = { meeting: string } & (
  | { action: "keep" }
  | (({ note: false } | { note: true; body: string }) &
      ({ action: "cancel" | "decline" } | { action: "move"; start: string; end: string }))
);

const holidayResultSchema = z.object({
  meeting: z.string(),
  outcome: z.enum(["moved", "cancelled", "declined", "kept", "failed"]),
  /** Why it failed. */
  error: z.string().optional().catch(undefined),
  /** "failed" when the change was made and its note wasn't sent. */
  note: z.string().optional().catch(undefined),
});
export type HolidayResult = z.infer<typeof holidayResultSchema>;

export const { useMutation: useApproveHolidayChanges } = defineMutation({
  name: "approveHolidayChanges",
  path: ({ proposalId }: OfProposal<{ changes: readonly HolidayChange[] }>) =>
    apiPath`/v1/proposals/${proposalId}/holiday`,
  body: ({ data }) => data,
  answer: z.object({ results: answerList(holidayResultSchema) }),
  refreshes: [proposalsPath],
});
