import { randomUUID } from "node:crypto";
import { EventEmitter, once } from "node:events";
import { areaOf } from "~/service/circles/sight";
import type { Deed } from "~/service/circles/store";
import { createRecords } from "~/service/core/records";
import type { AskedCall, Beat, Call } from "./beats";
import type { PendingCallRecord, RunEvent, RunRecord, RunStatus, StepRecord, Suggestion } from "./protocol";

/**
 * The assistant's work on one message:
 *
 *   queued ─► running ◄─► awaiting_approval
 *              │   │             │
 *              │   └─────────────┴─► cancel_requested ─► cancelled
 *              └─► done, failed
 *
 * All that happens to a run is an event. Its events are what its streams send, and `apply` says where each one leads.
 */
export type Run = {
  readonly id: string;
  readonly ownerId: string;
  /** None for a text that was captured outside any chat. */
  readonly conversationId?: string;
  /** Begun by a member of the owner's circle. */
  readonly isMembers: boolean;
  status: RunStatus;
  /** What a conversation without a title is called after the answer. */
  title: string | null;
  output: string;
  steps: StepRecord[];
  suggestions: Suggestion[];
  events: RunEvent[];
  /** What the assistant still has to do. */
  script: Beat[];
  /** The calls that it asked about last, and what the decisions lead to. */
  asked: { calls: HeldCall[]; next: (allowed: Call[]) => Beat[] };
};

export type HeldCall = { call: AskedCall; record: PendingCallRecord; isAllowed?: boolean };

export const createRun = (
  given: Pick<Run, "ownerId" | "isMembers"> & Partial<Pick<Run, "id" | "conversationId" | "script">>,
): Run => ({
  id: randomUUID(),
  status: "queued",
  title: null,
  output: "",
  steps: [],
  suggestions: [],
  events: [],
  script: [],
  asked: { calls: [], next: () => [] },
  ...given,
});

/** A letter that has gone out, wherever it was written. */
type SentLetter = { to: readonly string[]; subject: string };

export function createRuns(sample: (ownerId: string) => Run[]) {
  const records = createRecords({ sample });
  const news = new EventEmitter().setMaxListeners(0);
  const overtaken = new EventEmitter<{ run: [Run] }>();

  return {
    ...records,
    tell(run: Run, event: RunEvent) {
      apply(run, event);
      news.emit(run.id);
    },
    /** Resolves at the run's next event. */
    news: (run: Run) => once(news, run.id),
    /** A run that still asks whether to send the same letter takes it for sent, and goes on. */
    letterSent(ownerId: string, { to, subject }: SentLetter) {
      for (const run of records.all(ownerId).filter(({ status }) => status === "awaiting_approval")) {
        const sent = undecided(run).filter(
          ({ record: { arguments: args } }) =>
            args.email_subject === subject && to.includes(String(args.email_to)),
        );
        for (const held of sent)
          Object.assign(held, { isAllowed: true, call: { ...held.call, change: undefined } });
        if (sent.length > 0) overtaken.emit("run", run);
      }
    },
    /** Told of each run that was decided so. */
    onOvertaken: (listener: (run: Run) => void) => overtaken.on("run", listener),
    handOut: (ownerId: string) => records.all(ownerId).map(runRecord),
    forget(ownerId: string) {
      for (const run of records.all(ownerId)) run.status = "cancelled";
      records.forget(ownerId);
    },
  };
}

export function apply(run: Run, event: RunEvent) {
  run.events.push(event);
  switch (event.type) {
    case "token":
      run.output += event.text;
      break;
    case "thinking":
      run.steps[event.seq - 1] = thoughtStep(event.seq, "running", event.text);
      break;
    case "step":
    case "tool":
      run.steps[event.seq - 1] = event;
      break;
    case "awaiting_approval":
      run.status = event.type;
      break;
    case "state":
    case "done":
      run.status = event.status;
  }
}

export const thoughtStep = (seq: number, status: "running" | "completed", reasoning: string): StepRecord => ({
  type: "step",
  seq,
  label: "model_decision",
  status,
  reasoning,
});

/** What it has read, done or asked for. */
export const workOf = ({ steps, asked }: Run) => [...steps, ...asked.calls.map(({ call }) => call)];

export const isOver = ({ status }: Run) => ["done", "failed", "cancelled"].includes(status);

export const undecided = ({ asked }: Run) => asked.calls.filter(({ isAllowed }) => isAllowed === undefined);

/** What a circle's member does with a call, for the owner's log. */
export const deedOf = ({ tool, summary }: AskedCall, verb: Deed["verb"]): Deed => ({
  verb,
  area: areaOf(tool) ?? null,
  action: tool,
  summary,
});

export const runRecord = (run: Run): RunRecord => ({
  run_id: run.id,
  status: run.status,
  last_output: run.output,
  steps: run.steps,
  pending_approvals: run.status === "awaiting_approval" ? undecided(run).map(({ record }) => record) : [],
});
