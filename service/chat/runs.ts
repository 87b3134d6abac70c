import { randomUUID } from "node:crypto";
import { EventEmitter, once } from "node:events";
import { type AccountStore, createRecords } from "~/service/core/records";
import { Refusal } from "~/service/core/refusal";
import type { AskedCall, Beat, Call } from "./beats";
import type { PendingCallRecord, RunEvent, RunRecord, RunStatus, StepRecord, Suggestion } from "./protocol";

/**
 * The assistant's work on one message.
 *
 *   queued ─► running ◄─► awaiting_approval
 *                │ │              │
 *                │ └──────────────┴─► cancel_requested ─► cancelled
 *                └─► done, failed
 *
 * Whatever happens to a run is an event: `tell` notes it, brings the run to where it leads and wakes the run's streams.
 */
export type Run = {
  readonly id: string;
  readonly ownerId: string;
  /** None for a run that files a captured text. */
  readonly conversationId: string | undefined;
  status: RunStatus;
  output: string;
  steps: StepRecord[];
  suggestions: Suggestion[];
  events: RunEvent[];
  /** What the assistant still has to do. */
  script: Beat[];
  /** The calls that were asked about last, and where the decisions lead. */
  asked: { calls: HeldCall[]; next: (allowed: Call[]) => Beat[] };
};

export type HeldCall = { call: AskedCall; record: PendingCallRecord; isAllowed?: boolean };

export type Runs = ReturnType<typeof createRuns>;

export function createRuns() {
  const records = createRecords<Run>();
  const news = new EventEmitter().setMaxListeners(0);

  return {
    get: records.get,
    begin(ownerId: string, conversationId?: string): Run {
      return records.put(ownerId, {
        id: randomUUID(),
        ownerId,
        conversationId,
        status: "queued",
        output: "",
        steps: [],
        suggestions: [],
        events: [],
        script: [],
        asked: { calls: [], next: () => [] },
      });
    },
    tell(run: Run, event: RunEvent) {
      run.events.push(event);
      apply(run, event);
      news.emit(run.id);
    },
    /** Resolves at the run's next event. */
    news: (run: Run) => once(news, run.id),
    countOpen: (ownerId: string) => records.all(ownerId).filter((run) => !isOver(run)).length,
    handOut: (ownerId: string) => records.all(ownerId).map(runRecord),
    forget(ownerId: string) {
      for (const run of records.all(ownerId)) run.status = "cancelled";
      records.forget(ownerId);
    },
  } satisfies AccountStore & Record<string, unknown>;
}

function apply(run: Run, event: RunEvent) {
  switch (event.type) {
    case "token":
      run.output += event.text;
      break;
    case "thinking":
      run.steps[event.seq - 1] = {
        type: "step",
        seq: event.seq,
        label: "model_decision",
        status: "running",
        reasoning: event.text,
      };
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

export const isOver = ({ status }: Run) => ["done", "failed", "cancelled"].includes(status);

export const pendingCalls = ({ status, asked }: Run) =>
  status === "awaiting_approval" ? asked.calls.filter(({ isAllowed }) => isAllowed === undefined) : [];

export function runRecord(run: Run): RunRecord {
  return {
    run_id: run.id,
    status: run.status,
    last_output: run.output,
    steps: run.steps,
    current_step: run.steps.at(-1)?.label ?? null,
    pending_approvals: pendingCalls(run).map(({ record }) => record),
  };
}

/** Identifies an event of a run for whoever wants what came after it. */
export const eventId = (run: Run, index: number) => `${run.id}-${index}`;

/** The place of the first event after the one that a stream got last. */
export function indexAfter(run: Run, lastEventId: string | undefined): number {
  if (lastEventId === undefined) return 0;
  const index = run.events.findIndex((_, at) => eventId(run, at) === lastEventId);
  if (index < 0) throw new Refusal(400, { detail: "No stream of this run has sent that event." });
  return index + 1;
}
