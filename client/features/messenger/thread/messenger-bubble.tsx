/*
 * Draws one row of a thread, which is a single message or an album, as a bubble or as a plain line
 * for a service message. The first message of the row supplies sender, media and reactions, the
 * first one with text the caption, and the last one the time. What the user may do is worked out
 * by deedsFor from the rights, while reaction chips follow canReact on their own.
 */
import { FileText } from "lucide-react";
import { memo } from "react";
import { MessageRemindButton } from "~/client/features/follow-ups/chat-follow-ups";
import { useTranslation } from "~/client/i18n/use-translation";
import type { MessengerDialog, MessengerMessage } from "~/client/shared/chats/chats-api";
import { ForeignText } from "~/client/ui/foreign-text";
import { isBareMedia, isImageMessageMedia, isPlayableVideo } from "../media/media-kind";
import { MessageMedia } from "../media/message-media";
import { AlbumGrid } from "../message/album-grid";
import { Bubble } from "../message/bubble";
import { ForwardedFrom, MessageStamp, Quotation, SenderName } from "../message/bubble-parts";
import { LinkifiedText } from "../message/linkified-text";
import { MessageActions } from "../message/message-actions";
import { ReactionChips } from "../message/reaction-chips";
import { deedsFor, type MessageRights, type ThreadDeeds } from "./message-deeds";
import type { ThreadRow } from "./thread-sections";

interface MessengerBubbleProps {
  chat: MessengerDialog;
  /** Of an album the first message has the reactions, and the last one the time. */
  row: ThreadRow;
  /** The message that it answers, if that has been read. */
  quoted: MessengerMessage | undefined;
  /** The service doesn't have it yet. */
  isSending: boolean;
  rights: MessageRights;
  /** Also where a messenger lets nobody do more with a message. */
  canReact: boolean;
  deeds: ThreadDeeds;
}

/**
 * The memo compares props by identity, so it only saves work while row, quoted and deeds stay the
 * same objects from one render to the next.
 */
export const MessengerBubble = memo(function MessengerBubble(props: MessengerBubbleProps) {
  const { t } = useTranslation("messenger");
  const { chat, row, quoted, isSending, rights, canReact, deeds } = props;
  const [first] = row;
  const { media, out, service, sender_name, forwarded_from, reply_to_id, reactions } = first;
  // An album may carry its caption on any message: with the texts "" and "Both next to the oak"
  // the second one is shown. Editing picks its message by the same rule.
  const text = row.find((message) => message.text !== "")?.text ?? "";
  if (service) {
    return (
      <p dir="auto" className="wrap-anywhere pt-1 pb-2.5 text-center text-faint text-xs">
        {text || t("chat.serviceMessage")}
      </p>
    );
  }
  const offered = deedsFor(row, rights, deeds);
  const isGroup = chat.kind === "group" || chat.kind === "channel";
  // In a chat between two the title already tells who writes, so a name is shown only for others
  // in groups and channels.
  const shownName = isGroup && !out && sender_name;
  const stamp = <MessageStamp message={row.at(-1) ?? first} isSending={isSending} />;
  // The time sits in the last line of the text only if nothing follows it. With reactions, or
  // without text, it moves to a row of its own below.
  const endsWithText = text !== "" && reactions.length === 0;
  // Withheld while the message is being sent, as the service doesn't have it yet and couldn't act
  // on it.
  const actions = () => (
    <>
      <MessageActions deeds={offered} excerpt={text} />
      {out && <MessageRemindButton chat={chat} messageId={first.id} className="text-faint" />}
    </>
  );
  // An answer keeps its quotation even if the quoted message hasn't been read, in which case
  // Quotation gets undefined.
  return (
    <Bubble
      own={out}
      look={lookOf(row, text)}
      author={out ? t("list.you") : shownName ? undefined : chat.title}
      actions={isSending ? undefined : actions}
    >
      {shownName && <SenderName name={shownName} />}
      {forwarded_from && <ForwardedFrom name={forwarded_from} />}
      {typeof reply_to_id === "number" && <Quotation message={quoted} />}
      {media && (
        <div data-slot="bubble-media">
          {isSending ? (
            <FileOnItsWay name={media.filename} />
          ) : row.length > 1 ? (
            <AlbumGrid chatId={chat.id} messages={row} />
          ) : (
            <MessageMedia chatId={chat.id} message={first} />
          )}
        </div>
      )}
      {text && (
        <LinkifiedText text={text}>
          {/* At the end of the last line, or below it where that is full. */}
          {endsWithText && <span className="float-end ms-2.5 translate-y-1">{stamp}</span>}
        </LinkifiedText>
      )}
      {!endsWithText && (
        <div className="flex items-end gap-3 pt-1">
          {reactions.length > 0 && (
            <ReactionChips
              reactions={reactions}
              onReact={canReact ? (emoji) => deeds.react(first, emoji) : undefined}
            />
          )}
          <span className="ms-auto">{stamp}</span>
        </div>
      )}
    </Bubble>
  );
});

/**
 * The order matters. An album is a picture whatever its first file is, and bare media loses that
 * look as soon as it has a caption. A captioned photo is still a picture, and a file such as a
 * document looks like text.
 */
function lookOf([{ media }, ...others]: ThreadRow, text: string) {
  if (!media) return "text";
  if (others.length > 0) return "picture";
  if (text === "" && isBareMedia(media)) return "bare";
  return isImageMessageMedia(media) || isPlayableVideo(media) ? "picture" : "text";
}

/**
 * Stands in for the media until the message is sent, for an album too, because isSending is asked
 * before the length of the row.
 */
function FileOnItsWay({ name }: { name: string }) {
  return (
    <p className="flex items-center gap-2">
      <FileText aria-hidden className="size-4 shrink-0 text-muted" strokeWidth={1.75} />
      <ForeignText>{name}</ForeignText>
    </p>
  );
}
