/*
 * Holds the small pieces that go with a message: the sender's name, the note that it was
 * forwarded, the quoted message and the time. They keep no state and draw only what they are
 * given. Names and quoted words may run in another direction than the interface, so they are set
 * apart from the text around them.
 */
import { Clock, Forward } from "lucide-react";
import { formatTime } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import type { MessengerMessage } from "~/client/shared/chats/chats-api";
import { mergeClasses } from "~/client/ui/classes";
import { ForeignText, TheirWords } from "~/client/ui/foreign-text";

/** Who wrote it. */
export function SenderName({ name }: { name: string }) {
  return (
    <p className="flex font-semibold text-foreground/85 text-subtitle">
      <ForeignText>{name}</ForeignText>
    </p>
  );
}

/**
 * The sentence is handed over as a function of the name, so each translation decides where the
 * name stands in it.
 */
export function ForwardedFrom({ name }: { name: string }) {
  const { t } = useTranslation("messenger");
  return (
    <p className="flex items-center gap-1.5 text-muted text-subtitle">
      <Forward aria-hidden className="size-3.5 shrink-0" />
      <TheirWords words={name} line={(name) => t("chat.forwardedFrom", { name })} />
    </p>
  );
}

/** The message that is answered, as far as it is known. */
export function Quotation({ message }: { message: MessengerMessage | undefined }) {
  // An empty text counts as a medium, hence `||` and not `??` below. Only a missing message is
  // called unknown.
  const { t } = useTranslation("messenger");
  return (
    <blockquote
      dir="auto"
      className="mt-0.5 mb-1 border-foreground/30 border-s-2 ps-2.5 text-muted text-subtitle"
    >
      <p className="wrap-anywhere line-clamp-2">
        {message ? message.text || t("chat.replyToMedia") : t("chat.replyToUnknown")}
      </p>
    </blockquote>
  );
}

interface MessageStampProps {
  message: MessengerMessage;
  /** The service doesn't have it yet. */
  isSending?: boolean;
}

/** When it was written, and whether it was changed since. */
export function MessageStamp({ message: { date, edited, out }, isSending }: MessageStampProps) {
  // The space after the word for "edited" is part of the string, because JSX drops the line break
  // before `time`.
  const { t } = useTranslation("messenger");
  return (
    <span
      className={mergeClasses(
        "whitespace-nowrap text-xs tabular-nums [unicode-bidi:plaintext]",
        out ? "text-muted" : "text-faint",
      )}
    >
      {edited && `${t("chat.edited")} `}
      <time dateTime={date}>{formatTime(date)}</time>
      {isSending && <Clock role="img" aria-label={t("chat:list.pending")} className="ms-1 inline size-3" />}
    </span>
  );
}
