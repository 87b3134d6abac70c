import { useActiveCircleId } from "~/client/shared/circle/active-circle";
import { isElsewhere } from "./chat-records";
import { ChatStore } from "./chat-store";

/** The chat of this space whose run waits for decisions: that of the given run, else the first one that waits. */
export function useParkedChat(runId: string | null | undefined): string | undefined {
  const openCircleId = useActiveCircleId();
  return ChatStore((state) => {
    const parked = Object.entries(state.sessions).filter(
      ([key, { turn }]) => turn?.park && !isElsewhere(state, key, openCircleId),
    );
    const [key] = parked.find(([, { turn }]) => runId && turn?.runId === runId) ?? parked[0] ?? [];
    return key;
  });
}
