import { useNavigate } from "@tanstack/react-router";
import { screenPaths } from "~/client/base/paths";
import { useCircleScreenAllowed } from "./circle/active-circle";
import { prefillComposer } from "./composer-prefill";

/** Takes a question to a new chat, where it waits to be sent. Undefined where the space that is open has no chat. */
export function useAskInChat(): ((question: string) => void) | undefined {
  const navigate = useNavigate();
  const isAllowed = useCircleScreenAllowed("chat");
  if (!isAllowed) return undefined;
  return (question) => {
    prefillComposer(question);
    void navigate({ to: screenPaths.chat, search: ({ circle }) => ({ circle, draft: Date.now() }) });
  };
}
