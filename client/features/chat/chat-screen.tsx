/*
 * Shows one chat, new or already a conversation, from what the chat store holds under its session
 * key. That key resolves to the conversation's id once there is one; the id serves the record, the
 * run to join and the check of the space, while the list and the composer keep the key. Whose chat
 * it is decides what stands at the foot: the composer or a member's run. The message list loads on
 * its own, and the user's words not yet sent stand in for it meanwhile.
 */
import { useLocation, useParams, useSearch } from "@tanstack/react-router";
import type { ReactNode } from "react";
import { errorMessageKey } from "~/client/api/error-texts";
import { useMe } from "~/client/api/me";
import { joinNewerRelease } from "~/client/base/newer-release";
import { SavedAsksBar } from "~/client/features/asks/saved-asks-bar";
import { ContactCardHost } from "~/client/features/contacts/contact-card-host";
import { useTranslation } from "~/client/i18n/use-translation";
import { useActiveCircleId } from "~/client/shared/circle/active-circle";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { AmbientBackground } from "~/client/ui/ambient-background";
import { BrandEyesMark } from "~/client/ui/brand";
import { Button } from "~/client/ui/button";
import { mergeClasses } from "~/client/ui/classes";
import { PageHeader } from "~/client/ui/page-header";
import { isElsewhere, resolveSessionKey, sessionOf } from "./chat-records";
import { ChatStore, draftOf } from "./chat-store";
import { ChatComposer } from "./composer/composer";
import { MessageListSkeleton } from "./message-list-skeleton";
import { UserBubble } from "./messages/user-bubble";
import { ChatHeader } from "./screen/chat-header";
import { ChatNotFound } from "./screen/chat-not-found";
import { MemberRunPanel } from "./screen/member-run";
import { useChatSession } from "./screen/use-chat-session";
import { useConversationRecord, useMemberName } from "./screen/use-conversation-record";
import { useJoinRun } from "./use-join-run";

const loadAgainMs = 3000;

/** What somebody has said must never depend on whether this comes: it is tried until it does. */
async function loadMessageList(): Promise<typeof import("./message-list").MessageList> {
  // A failed import leads to another call after the wait, with no limit on the tries, so one lost
  // connection doesn't leave the chat without its list.
  try {
    return (await import("./message-list")).MessageList;
  } catch {
    await joinNewerRelease();
    await new Promise((resolve) => setTimeout(resolve, loadAgainMs));
    return loadMessageList();
  }
}

const MessageList = lazyLayer(["chat", "voice"], loadMessageList);

interface ChatScreenProps {
  /** Stands below the field of a new chat. */
  newChatHint: ReactNode;
}

/** New chat and conversation are one screen: what one is writing stays when a new chat gets its address. */
export function ChatScreen({ newChatHint }: ChatScreenProps) {
  const { t } = useTranslation("chat");
  const conversationId = useParams({ strict: false, select: ({ sessionId }) => sessionId });
  const draft = useSearch({ strict: false, select: (search) => search.draft });
  const isUnasked = useLocation({ select: ({ state }) => state.isUnasked });
  // As the React key of the list and the composer, visit remounts both when it changes, which
  // drops their local state.
  const { sessionKey, visit, isNew, onSend, onRetry, onDelete } = useChatSession(conversationId, draft);
  // For a new chat this is the draft key itself until the store maps it to a conversation; the
  // selector then yields the new id and the hooks below follow it.
  const id = ChatStore((state) => resolveSessionKey(state, sessionKey));
  const memberName = useMemberName(id);
  // Null means the user's own chat, a name means a member's. While it is undefined neither the
  // composer nor the member's panel shows, only the error if loading failed.
  const isOwn = memberName === null;
  useJoinRun(id, isOwn);
  const { conversation, error, retry } = useConversationRecord(id);
  // Only null counts as gone; a record that is still undefined doesn't hide the composer.
  const isGone = conversation === null;
  const openCircleId = useActiveCircleId();
  // A chat whose space is unknown passes as belonging here. One written in circle "cm_1" is
  // elsewhere as soon as another circle, or none, is open.
  const isOfOtherSpace = ChatStore((state) => isElsewhere(state, id, openCircleId));
  // The first message ends this, and the list takes the place of the greeting.
  const isEmpty = ChatStore((state) => isNew && sessionOf(state, sessionKey).messages.length === 0);

  // Keeps the composer of a gone conversation while it holds unsent text. As a boolean it renders
  // the screen again only when the draft turns empty or stops being so, not at each keystroke.
  const isWriting = ChatStore((state) => draftOf(state, sessionKey).text !== "");
  MessageList.useAtHand();

  // All hooks of this screen must stay above this return, since React needs the same ones in the
  // same order at each render.
  if (isOfOtherSpace) {
    return (
      <>
        <PageHeader title={t("title")} />
        <ChatNotFound />
      </>
    );
  }
  return (
    <>
      <ChatHeader sessionKey={sessionKey} isMembers={Boolean(memberName)} />
      <div
        className={mergeClasses(
          "relative flex min-h-0 flex-1 flex-col",
          isEmpty && "justify-center pb-[12dvh]",
        )}
      >
        {isEmpty && <AmbientBackground variant="hero" />}
        {isEmpty ? (
          <Greeting />
        ) : (
          <MessageList
            key={visit}
            fallback={<SentWords sessionKey={sessionKey} />}
            sessionKey={sessionKey}
            onRetry={onRetry}
            onDelete={onDelete}
            onSend={isOwn ? onSend : undefined}
          />
        )}
        <div className="relative mx-auto w-full max-w-[51rem] shrink-0 px-3 pb-2 md:px-6">
          {memberName === undefined && error && (
            <p role="alert" className="flex items-center justify-center gap-2 pb-4 text-danger-text text-sm">
              {t(errorMessageKey(error))}
              <Button variant="link" size="sm" onClick={retry}>
                {t("errors:common.retry")}
              </Button>
            </p>
          )}
          {memberName && <MemberRunPanel conversationId={id} memberName={memberName} />}
          {isOwn && !(isGone && !isWriting) && (
            <>
              <SavedAsksBar />
              <ChatComposer
                key={visit}
                sessionKey={sessionKey}
                onSend={onSend}
                hasFocus={isNew && !isUnasked}
              />
              {isEmpty ? (
                newChatHint
              ) : (
                <p className="pt-2 text-center text-faint text-xs">{t("composer.disclaimer")}</p>
              )}
            </>
          )}
        </div>
      </div>
      <ContactCardHost />
    </>
  );
}

/** Stands in for the messages until what shows them is there: what has just been written is never out of sight. */
function SentWords({ sessionKey }: { sessionKey: string }) {
  // The filter stays outside the selector: there it would return a new array each time, which
  // never equals the last one.
  const messages = ChatStore((state) => sessionOf(state, sessionKey).messages);
  // Failed messages count too. With one sent and one queued, only the queued one shows; with all
  // sent, the skeleton does.
  const news = messages.filter(({ role, status }) => role === "user" && status !== "sent");
  if (news.length === 0) return <MessageListSkeleton />;
  return (
    <div className="mx-auto flex w-full max-w-content flex-1 flex-col items-end justify-end gap-3 px-3 pb-6 md:px-6">
      {news.map(({ id, text, status }) => (
        <UserBubble
          key={id}
          queued={status === "queued"}
          dir="auto"
          className="wrap-anywhere whitespace-pre-wrap"
        >
          {text}
        </UserBubble>
      ))}
    </div>
  );
}

function Greeting() {
  const { t } = useTranslation("chat");
  const { data: profile } = useMe();
  // " Ann Lee " gives "Ann". A blank name gives "" and a missing profile undefined, and both lead
  // to the greeting without a name.
  const [name] = profile?.display_name?.trim().split(/\s+/) ?? [];
  return (
    <div className="relative flex flex-col items-center pb-9 text-brand-mark">
      <BrandEyesMark motion="alive" className="glow-mark-sm w-mark-hero" />
      <h2 className="mt-7 text-center font-brand text-4xl text-foreground">
        {name ? t("empty.greetingNamed", { name }) : t("empty.greeting")}
      </h2>
    </div>
  );
}
