/*
 * Shows the conversation that belongs to the user's Telegram chat as a tab of the Mini App. The
 * conversation is fetched first; until it comes there is a skeleton, and after a failure a notice
 * with a button that fetches again. Once its id is known, the same id leads the message list, the
 * composer and the actions of both to one session. A text that was left for the composer
 * beforehand is taken up when the conversation mounts.
 */
import { useEffect, useMemo } from "react";
import { errorMessageKey } from "~/client/api/error-texts";
import { beginWith, chatActions } from "~/client/features/chat/chat-actions";
import { useTelegramConversation } from "~/client/features/chat/chat-api";
import {
  ComposerField,
  ComposerSendControls,
  ComposerStatusLine,
} from "~/client/features/chat/composer-controls";
import { MessageList } from "~/client/features/chat/message-list";
import { MessageListSkeleton } from "~/client/features/chat/message-list-skeleton";
import { type SendMessage, useComposer } from "~/client/features/chat/use-composer";
import { useJoinRun } from "~/client/features/chat/use-join-run";
import { useTranslation } from "~/client/i18n/use-translation";
import { takeComposerPrefill } from "~/client/shared/composer-prefill";
import { MiniAppConversationContext } from "~/client/shared/surface";
import { Button } from "~/client/ui/button";
import { ComposerBox } from "~/client/ui/composer-box";
import {
  EmptyMessage,
  EmptyState,
  EmptyStateDescription,
  EmptyStateHeader,
  EmptyStateTitle,
} from "~/client/ui/empty-state";
import { MiniAppView } from "./shell/mini-app-view";

/** The chat that the user also has with the bot in Telegram itself. */
export function TelegramChatTab() {
  const { t } = useTranslation("miniApp");
  return (
    <MiniAppView title={t("tabs.chat")}>
      <TelegramChat />
    </MiniAppView>
  );
}

function TelegramChat() {
  const { t } = useTranslation("chat");
  const { data: conversation, error, isFetching, refetch } = useTelegramConversation();
  // Looked at before the error, so that a conversation that is already there stays on screen even
  // if an error is reported beside it. The key mounts everything anew for another conversation, so
  // no state of the former one is carried over.
  if (conversation) return <Conversation key={conversation.id} id={conversation.id} />;
  // Neither a conversation nor an error means that the first answer is still awaited.
  if (!error) return <MessageListSkeleton label={t("telegram.loading")} />;
  return (
    <EmptyState role="alert">
      <EmptyStateHeader>
        <EmptyStateTitle className="text-danger-text">{t("telegram.error.title")}</EmptyStateTitle>
        <EmptyStateDescription>{t(errorMessageKey(error))}</EmptyStateDescription>
      </EmptyStateHeader>
      <Button variant="outline" size="sm" busy={isFetching} onClick={() => void refetch()}>
        {t(isFetching ? "telegram.error.retrying" : "telegram.error.retry")}
      </Button>
    </EmptyState>
  );
}

function Conversation({ id }: { id: string }) {
  const { t } = useTranslation("chat");
  // Kept until the id changes, so that the list and the composer get the same functions at each
  // render.
  const actions = useMemo(() => chatActions(id), [id]);
  useJoinRun(id, true);
  useEffect(() => {
    // Done in an effect because beginWith acts on the conversation, which rendering must not do.
    // Without a prefill, or with an empty one, nothing begins.
    const prefill = takeComposerPrefill();
    if (prefill) beginWith(id, prefill);
  }, [id]);
  return (
    <MiniAppConversationContext value={id}>
      <MessageList
        sessionKey={id}
        {...actions}
        empty={<EmptyMessage title={t("telegram.empty.title")} description={t("telegram.empty.body")} />}
      />
      <Composer sessionKey={id} onSend={actions.onSend} />
    </MiniAppConversationContext>
  );
}

interface ComposerProps {
  sessionKey: string;
  onSend: SendMessage;
}

/** Takes words alone. */
function Composer({ sessionKey, onSend }: ComposerProps) {
  // One composer stands behind both the field and the buttons: what is written in the field
  // decides canSend, and the buttons call its send and stop.
  const composer = useComposer({ sessionKey, onSend, canMention: false });
  // The status line's wrapper hides itself when it is empty, so its padding takes no room while
  // there is no status to show.
  return (
    <div className="shrink-0 px-3 pb-2.5 md:px-6">
      <div className="mx-auto max-w-content">
        <div className="px-4 pb-1.5 empty:hidden">
          <ComposerStatusLine sessionKey={sessionKey} />
        </div>
        <ComposerBox className="flex items-end gap-1.5 py-1.5 ps-4 pe-1.5">
          <ComposerField composer={composer} className="max-h-32 min-h-9 min-w-0 flex-1 py-1.5" />
          <ComposerSendControls
            sessionKey={sessionKey}
            canSend={composer.canSend}
            onSend={composer.send}
            onStop={composer.stop}
          />
        </ComposerBox>
      </div>
    </div>
  );
}
