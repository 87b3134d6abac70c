import { randomUUID } from "node:crypto";
import { Refusal } from "~/service/core/refusal";
import type { World } from "~/service/world";
import { type Beat, type Call, say } from "./beats";
import type { Decisions } from "./protocol";
import { type HeldCall, isOver, pendingCalls, type Run } from "./runs";

export type Assistant = ReturnType<typeof createAssistant>;

/** Plays scripts: what the assistant thinks, does, says and asks, at a human pace. */
export function createAssistant({ runs, conversations, changes, clock, director }: World) {
  const tellState = (run: Run, status: Run["status"]) =>
    runs.tell(run, { type: "state", run_id: run.id, status, current_step: run.steps.at(-1)?.label ?? null });

  async function work(run: Run) {
    tellState(run, "running");
    while (run.status === "running") {
      const beat = run.script.shift();
      if (beat) await play(run, beat);
      else end(run, "done");
    }
  }

  async function play(run: Run, beat: Beat) {
    switch (beat.does) {
      case "think":
        return think(run, beat.text);
      case "use":
        return use(run, beat.call, beat.isAllowed);
      case "say":
        return speak(run, beat.text);
      case "ask":
        run.asked = {
          calls: beat.calls.map((call) => ({ call, record: recordOf(call) })),
          next: beat.next,
        };
        return park(run);
      case "suggest":
        run.suggestions = beat.suggestions;
        return;
      case "wait":
        return director.pause(beat.seconds * 1000);
      case "fail":
        return end(run, "failed");
    }
  }

  /** Lets time pass. Returns whether the run still goes on. */
  async function goesOnAfter(run: Run, ms: number): Promise<boolean> {
    await director.pause(ms);
    return run.status === "running";
  }

  async function think(run: Run, thought: string) {
    const seq = run.steps.length + 1;
    let text = "";
    for (const piece of thought.match(/\s*\S+(\s+\S+){0,5}/g) ?? []) {
      if (!(await goesOnAfter(run, 160))) return;
      text += piece;
      runs.tell(run, { type: "thinking", seq, text });
    }
    runs.tell(run, { type: "step", seq, label: "model_decision", status: "completed", reasoning: text });
  }

  async function use(run: Run, { tool, args, result }: Call, isAllowed: boolean) {
    const step = {
      type: "tool",
      seq: run.steps.length + 1,
      label: tool,
      tool_name: tool,
      arguments: args,
    } as const;
    runs.tell(run, { ...step, status: "running" });
    if (!(await goesOnAfter(run, isAllowed ? 1200 : 0))) return;
    runs.tell(run, { ...step, status: "completed", result: isAllowed ? result : "denied" });
  }

  async function speak(run: Run, text: string) {
    const step = { type: "step", seq: run.steps.length + 1, label: "final_answer" } as const;
    runs.tell(run, { ...step, status: "running" });
    const pieces = (run.output && "\n\n") + text;
    for (const piece of pieces.match(/\s*\S+/g) ?? []) {
      if (!(await goesOnAfter(run, 35))) return;
      runs.tell(run, { type: "token", text: piece });
    }
    runs.tell(run, { ...step, status: "completed" });
  }

  function park(run: Run) {
    const pending_approvals = pendingCalls({ ...run, status: "awaiting_approval" }).map(
      ({ record }) => record,
    );
    runs.tell(run, { type: "awaiting_approval", run_id: run.id, pending_approvals });
    changes.announce(run.ownerId);
  }

  /** The answer stands in the history before anybody hears that it has ended. */
  function end(run: Run, status: "done" | "failed" | "cancelled") {
    const { id, output, suggestions } = run;
    const conversation = conversations.all(run.ownerId).find((one) => one.id === run.conversationId);
    if (conversation && output) {
      conversation.messages.push({
        role: "assistant",
        content: output,
        runId: id,
        ...(suggestions.length > 0 && { actions: suggestions }),
      });
      conversation.updatedAt = clock.now();
    }
    runs.tell(run, { type: "done", run_id: id, status, last_output: output, suggestions });
    changes.announce(run.ownerId);
  }

  return {
    answer(run: Run, text: string) {
      run.script = director.nextScript() ?? [say(`You wrote: ${text}`)];
      void work(run);
    },
    decide(run: Run, decisions: Decisions) {
      const waiting = pendingCalls(run);
      const decided = Object.keys(decisions).map((id) =>
        waiting.find(({ record }) => record.tool_call_id === id),
      );
      for (const held of decided) if (!held) throw new Refusal(409, { code: "approval_stale" });
      for (const held of waiting) held.isAllowed = decisions[held.record.tool_call_id];
      if (pendingCalls(run).length > 0) return park(run);

      const { calls, next } = run.asked;
      const carriedOut = calls.map(({ call, record, isAllowed = false }) => ({
        call: { ...call, args: record.arguments },
        isAllowed,
      }));
      run.script.unshift(
        ...carriedOut.map((one): Beat => ({ does: "use", ...one })),
        ...next(carriedOut.filter(({ isAllowed }) => isAllowed).map(({ call }) => call)),
      );
      void work(run);
    },
    /** Takes a moment, as it does to stop something that is under way. */
    async cancel(run: Run) {
      if (isOver(run) || run.status === "cancel_requested") return;
      tellState(run, "cancel_requested");
      await director.pause(400);
      end(run, "cancelled");
    },
  };
}

function recordOf({ tool, args, effect, summary, source, findings = [] }: HeldCall["call"]) {
  return {
    tool_call_id: randomUUID(),
    tool_name: tool,
    arguments: args,
    effect_class: effect,
    summary,
    reason: findings.length > 0 ? "pre_send_check" : source ? "untrusted_context" : null,
    untrusted_source: source ?? null,
    findings: findings.map(({ message, fix }, index) => ({
      id: `finding-${index + 1}`,
      message,
      fix: fix ? { kind: fix.kind, label: fix.label } : null,
    })),
  } satisfies HeldCall["record"];
}
