import { useNavigate } from "@tanstack/react-router";
import { useEffect, useEffectEvent, useMemo, useState } from "react";
import { screenPaths } from "~/client/base/paths";
import { type ComposerPrefill, takeComposerPrefill } from "~/client/shared/composer-prefill";
import { beginWith, chatActions } from "../chat-actions";
import { resolveSessionKey } from "../chat-records";
import { ChatStore, findLeftInPlaceOf, openDraftSession } from "../chat-store";

/** The chat of the address, or a new one. When a new chat gets its conversation, the address follows it. */
export function useChatSession(conversationId: string | undefined, draft: unknown) {
  const navigate = useNavigate();
  const isNew = conversationId === undefined;
  const [opened, setOpened] = useState(() => openChat(conversationId, draft));
  if (isNew && (!opened.isNew || opened.draft !== draft)) setOpened(openChat(conversationId, draft));
  else if (isNew !== opened.isNew) setOpened({ ...opened, isNew });
  const left = ChatStore((state) =>
    isNew && !opened.prefill ? findLeftInPlaceOf(state, opened.key) : undefined,
  );
  if (left) setOpened({ ...opened, key: left });

  const current = ChatStore((state) => resolveSessionKey(state, opened.key));
  // The chat that was begun here stays the same one under its new address.
  const isSame = isNew || conversationId === current;
  const sessionKey = isSame ? opened.key : conversationId;

  const follow = useEffectEvent((sessionId: string) =>
    navigate({ to: screenPaths.chatSession, params: { sessionId }, replace: true }),
  );
  const isMoved = isNew && current !== opened.key;
  useEffect(() => {
    if (isMoved) void follow(current);
  }, [isMoved, current]);

  const fillIn = useEffectEvent((prefill: ComposerPrefill) => {
    setOpened({ ...opened, prefill: null });
    beginWith(opened.key, prefill);
  });
  useEffect(() => {
    if (opened.prefill) fillIn(opened.prefill);
  }, [opened.prefill]);

  return {
    sessionKey,
    isNew,
    /** Another one for each chat that is opened, also for a new one in the place of a new one. */
    visit: isSame ? opened.visit : sessionKey,
    ...useMemo(() => chatActions(sessionKey), [sessionKey]),
  };
}

function openChat(conversationId: string | undefined, draft: unknown) {
  const isNew = conversationId === undefined;
  const prefill = isNew ? takeComposerPrefill() : null;
  const key = conversationId ?? openDraftSession({ isFresh: prefill !== null });
  return { key, isNew, draft, prefill, visit: crypto.randomUUID() };
}
