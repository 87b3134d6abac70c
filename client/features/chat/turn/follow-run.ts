import { refreshUnannounced } from "~/client/shared/unannounced-changes";
import { type RunAddress, refreshConversations } from "../chat-api";
import { type PendingApproval, parsePendingApprovals } from "../chat-records";
import type { Attempt } from "./attempts";
import { parkEntry } from "./run-events";
import { askRun, followRunEvents } from "./run-stream";
import { end, goOn, narrate, park, renewCalls, showText } from "./state-changes";

/** Brings the run's news into the chat until the run is over. */
export async function followRun(chat: Attempt, run: RunAddress, how: { isResumed: boolean }): Promise<void> {
  const text = createTextLine(chat);
  try {
    for await (const news of followRunEvents(run, chat, how)) {
      if (news.kind === "text") {
        text.hear(news.text);
        continue;
      }
      text.show();
      switch (news.kind) {
        case "activity":
          chat.change(narrate({ ...news.entry, at: beginningOfStep(chat, how) }));
          break;
        case "park":
          await awaitDecisions(chat, run, news.pending);
          break;
        case "end":
          chat.change(end(news, Date.now()));
          refreshConversations();
          refreshUnannounced();
      }
    }
  } finally {
    text.show();
  }
}

/** A page that was loaded anew hears only now what the run has done since the turn began. */
function beginningOfStep(chat: Attempt, { isResumed }: { isResumed: boolean }): number {
  const { turn } = chat.read();
  return isResumed && turn?.activity.length === 0 ? turn.startedAt : Date.now();
}

const textEveryMs = 50;

/** An answer comes word by word, faster than a slow page can draw each of them. */
function createTextLine(chat: Attempt) {
  let heard: string | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  function show() {
    clearTimeout(timer);
    timer = undefined;
    if (heard !== undefined && !chat.signal.aborted) chat.change(showText(heard));
    heard = undefined;
  }
  return {
    hear(text: string) {
      heard = text;
      timer ??= setTimeout(show, textEveryMs);
    },
    show,
  };
}

const OWNER_DECISION_POLL_MS = 5000;

/** Waits until the calls are decided, here or elsewhere. Until then they may change. */
async function awaitDecisions(chat: Attempt, run: RunAddress, pending: PendingApproval[]): Promise<void> {
  chat.change(park(pending, crypto.randomUUID()));
  chat.change(narrate({ ...parkEntry(pending), at: Date.now() }));
  do {
    const record = await askRun(run, chat.signal);
    if (record && record.status === "awaiting_approval") {
      chat.change(renewCalls(parsePendingApprovals(record.pending_approvals)));
    } else if (record !== undefined) {
      chat.change(goOn);
    }
    if (chat.read().turn?.park) await chat.pause(OWNER_DECISION_POLL_MS);
  } while (chat.read().turn?.park);
}
