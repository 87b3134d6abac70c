import { randomUUID } from "node:crypto";
import type { AskedCall, Beat, Call } from "./beats";
import type { PendingCallRecord, RunEvent } from "./protocol";
import { apply, createRun, type Run, thoughtStep, undecided } from "./runs";

/** What happens next, after a while. */
type Move = { afterMs: number; event?: RunEvent };

/** Makes the change that a call brings. Some were asked about before. */
type CarryOut = (call: Call, wasAsked: boolean) => void;

const move = (afterMs: number, event?: RunEvent): Move => ({ afterMs, event });

/**
 * Plays a run's script at a human pace, until it ends or has to wait for decisions. Each event is to be applied to the
 * run before the next move is asked for; nothing more is carried out once that has stopped.
 */
export function* movesOf(run: Run, carryOut: CarryOut): Generator<Move> {
  yield move(0, { type: "state", run_id: run.id, status: "running" });
  while (run.status === "running") {
    const [beat, ...rest] = run.script;
    run.script = rest;
    if (beat) yield* play(run, beat, carryOut);
    else yield move(0, endOf(run, "done"));
  }
}

/** A run that has already come to its end, or to where it waits. */
export function playedRun(given: Parameters<typeof createRun>[0], carryOut: CarryOut = () => {}): Run {
  const run = createRun(given);
  for (const { event } of movesOf(run, carryOut)) if (event) apply(run, event);
  return run;
}

export const endOf = (run: Run, status: "done" | "failed" | "cancelled"): RunEvent => ({
  type: "done",
  run_id: run.id,
  status,
  last_output: run.output,
  suggestions: run.suggestions,
});

function* play(run: Run, beat: Beat, carryOut: CarryOut): Generator<Move> {
  const seq = run.steps.length + 1;
  switch (beat.does) {
    case "think": {
      const pieces = beat.text.match(/\s*\S+(\s+\S+){0,4}/g) ?? [];
      for (const [index] of pieces.entries()) {
        yield move(180, { type: "thinking", seq, text: pieces.slice(0, index + 1).join("") });
      }
      yield move(300, thoughtStep(seq, "completed", beat.text));
      return;
    }
    case "use": {
      const { call, isAllowed = true } = beat;
      const { tool, args, result } = call;
      const step = { type: "tool", seq, label: tool, tool_name: tool, arguments: args } as const;
      yield move(100, { ...step, status: "running" });
      yield move(isAllowed ? 1100 : 0);
      if (isAllowed) carryOut(call, beat.isAllowed !== undefined);
      yield move(0, { ...step, status: "completed", result: isAllowed ? result : "denied" });
      return;
    }
    case "say": {
      const step = { type: "step", seq, label: "final_answer" } as const;
      yield move(200, { ...step, status: "running" });
      const text = run.output === "" ? beat.text : `\n\n${beat.text}`;
      for (const piece of text.match(/\s*\S+/g) ?? []) yield move(35, { type: "token", text: piece });
      yield move(0, { ...step, status: "completed" });
      return;
    }
    case "ask": {
      const calls = beat.calls.map((call) => ({ call, record: recordOf(call, run.isMembers) }));
      run.asked = { calls, next: beat.next };
      yield move(400, parkOf(run));
      return;
    }
    case "suggest":
      run.suggestions = beat.suggestions;
      return;
    case "wait":
      yield move(beat.seconds * 1000);
      return;
    case "fail":
      yield move(0, endOf(run, "failed"));
  }
}

/** The calls that still wait for a decision. */
export const parkOf = (run: Run): RunEvent => ({
  type: "awaiting_approval",
  run_id: run.id,
  pending_approvals: undecided(run).map(({ record }) => record),
});

function recordOf(call: AskedCall, isMembers: boolean): PendingCallRecord {
  const { tool, args, effect, summary, source = null, findings = [] } = call;
  return {
    tool_call_id: randomUUID(),
    tool_name: tool,
    arguments: args,
    effect_class: effect,
    summary,
    reason: reasonOf(call, isMembers),
    untrusted_source: source,
    findings: findings.map(({ message, fix }, index) => ({
      id: String(index + 1),
      message,
      fix: fix ? { kind: fix.kind, label: fix.label } : null,
    })),
  };
}

/** Why the call isn't simply carried out. */
function reasonOf({ effect, findings, source }: AskedCall, isMembers: boolean): PendingCallRecord["reason"] {
  if (isMembers && effect === "write") return "circle";
  if (findings) return "pre_send_check";
  return source ? "untrusted_context" : null;
}
