/*
 * Draws one conversation as a row, and opens its mail on a click by putting the id into the
 * address. Count and unread state speak for the whole conversation, while sender, subject and date
 * are those of its first mail. When pointer or focus stays on the row for a moment, a timer has
 * the whole mail fetched into the query cache, with the options that belong to useMailMessage.
 */
import { Paperclip } from "lucide-react";
import { useRef } from "react";
import { queryClient } from "~/client/base/query-cache";
import { SnoozeTag } from "~/client/features/follow-ups/snooze-tag";
import { OffLimitsTag } from "~/client/features/off-limits/off-limits-tag";
import { formatListMoment, formatNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { Avatar, AvatarFallback, firstLetter } from "~/client/ui/avatar";
import { ForeignText } from "~/client/ui/foreign-text";
import { ListRow } from "~/client/ui/list-row";
import { SourceMark } from "~/client/ui/source-mark";
import { mailOptions } from "../mail-api";
import { mailSenderDisplay, sourceMarkClasses } from "../reader/mail-looks";
import { useIsOpen } from "./mail-address";
import type { MailThread } from "./mail-threads";

/** Longer than a pointer takes to cross a row. */
const restMs = 100;

export function MailRow({ thread: { mail, count, unread } }: { thread: MailThread }) {
  const { t } = useTranslation("mail");
  const show = useChangeAddress();
  const isOpen = useIsOpen(mail.id);
  const sender = mailSenderDisplay(mail);
  // One element for two places: beside the sender once the mail has returned, at the row's end
  // while it is still away. Both places ask hasReturned, so the tag can't appear twice, and
  // without a snooze neither shows it.
  const snoozeTag = mail.snooze && <SnoozeTag mark={mail.snooze} />;
  const hasReturned = mail.snooze?.returned;
  // A ref, since a new timer must not draw the row again. The 0 stands for no timer yet, and
  // clearing it does nothing.
  const aheadTimer = useRef(0);
  // Stops a wait that isn't over. A fetch that has already begun runs on.
  const leave = () => window.clearTimeout(aheadTimer.current);
  // Whoever rests on a mail is about to read it.
  const fetchAhead = () => {
    // Pointer and focus can both arrive at the same row. Without this the first timer's id would
    // be overwritten and nothing could stop it any more. If the pointer comes at 0 ms and the
    // focus at 60 ms, there is one fetch, at 160 ms.
    leave();
    aheadTimer.current = window.setTimeout(() => queryClient.prefetchQuery(mailOptions(mail.id)), restMs);
  };
  // The digits of the count are hidden from screen readers, which get a whole phrase in their
  // place. A conversation of one mail shows no count.
  return (
    <ListRow
      title={sender}
      afterTitle={
        <>
          {count > 1 && (
            <span className="text-muted text-xs tabular-nums">
              <span aria-hidden>{formatNumber(count)}</span>
              <span className="sr-only">{t("list.threadCount", { count })}</span>
            </span>
          )}
          {mail.off_limits && <OffLimitsTag />}
          {hasReturned && snoozeTag}
        </>
      }
      // Until when it is away takes more room than the sender can spare.
      trailing={!hasReturned && snoozeTag}
      text={mail.subject}
      preview={
        <>
          {mail.attachment_count > 0 && (
            <Paperclip
              role="img"
              aria-label={t("row.attachments", { count: mail.attachment_count })}
              className="size-3.5 shrink-0"
              strokeWidth={1.75}
            />
          )}
          <ForeignText>{mail.snippet}</ForeignText>
        </>
      }
      leading={
        <Avatar>
          <AvatarFallback>{firstLetter(sender)}</AvatarFallback>
        </Avatar>
      }
      meta={
        <span className="flex items-center gap-1.5">
          {formatListMoment(mail.date)}
          <SourceMark
            label={t(`sources.${mail.source}`)}
            className={`h-2.5 ${sourceMarkClasses[mail.source]}`}
          />
        </span>
      }
      unread={unread}
      current={isOpen}
      onPointerEnter={fetchAhead}
      onPointerLeave={leave}
      onFocus={fetchAhead}
      onBlur={leave}
      onClick={() => show({ id: mail.id })}
    />
  );
}
