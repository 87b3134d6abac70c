import { z } from "zod";

/**
 * What the chat's requests bring and its answers hold. Lists come page by page, `{ items, next_cursor }`:
 * conversations with the newest first, messages with the oldest first.
 */

/** A conversation of the space's owner. */
export type ConversationRecord = {
  id: string;
  /** Null until the first answer has ended. */
  title: string | null;
  updated_at: string;
  /** The member who began it; absent for whoever began it themselves. */
  by?: { name: string };
};

export const conversationChange = z.strictObject({ title: z.string().trim().min(1).max(200) });

/**
 * A message to the assistant. Its answer is a `TurnRecord`, also when the same message comes again under its
 * Idempotency-Key. 409 `conversation_busy` names the run that is still going in `run_id`: this message was not taken.
 */
export const messageBody = z.strictObject({
  text: z.string().trim().min(1),
  /** Uploaded files. */
  attachments: z.array(z.string()).max(10).default([]),
  /** Contacts. */
  mentions: z.array(z.string()).max(50).default([]),
});

export type TurnRecord = { run_id: string };

/** One message of the history. An answer gets there when its run has ended, however it ended. */
export type MessageRecord = {
  role: "user" | "assistant";
  content: string;
  attachments?: string[];
  mentions?: { id: string; name: string }[];
  actions?: Suggestion[];
};

export type Suggestion =
  | { kind: "reply"; label: string; text: string }
  | { kind: "connect"; label: string; provider: string }
  | {
      kind: "add_contact";
      label: string;
      contact: { name: string; identities?: { kind: string; value: string; label?: string }[] };
    };

export type RunStatus =
  "queued" | "running" | "awaiting_approval" | "cancel_requested" | "done" | "failed" | "cancelled";

/**
 * How a run stands. A conversation answers with its latest one, whoever began it and on whichever device; with 204 when
 * it has none.
 */
export type RunRecord = {
  run_id: string;
  status: RunStatus;
  /** The answer so far. */
  last_output: string;
  steps: StepRecord[];
  pending_approvals: PendingCallRecord[];
};

/** A step of the assistant, known by its number: the same number comes again when the step has got on. */
export type StepRecord =
  | {
      type: "step";
      seq: number;
      label: "model_decision" | "final_answer";
      status: "running" | "completed";
      reasoning?: string;
    }
  | {
      type: "tool";
      seq: number;
      label: string;
      tool_name: string;
      status: "running" | "completed" | "failed";
      arguments: Record<string, unknown>;
      result?: string;
    };

/** A tool call that waits for a decision. */
export type PendingCallRecord = {
  tool_call_id: string;
  tool_name: string;
  arguments: Record<string, unknown>;
  /** What it changes: nothing ("read"), something in ORVIK ("write_private") or something outside ("write"). */
  effect_class: "read" | "write_private" | "write";
  summary: string;
  reason: "untrusted_context" | "pre_send_check" | "circle" | null;
  /** The tool whose result the call follows. */
  untrusted_source: string | null;
  findings: FindingRecord[];
};

export type FindingRecord = {
  id: string;
  message: string;
  fix: { kind: FixKind; label?: string } | null;
};

export type FixKind =
  | "attach_file"
  | "pick_file"
  | "remove_recipient"
  | "switch_recipient"
  | "switch_chat"
  | "reply_sender_only"
  | "mask_number";

/**
 * What a run's stream sends: each event as JSON, with an identifier from which a later stream goes on; one that this run
 * never sent is refused with 400. A stream ends with `awaiting_approval` and with `done`.
 */
export type RunEvent =
  /** The next piece of the answer. */
  | { type: "token"; text: string }
  /** The whole thought so far. */
  | { type: "thinking"; seq: number; text: string }
  | StepRecord
  | { type: "state"; run_id: string; status: RunStatus }
  | { type: "awaiting_approval"; run_id: string; pending_approvals: PendingCallRecord[] }
  | {
      type: "done";
      run_id: string;
      status: "done" | "failed" | "cancelled";
      last_output: string;
      suggestions?: Suggestion[];
    };

/**
 * Whether each call may go ahead, by its identifier. Refused with 409 `approval_stale` when one of them doesn't wait any
 * more, and with 403 `circle_not_allowed` when only the circle's owner may allow it. Calls without a decision go on
 * waiting.
 */
export const decisionsBody = z
  .record(z.string(), z.boolean())
  .refine((decisions) => Object.keys(decisions).length > 0, "There is no decision.");
export type Decisions = z.infer<typeof decisionsBody>;

/** Has a finding mended; answered with the run's record. */
export const fixBody = z.strictObject({
  finding: z.string(),
  /** For `pick_file`: the uploaded file. */
  file: z.string().optional(),
});
