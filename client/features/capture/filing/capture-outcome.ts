import { parsePendingApprovals, type RunRecord } from "~/client/features/chat/chat-records";

/** What became of a captured text. One that needs a look waits in the chat. */
export type QuickCaptureOutcome =
  | { kind: "filed"; summary?: string }
  | { kind: "needs-review"; reason: "approval" | "failed" | "signed-out" | "unsure" };

type ReviewReason = Extract<QuickCaptureOutcome, { kind: "needs-review" }>["reason"];

export const needsReview = (reason: ReviewReason): QuickCaptureOutcome => ({ kind: "needs-review", reason });

/** What a run has come to; undefined while that is open. */
export function quickCaptureOutcome({
  status,
  last_output,
  pending_approvals,
}: Pick<RunRecord, "status" | "last_output" | "pending_approvals">): QuickCaptureOutcome | undefined {
  if (status === "awaiting_approval" || parsePendingApprovals(pending_approvals).length > 0) {
    return needsReview("approval");
  }
  switch (status) {
    case "done":
    case "succeeded":
      return { kind: "filed", summary: summarizeQuickCaptureOutput(last_output) };
    case "error":
    case "failed":
    case "cancelled":
      return needsReview("failed");
  }
  return undefined;
}

const quickCaptureSummaryMaxChars = 200;

/** An answer as the one line of a notification. */
export function summarizeQuickCaptureOutput(output: string | null | undefined): string | undefined {
  const line = (output ?? "").replace(/\s+/g, " ").trim();
  const characters = [...line];
  if (characters.length <= quickCaptureSummaryMaxChars) return line || undefined;
  const room = quickCaptureSummaryMaxChars - 1;
  const start = characters.slice(0, room);
  const lastSpace = start.lastIndexOf(" ");
  return `${start
    .slice(0, lastSpace > room / 2 ? lastSpace : room)
    .join("")
    .trimEnd()}…`;
}
