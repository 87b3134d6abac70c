import type { ChatSession } from "./chat-records";
import { ChatStore } from "./chat-store";

const isParked = ([, { turn }]: [string, ChatSession]) => turn?.park !== undefined;

/** The chat whose run waits for decisions: that of the given run, else the first one that waits. */
export function useParkedChat(runId: string | null | undefined): string | undefined {
  return ChatStore(({ sessions }) => {
    const parked = Object.entries(sessions).filter(isParked);
    const [key] = parked.find(([, { turn }]) => runId && turn?.runId === runId) ?? parked[0] ?? [];
    return key;
  });
}
