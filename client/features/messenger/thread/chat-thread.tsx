/*
 * Puts together one open chat: header, notices, history, composer and the dialog for forwarding.
 * History and outgoing messages come in from the caller and go to both ThreadHistory and
 * MessengerComposer. What a user does to a message runs through one deeds object, which either
 * changes the draft of this chat, opens the dialog or calls the service. The draft place and the
 * ref to the text field are shared, so that replying or editing from the history lands in the
 * composer.
 */
import { useMemo, useRef, useState } from "react";
import { showFailure } from "~/client/api/notices";
import { CircleWaitingSection } from "~/client/features/circles/waiting-section";
import { ChatFollowUpBanner } from "~/client/features/follow-ups/chat-follow-ups";
import { ChatOffLimitsNotice } from "~/client/features/off-limits/chat-off-limits";
import type { MessengerDialog } from "~/client/shared/chats/chats-api";
import { useCircleCapability, useCircleSendMode } from "~/client/shared/circle/active-circle";
import { answer, leaveMessage, startEdit, useDraftPlace } from "../composer/chat-drafts";
import { composerMode } from "../composer/composer-mode";
import { MessengerComposer } from "../composer/messenger-composer";
import type { Outgoing } from "../composer/outbox";
import { ChatHeader } from "../header/chat-header";
import { ForwardDialog } from "../header/forward-dialog";
import { useDeleteTelegramMessage, useReactToTelegramMessage } from "../messenger-api";
import type { useMessengerHistory } from "../records/chat-messages";
import type { ThreadDeeds } from "./message-deeds";
import { ThreadHistory } from "./thread-history";

/**
 * Whatever ChatThread doesn't name itself (onClose, expanded and onToggleExpanded) is passed
 * straight on to ChatHeader.
 */
export interface ChatThreadProps {
  chat: MessengerDialog;
  history: ReturnType<typeof useMessengerHistory>;
  /** What is on its way to it. */
  outgoing: readonly Outgoing[];
  onClose: () => void;
  /** Whether it has the whole page. */
  expanded: boolean;
  onToggleExpanded: () => void;
  /** Whether the newest messages are on screen. It begins with them. */
  onAtEndChange: (isAtEnd: boolean) => void;
}

/** The open chat: what was said in it, and where one answers. */
export function ChatThread({ chat, history, outgoing, onAtEndChange, ...header }: ChatThreadProps) {
  // The identifiers to forward; undefined keeps the dialog closed.
  const [forwarded, setForwarded] = useState<readonly number[]>();
  const place = useDraftPlace(chat.id);
  const field = useRef<HTMLTextAreaElement>(null);
  const isTelegram = chat.source === "telegram";
  const canChange = useCircleCapability("messengers.change");
  const sendMode = useCircleSendMode("messengers.write");
  const mode = useMemo(
    () => composerMode(sendMode, { isTelegram, canChange }),
    [sendMode, isTelegram, canChange],
  );
  // Either source may be ahead of the other. With 120 as the chat's last message and a history
  // that ends at 118 this is 120, and 0 if neither has one.
  const newestId = Math.max(chat.last_message?.id ?? 0, history.items.at(-1)?.id ?? 0);
  // A deleted message may still be the one that the draft refers to, so the draft lets go of it
  // once the deletion has succeeded.
  const removing = useDeleteTelegramMessage({
    mutation: { ...failureShown, onSuccess: (_, { messageId }) => leaveMessage(place, messageId) },
  });
  const { mutate: react } = useReactToTelegramMessage({ mutation: failureShown });
  // Only mutate goes into the deeds. The whole result changes when a deletion starts and ends, and
  // would make them anew each time.
  const { mutate: remove } = removing;

  // Kept the same between renders, because the memoized bubbles below compare it by identity and
  // would all be drawn again.
  const deeds = useMemo(
    (): ThreadDeeds => ({
      reply(message) {
        answer(place, message);
        field.current?.focus();
      },
      edit(message) {
        startEdit(place, message);
        field.current?.focus();
      },
      forward: setForwarded,
      react: (message, emoji) => react({ chatId: chat.id, message, emoji }),
      remove: ({ id }) => remove({ chatId: chat.id, messageId: id }),
    }),
    [chat.id, place, react, remove],
  );

  // A chat from another source than Telegram gives no rights. In Telegram the capability to change
  // gives all of them, a composer that only prepares leaves replying, and anything else leaves
  // none. Reactions depend on the capability alone.
  return (
    <div className="@container flex min-h-0 flex-1 flex-col">
      <ChatHeader chat={chat} {...header} />
      <div className="flex shrink-0 flex-col gap-1.5 px-3 pt-2 empty:hidden md:px-6">
        <ChatOffLimitsNotice chat={chat} />
        <ChatFollowUpBanner chat={chat} />
      </div>
      <ThreadHistory
        chat={chat}
        history={history}
        outgoing={outgoing}
        rights={!isTelegram ? "none" : canChange ? "all" : mode?.kind === "prepare" ? "reply" : "none"}
        canReact={canChange}
        deeds={deeds}
        onAtEndChange={onAtEndChange}
      />
      <div className="max-h-32 shrink-0 overflow-y-auto px-3 pb-2 empty:hidden md:px-6">
        <CircleWaitingSection place={{ kind: "chat", chatId: chat.id }} />
      </div>
      {mode && (
        <MessengerComposer
          chatId={chat.id}
          place={place}
          messages={history.items}
          newestId={newestId}
          outgoing={outgoing}
          mode={mode}
          busy={removing.isPending}
          fieldRef={field}
        />
      )}
      {forwarded && (
        <ForwardDialog chatId={chat.id} messageIds={forwarded} onClose={() => setForwarded(undefined)} />
      )}
    </div>
  );
}

/**
 * Shared by both mutations, so a failed reaction and a failed deletion are reported alike.
 */
const failureShown = { onError: (error: Error) => showFailure(error) };
