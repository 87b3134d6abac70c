import { useNavigate } from "@tanstack/react-router";
import { useEffect, useEffectEvent, useState } from "react";
import { ConnectivityStore } from "~/client/stores/connectivity";
import { resolveSessionKey } from "../chat-records";
import { ChatStore, openDraftSession } from "../chat-store";
import { type ComposerPrefill, takeComposerPrefill } from "../composer-prefill";
import type { SendMessage } from "../use-composer";

/** The chat of the address, or a new one. When a new chat gets its conversation, the address follows it. */
export function useChatSession(conversationId: string | undefined, draft: unknown) {
  const navigate = useNavigate();
  const [opened, setOpened] = useState(() => openNewChat(draft));
  if (conversationId === undefined && opened.draft !== draft) setOpened(openNewChat(draft));

  const current = ChatStore((state) => resolveSessionKey(state, opened.key));
  // The chat that was begun here stays the same one under its new address.
  const isBegunHere = conversationId === undefined || conversationId === current;
  const sessionKey = isBegunHere ? opened.key : conversationId;

  const follow = useEffectEvent((sessionId: string) =>
    navigate({ to: "/chat/$sessionId", params: { sessionId }, replace: true }),
  );
  const isMoved = conversationId === undefined && current !== opened.key;
  useEffect(() => {
    if (isMoved) void follow(current);
  }, [isMoved, current]);

  const { send, retry, discardMessage } = ChatStore.getState();
  const fillIn = useEffectEvent(({ text, send: isSent }: ComposerPrefill) => {
    setOpened({ ...opened, prefill: null });
    if (isSent && !ConnectivityStore.getState().offline) send(opened.key, text);
    else ChatStore.getState().setDraftText(opened.key, text);
  });
  useEffect(() => {
    if (opened.prefill) fillIn(opened.prefill);
  }, [opened.prefill]);

  const onSend: SendMessage = (text, attachments, mentions) => send(sessionKey, text, attachments, mentions);
  return {
    sessionKey,
    isNew: conversationId === undefined,
    onSend,
    onRetry: (messageId: string) => retry(sessionKey, messageId),
    onDelete: (messageId: string) => discardMessage(sessionKey, messageId),
  };
}

function openNewChat(draft: unknown) {
  const prefill = takeComposerPrefill();
  return { draft, prefill, key: openDraftSession({ isFresh: prefill !== null }) };
}
