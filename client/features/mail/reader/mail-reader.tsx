/*
 * Shows the open mail: a head with its subject, sender, recipients and actions, and below it a
 * scrolling page with follow-ups, the rest of the conversation and the text. The mail ID comes in
 * as a prop, `useOpenMail` turns it into a mail or a reason why there is none, and closing clears
 * the ID in the address. Showing a mail also marks it as read, unless the session remembers that
 * the user has just marked this one as unread.
 */
import { Mail as MailIcon, MailOpen } from "lucide-react";
import { useEffect, useEffectEvent, useRef } from "react";
import { showFailure } from "~/client/api/notices";
import { readSessionValue, removeSessionValue, writeSessionValue } from "~/client/base/session-values";
import { CircleWaitingSection } from "~/client/features/circles/waiting-section";
import { MailOffLimitsMenu } from "~/client/features/off-limits/mail-off-limits-menu";
import { OffLimitsHiddenView } from "~/client/features/off-limits/off-limits-hidden-view";
import { OffLimitsTag } from "~/client/features/off-limits/off-limits-tag";
import { formatLongMoment } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { ExpandPaneButton } from "~/client/ui/expand-pane";
import { IconButton } from "~/client/ui/icon-button";
import { LoadError } from "~/client/ui/load-error";
import { Skeleton } from "~/client/ui/skeleton";
import { BackToListButton } from "~/client/ui/two-pane";
import { AnswerActions } from "../compose/compose-actions";
import { useMailThread, useMarkMailMessage, type WholeMail } from "../mail-api";
import { AskAboutMail } from "./ask-about-mail";
import { MailFollowUpLines, MailFollowUpMenu } from "./follow-ups";
import { MailAttachments } from "./mail-attachments";
import { MailBody } from "./mail-body";
import { mailSenderDisplay } from "./mail-looks";
import { ThreadSection } from "./thread-section";
import { useOpenMail } from "./use-open-mail";

/** In letters: what surely fits into three lines of a phone. */
const mostRecipientsInSight = 100;

interface MailReaderProps {
  mailId: string;
  expanded: boolean;
  onToggleExpanded: () => void;
}

/** One mail, with the others of its conversation. */
export function MailReader({ mailId, expanded, onToggleExpanded }: MailReaderProps) {
  const { t } = useTranslation("mail");
  const show = useChangeAddress();
  // `mail` is empty while loading, after a failure without data and when the mail is gone; the
  // flags tell these cases apart.
  const { mail, isError, isGone, isHidden, retry } = useOpenMail(mailId);
  const close = () => show({ id: undefined });
  // Comes before anything that draws the mail, since a hidden one may still have its data at hand.
  if (isHidden) return <OffLimitsHiddenView onClose={close} />;
  const back = <BackToListButton label={t("reader.back")} onClick={close} />;
  // The order of the cases matters: a mail that isn't found is an error too, so `isGone` is asked
  // first and no retry is offered for it. With neither flag set, the mail is still loading and the
  // skeleton stands in. A failed refetch that leaves a mail in place doesn't come here, so what is
  // being read stays on the screen.
  if (!mail) {
    return (
      <div className="px-4 pt-3 md:px-8" aria-busy={!isError}>
        {back}
        {isGone ? (
          <p className="py-16 text-center text-muted text-sm">{t("reader.notFound")}</p>
        ) : isError ? (
          <LoadError onRetry={retry} />
        ) : (
          <div className="flex flex-col gap-3 pt-2">
            <Skeleton className="h-6 w-2/3" />
            <Skeleton className="h-4 w-1/3" />
            <Skeleton className="mt-8 h-64" />
          </div>
        )}
      </div>
    );
  }
  // The toggle and the page below are keyed by the mail's ID. Going to another mail therefore
  // mounts them anew: the new mail is marked as read, the page scrolls from its top and the choice
  // about remote images starts over. Without the keys, the state of the last mail would carry
  // over.
  return (
    <article aria-labelledby="mail-subject" className="flex min-h-0 flex-1 flex-col">
      {/* However many files there are, the mail keeps room. */}
      <header className="flex max-h-3/5 shrink-0 flex-col gap-1 overflow-y-auto px-4 pt-2.5 pb-4 mask-b-from-[calc(100%-1rem)] md:ps-8 md:pe-4">
        <div className="flex shrink-0 items-start gap-1">
          {back}
          <h2 id="mail-subject" className="wrap-anywhere me-auto min-w-0 py-0.5 font-medium text-lg">
            <bdi>{mail.subject}</bdi>
          </h2>
          <ExpandPaneButton expanded={expanded} onToggle={onToggleExpanded} />
          <ReadToggle key={mail.id} mail={mail} />
          <MailFollowUpMenu mail={mail} />
          <MailOffLimitsMenu address={mail.sender_email} />
        </div>
        {/* Where the date begins a line, the dot before it is cut off. */}
        <p className="flex min-w-0 flex-wrap items-baseline gap-x-3 overflow-x-clip text-muted text-subtitle">
          <span className="flex min-w-0 flex-wrap gap-x-1.5">
            <bdi className="wrap-anywhere font-medium text-foreground">{mailSenderDisplay(mail)}</bdi>
            {mail.sender_name && <bdi className="wrap-anywhere">&lt;{mail.sender_email}&gt;</bdi>}
          </span>
          <span className="relative before:absolute before:-start-2 before:content-['·']">
            {formatLongMoment(mail.date)} · {t(`sources.${mail.source}`)}
          </span>
          {mail.off_limits && <OffLimitsTag />}
        </p>
        {mail.recipients && (
          <p
            // What scrolls has to be reached by keyboard.
            tabIndex={mail.recipients.length > mostRecipientsInSight ? 0 : undefined}
            className={mergeClasses(
              focusRingClass,
              "wrap-anywhere max-h-15 shrink-0 overflow-y-auto text-muted text-subtitle",
            )}
          >
            {t("reader.to", { recipients: mail.recipients })}
          </p>
        )}
        <div className="@container flex flex-wrap items-center gap-1.5 pt-2.5 @max-[22rem]:*:px-3">
          <AskAboutMail mail={mail} />
          <AnswerActions mail={mail} />
          <MailAttachments mail={mail} />
        </div>
      </header>
      <MailPage key={mail.id} mail={mail} />
    </article>
  );
}

/** What scrolls below the head. */
function MailPage({ mail }: { mail: WholeMail }) {
  // Until the conversation is loaded it counts as empty, so the mail itself can be read without
  // waiting for it.
  const { data: thread = [] } = useMailThread(mail.thread_id);
  // The thread may hold the open mail as well. It is taken out here, and the waiting section below
  // puts its ID first again.
  const others = thread.filter(({ id }) => id !== mail.id);
  return (
    <div className="flex min-h-0 flex-1 flex-col gap-6 overflow-y-auto overscroll-contain border-border-subtle border-t px-4 pt-4 pb-16 md:ps-8 md:pe-6">
      <MailFollowUpLines mail={mail} />
      <ThreadSection others={others} />
      <div className="empty:hidden">
        <CircleWaitingSection
          place={{ kind: "mail", messageIds: [mail.id, ...others.map(({ id }) => id)] }}
        />
      </div>
      <MailBody mail={mail} />
    </div>
  );
}

/** Holds the open mail that was marked as unread: a page that is loaded anew leaves it so. */
const keptUnread = "orvik.mail.unread";

/** A mail counts as read once it is shown, and again as unread when the user says so. */
function ReadToggle({ mail: { id, unread } }: { mail: WholeMail }) {
  const { t } = useTranslation("mail");
  const mayChange = useCircleCapability("mail.change");
  // A refused change is reported to the user, also when it was the automatic marking that failed.
  const { mutate } = useMarkMailMessage({ mutation: { onError: (error) => showFailure(error) } });
  // Keeps the marking to one try per mount. Strict Mode in development runs the effect, its
  // cleanup and the effect again; without this ref, the second run would find the session value
  // removed and mark a mail as read that was to stay unread.
  const isShown = useRef(false);
  // An effect event sees the latest `unread` and `mayChange` without being a dependency on them.
  // Were `unread` a dependency of the effect, pressing "mark as unread" would run it again.
  const markShown = useEffectEvent(() => {
    if (isShown.current) return;
    isShown.current = true;
    // After mail "a" was marked as unread and the page reloaded, the stored value equals its ID
    // and nothing is sent. Opening an unread mail "b" finds another value or none, and marks it as
    // read.
    if (unread && mayChange && readSessionValue(keptUnread) !== id) mutate({ id, unread: false });
  });
  // The cleanup runs when the user leaves the mail, so coming back to it later marks it as read. A
  // reload of the page runs no cleanup, which is how the value outlasts it.
  useEffect(() => {
    markShown();
    return () => removeSessionValue(keptUnread);
  }, []);
  return (
    mayChange && (
      <IconButton
        icon={unread ? MailOpen : MailIcon}
        label={t(unread ? "reader.markRead" : "reader.markUnread")}
        variant="ghost"
        size="icon-sm"
        className="text-muted"
        onClick={() => {
          // Marking as unread remembers the ID for a reload; marking as read overwrites it, so
          // that this mail is no longer held back.
          writeSessionValue(keptUnread, unread ? "" : id);
          mutate({ id, unread: !unread });
        }}
      />
    )
  );
}
