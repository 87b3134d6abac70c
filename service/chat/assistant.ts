import type { Grants } from "~/service/circles/rights";
import { areasOf } from "~/service/circles/sight";
import { Refusal } from "~/service/core/refusal";
import type { MediaFile } from "~/service/media/routes";
import { createDayNames } from "~/service/sample/day-names";
import type { World } from "~/service/world";
import type { Beat, Call } from "./beats";
import { endOf, movesOf, parkOf } from "./play";
import type { Decisions, RunEvent } from "./protocol";
import { deedOf, isOver, type Run, undecided, workOf } from "./runs";
import { chooseScene } from "./scenes";
import { fileCapture } from "./scenes/captures";

/** How long it takes to stop something that is under way. */
const stoppingMs = 400;

export type Assistant = ReturnType<typeof createAssistant>;

/** Works on runs: answers, asks, goes on after decisions and stops. */
export function createAssistant(world: World) {
  const { accounts, circles, conversations, runs, tasks, changes, clock, director, pushSubscriptions } =
    world;
  const dayNames = createDayNames(clock);

  function tell(run: Run, event: RunEvent) {
    if (event.type === "done") keepAnswer(run);
    runs.tell(run, event);
    if (event.type === "awaiting_approval") tasks.follow(run, authorOf(run));
    // What has asked for something is a task as well, and moves with its run.
    if ("run_id" in event && run.asked.calls.length > 0) changes.announce(run.ownerId);
  }

  const authorOf = ({ ownerId, conversationId }: Run) =>
    conversations.all(ownerId).find(({ id }) => id === conversationId)?.author;

  /** The answer stands in the history before anybody hears that it has ended. */
  function keepAnswer(run: Run) {
    const { id, ownerId, conversationId, title, output, suggestions } = run;
    const conversation = conversations.all(ownerId).find((one) => one.id === conversationId);
    if (!conversation) return;
    if (output && conversation.messages.some(({ runId }) => runId === id)) {
      const actions = suggestions.length > 0 ? suggestions : undefined;
      const areas = [...areasOf(workOf(run))];
      conversation.messages.push({ role: "assistant", content: output, actions, runId: id, areas });
    }
    conversation.title ??= title;
    conversation.updatedAt = clock.now();
    conversations.put(ownerId, conversation);
  }

  /** What a member's run asks for is ready for the owner. */
  function notePrepared(run: Run) {
    const author = authorOf(run);
    for (const { call, record } of run.asked.calls) {
      if (author && record.reason === "circle") {
        circles.note(run.ownerId, author.id, deedOf(call, "prepared"));
      }
    }
  }

  /** Says in the owner's browsers that the run waits for them. */
  function notifyOwner(run: Run) {
    const owner = accounts.get(run.ownerId);
    const [waiting] = undecided(run);
    if (!owner || !waiting) return;
    pushSubscriptions.notifyOf("approval", owner, {
      title: "ORVIK needs your decision",
      body: waiting.record.summary,
      url: run.conversationId ? `/chat/${run.conversationId}` : "/feed",
      tag: run.id,
    });
  }

  /** What a member was free to do is their doing. What somebody had to allow is the owner's. */
  function carryOut(run: Run, { change, args }: Call, wasAsked: boolean) {
    const account = accounts.get(run.ownerId);
    const author = wasAsked ? undefined : accounts.get(authorOf(run)?.id ?? "");
    if (account) change?.(world, { account, user: author ?? account }, args);
  }

  async function work(run: Run) {
    try {
      for (const { afterMs, event } of movesOf(run, (...deed) => carryOut(run, ...deed))) {
        if (afterMs > 0) await director.pause(afterMs);
        if (run.status === "cancel_requested" || isOver(run)) return;
        if (event) tell(run, event);
        if (event?.type !== "awaiting_approval") continue;
        notePrepared(run);
        notifyOwner(run);
      }
    } catch (error) {
      console.error(error);
      tell(run, endOf(run, "failed"));
    }
  }

  /** Carries out what was allowed and goes on, or asks again about what nobody has decided yet. */
  function goOn(run: Run) {
    if (undecided(run).length > 0) return tell(run, parkOf(run));
    const calls = run.asked.calls.map(({ call, record, isAllowed = false }) => ({
      call: { ...call, args: record.arguments },
      isAllowed,
    }));
    run.script = [
      ...calls.map((one): Beat => ({ does: "use", ...one })),
      ...run.asked.next(calls.filter(({ isAllowed }) => isAllowed).map(({ call }) => call)),
      ...run.script,
    ];
    void work(run);
  }

  runs.onOvertaken(goOn);

  return {
    /** `grants` say how far the owner lets a member go, who asks. */
    answer(run: Run, message: { text: string; files: MediaFile[]; grants: Grants | null }) {
      const planned = director.nextScript(message.text);
      if (planned) run.script = planned;
      else if (!run.conversationId) run.script = fileCapture(message.text);
      else Object.assign(run, chooseScene({ ...message, ...dayNames, world, ownerId: run.ownerId }));
      return work(run);
    },

    decide(run: Run, decisions: Decisions) {
      const waiting = undecided(run);
      const isStale = Object.keys(decisions).some(
        (id) => !waiting.some(({ record }) => record.tool_call_id === id),
      );
      if (run.status !== "awaiting_approval" || isStale) throw new Refusal(409, { code: "approval_stale" });

      for (const held of waiting) held.isAllowed = decisions[held.record.tool_call_id];
      goOn(run);
    },

    /** Has a finding mended, with the file that the user picked for it. */
    fix(run: Run, callId: string, findingId: string, picked?: MediaFile) {
      const held = undecided(run).find(({ record }) => record.tool_call_id === callId);
      if (run.status !== "awaiting_approval" || !held) throw new Refusal(409, { code: "approval_changed" });
      const { record, call } = held;
      const isLeft = record.findings.some(({ id }) => id === findingId);
      if (!isLeft) throw new Refusal(409, { code: "finding_gone" });
      const fix = call.findings?.[Number(findingId) - 1]?.fix;
      if (!fix || (fix.kind === "pick_file" && !picked)) throw new Refusal(422, { code: "fix_unavailable" });
      held.record = {
        ...record,
        arguments: { ...record.arguments, ...fix.args, ...(picked && { attachments: [picked.filename] }) },
        findings: record.findings.filter(({ id }) => id !== findingId),
      };
      tell(run, parkOf(run));
    },

    async cancel(run: Run) {
      if (run.status === "cancel_requested" || isOver(run)) return;
      tell(run, { type: "state", run_id: run.id, status: "cancel_requested" });
      await director.pause(stoppingMs);
      tell(run, endOf(run, "cancelled"));
    },
  };
}
