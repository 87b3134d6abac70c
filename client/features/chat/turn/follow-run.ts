import { refreshUnannounced } from "~/client/shared/unannounced-changes";
import { type RunAddress, refreshConversations } from "../chat-api";
import { type PendingApproval, parsePendingApprovals } from "../chat-records";
import type { Attempt } from "./attempts";
import { parkEntry } from "./run-events";
import { askRun, followRunEvents } from "./run-stream";
import { end, goOn, narrate, park, renewCalls, showText } from "./state-changes";

/** Brings the run's news into the chat until the run is over. */
export async function followRun(chat: Attempt, run: RunAddress, how: { isResumed: boolean }): Promise<void> {
  for await (const news of followRunEvents(run, chat, how)) {
    switch (news.kind) {
      case "text":
        chat.change(showText(news.text));
        break;
      case "activity":
        chat.change(narrate({ ...news.entry, at: Date.now() }));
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
}

const askAgainDelays = [2000, 4000, 8000];

/** Waits until the calls are decided, here or elsewhere. Until then they may change. */
async function awaitDecisions(chat: Attempt, run: RunAddress, pending: PendingApproval[]): Promise<void> {
  chat.change(park(pending, crypto.randomUUID()));
  chat.change(narrate({ ...parkEntry(pending), at: Date.now() }));
  for (let times = 0; ; times += 1) {
    const record = await askRun(run, chat.signal);
    if (record && record.status === "awaiting_approval") {
      chat.change(renewCalls(parsePendingApprovals(record.pending_approvals)));
    } else if (record !== undefined) {
      chat.change(goOn);
    }
    if (!chat.read().turn?.park) return;
    await chat.pause(askAgainDelays[times] ?? 10_000);
  }
}
