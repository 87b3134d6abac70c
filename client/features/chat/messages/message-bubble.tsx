/*
 * Draws one message of the chat with all that belongs to it: the run's status or trace above, the
 * text, and approvals or the state of sending below. A live message carries its turn, and whether
 * there is one, and whether it is parked, picks these parts. The user's own words take one of two
 * ways, depending on the surface: as plain text, or with files, speech and mentions. Retry and
 * delete come from the caller and are passed down to the status line, which offers them under a
 * failed message.
 */
import { CircleAlert, Clock, Pause } from "lucide-react";
import { memo, type ReactNode } from "react";
import { useMediaFiles } from "~/client/api/media";
import { SaveAskButton } from "~/client/features/asks/save-ask-button";
import { openContactCard } from "~/client/features/contacts/contact-card-store";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { AssistantMarkdown } from "~/client/shared/markdown/assistant-markdown";
import { useSurface } from "~/client/shared/surface";
import { Button } from "~/client/ui/button";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { Skeleton } from "~/client/ui/skeleton";
import { ChatApprovals } from "../approvals/chat-approvals";
import { type ChatLocalMessage, type ChatMention, type ChatTurn, failureKey } from "../chat-records";
import { ChatStore } from "../chat-store";
import { RunStatusLine } from "../narration/run-status-line";
import { RunTrace } from "../narration/run-trace";
import { SentAttachments } from "./sent-attachments";
import { splitMentions } from "./split-mentions";
import { spokenFile } from "./spoken-file";
import { UserBubble } from "./user-bubble";
import { VoiceMessageBubble } from "./voice-message-bubble";

/**
 * Both get the id of the message whose button was pressed.
 */
export interface MessageActions {
  onRetry: (messageId: string) => void;
  onDelete: (messageId: string) => void;
}

/** An answer that is being written, with the turn in which that happens. */
export interface LiveMessage extends ChatLocalMessage {
  /**
   * MessageBubble looks for this key to tell an answer in progress from a message that is done.
   */
  turn: ChatTurn;
}

/**
 * The bubble is wrapped in memo, which compares these props shallowly. A changed message must
 * therefore arrive as a new object, and handlers that are created anew on each render would make
 * every bubble render again.
 */
interface MessageBubbleProps extends MessageActions {
  sessionKey: string;
  message: ChatLocalMessage | LiveMessage;
}

/** An answer stays the same element when it is done: however long it is, nothing of it is built anew. */
export const MessageBubble = memo(function MessageBubble({
  sessionKey,
  message,
  onRetry,
  onDelete,
}: MessageBubbleProps) {
  const { id, role, text, activity } = message;
  // Three cases follow from this. Without a turn the message is done: it carries its id in
  // data-message and shows a trace if it has activity. With a turn that isn't parked, the status
  // line is shown and the text streams. With a parked one, the text rests and the approvals take
  // the place of the message status.
  const turn = "turn" in message ? message.turn : undefined;
  const isUser = role === "user";
  return (
    <div
      data-message={turn ? undefined : id}
      className={mergeClasses("flex flex-col gap-1.5", isUser ? "items-end pt-4" : "items-start")}
    >
      {turn && !turn.park ? (
        <RunStatusLine turn={turn} onStop={() => ChatStore.getState().stop(sessionKey)} />
      ) : (
        activity && <RunTrace entries={activity} endedAt={message.at} />
      )}
      {isUser ? (
        <UserMessage message={message} />
      ) : (
        text !== "" && <AssistantMarkdown text={text} messageId={id} streaming={turn && !turn.park} />
      )}
      {turn?.park ? (
        <ChatApprovals sessionKey={sessionKey} runId={turn.runId} park={turn.park} />
      ) : (
        <MessageStatus message={message} onRetry={onRetry} onDelete={onDelete} />
      )}
    </div>
  );
});

/** The small application shows words alone. */
function UserMessage({ message }: { message: ChatLocalMessage }) {
  // With fullApp set, the text is drawn as it is, without files, mentions or a save button.
  // MessageWithFiles, and with it the request for the files' records, is mounted only where
  // fullApp isn't set.
  const { fullApp } = useSurface();
  if (!fullApp) return <MessageWithFiles message={message} />;
  return (
    <UserBubble queued={message.status === "queued"} dir="auto" className={writtenClass}>
      {message.text}
    </UserBubble>
  );
}

/**
 * Keeps line breaks and spaces as they were typed, and breaks a long word instead of letting it
 * run out of the bubble.
 */
const writtenClass = "wrap-anywhere whitespace-pre-wrap";

function MessageWithFiles({ message }: { message: ChatLocalMessage }) {
  // Ids are looked up only when the message has no attachments of its own. The hook must run on
  // each render, so it gets an empty list otherwise. An empty attachments array counts as known
  // too, and then the ids aren't asked for.
  const { files, isPending } = useMediaFiles(message.attachments ? [] : (message.attachmentIds ?? []));
  const attachments = message.attachments ?? files;
  // The recording found here is left out of the attachments by identity, so it appears once: as
  // the voice bubble, with the message's text as its transcript. Other files still stand above it.
  const speech = spokenFile(attachments, message.text);
  return (
    <>
      {isPending && <Skeleton className="h-16 w-80 max-w-[60%] rounded-2xl" />}
      <SentAttachments attachments={attachments.filter((file) => file !== speech)} />
      {speech ? (
        <VoiceMessageBubble
          mediaId={speech.id}
          transcript={message.text}
          queued={message.status === "queued"}
        />
      ) : (
        <WrittenMessage message={message} />
      )}
    </>
  );
}

/**
 * Without mentions the text is drawn whole and never split. The save button is left out for a
 * message that is queued or has failed.
 */
function WrittenMessage({ message: { text, mentions = [], status } }: { message: ChatLocalMessage }) {
  return (
    <UserBubble queued={status === "queued"} dir="auto" className={mergeClasses("group/said", writtenClass)}>
      {mentions.length === 0
        ? text
        : splitMentions(text, mentions).map((segment, index) =>
            segment.kind === "text" ? (
              segment.text
            ) : (
              // biome-ignore lint/suspicious/noArrayIndexKey: a sent text doesn't change.
              <Mention key={index} mention={segment.mention} />
            ),
          )}
      {status !== "queued" && status !== "failed" && <SaveAskButton text={text} />}
    </UserBubble>
  );
}

/** Opens the card of whom it names, for whoever may see that. */
function Mention({ mention: { id, name } }: { mention: ChatMention }) {
  const { t } = useTranslation("chat");
  // The name becomes a button only if the circle grants this capability and the surface isn't the
  // full application. Otherwise it is the same "@" name in bold, with nothing to press.
  const canOpen = useCircleCapability("contacts.view");
  const { fullApp } = useSurface();
  if (!canOpen || fullApp) return <strong className="font-medium text-primary">@{name}</strong>;
  return (
    <button
      type="button"
      aria-label={t("mention.open", { name: isolated(name) })}
      className={mergeClasses(
        "inline-block max-w-full truncate rounded-sm align-bottom font-medium text-primary underline-offset-4 hover:underline",
        focusRingClass,
      )}
      onClick={() => openContactCard(id)}
    >
      @{name}
    </button>
  );
}

/**
 * Has something to show for three states only: queued, stopped and failed. For the others it draws
 * nothing.
 */
function MessageStatus({ message, onRetry, onDelete }: MessageActions & { message: ChatLocalMessage }) {
  const { t } = useTranslation("chat");
  const { id, status } = message;
  const line = (icon: ReactNode, text: string) => (
    <p className="flex items-center gap-1.5 px-1 text-faint text-xs [&_svg]:size-3.5">
      {icon}
      {text}
    </p>
  );
  // Binds the message's id, so that the handlers can be shared by all bubbles.
  const action = (label: string, act: (messageId: string) => void, className?: string) => (
    <Button variant="link" size="sm" className={mergeClasses("h-7 px-1", className)} onClick={() => act(id)}>
      {label}
    </Button>
  );
  if (status === "queued") return line(<Clock aria-hidden />, t("list.pending"));
  if (status === "stopped") return line(<Pause aria-hidden />, t("list.stopped"));
  // Queued and stopped have returned above. What goes on from here is a failed message, with its
  // reason and the two actions.
  if (status !== "failed") return null;
  return (
    <p className="flex flex-wrap items-center justify-end gap-x-2 px-1 text-danger-text text-subtitle">
      <CircleAlert aria-hidden className="size-4 shrink-0" />
      {t(failureKey(message))}
      {action(t("list.retrySend"), onRetry)}
      {action(t("list.deleteFailed.action"), onDelete, "text-muted")}
    </p>
  );
}
