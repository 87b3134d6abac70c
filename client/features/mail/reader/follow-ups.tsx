/*
 * Gives the open mail a menu for snoozing and reply reminders, and lines that tell of those
 * already set. Both exported components check the circle's capability first and leave the rest to
 * an inner one, so without it no follow-ups are asked for. Menu and lines read the same
 * useMailFollowUps, and cancel through the same hook. Setting a time is handed to the picker's
 * store, and the mail leaves the list only through the callback given along.
 */
import { AlarmClock } from "lucide-react";
import { FollowUpBanner } from "~/client/features/follow-ups/follow-up-banner";
import { findPendingReminder, findSnooze } from "~/client/features/follow-ups/follow-up-lines";
import { FollowUpPickerStore } from "~/client/features/follow-ups/follow-up-picker-store";
import { type FollowUp, useMailFollowUps } from "~/client/features/follow-ups/follow-ups-api";
import { useFollowUpActions } from "~/client/features/follow-ups/use-follow-up-actions";
import { useFollowUpLines } from "~/client/features/follow-ups/use-follow-up-lines";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { useChangeAddress } from "~/client/shared/use-change-address";
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuTrigger,
} from "~/client/ui/dropdown-menu";
import { IconButton } from "~/client/ui/icon-button";
import { changeListedMails, type Mail } from "../mail-api";

/** Puts a mail off, or asks to be reminded when nobody replies. */
export function MailFollowUpMenu({ mail }: { mail: Mail }) {
  // The check has its own component because hooks can't be called conditionally: FollowUpMenu with
  // its query is mounted only if the capability is there.
  return useCircleCapability("mail.followUps") && <FollowUpMenu mail={mail} />;
}

function FollowUpMenu({ mail: { id, thread_id, subject } }: { mail: Mail }) {
  const { t } = useTranslation("followUps");
  const show = useChangeAddress();
  // Until the answer is there, it counts as no timers and nothing sent: the menu then offers
  // snoozing and no reminder.
  const { data: { timers, sent } = { timers: [], sent: null } } = useMailFollowUps(id);
  const cancel = useCancelTimer();
  // Read once without subscribing, since only the function is needed and not the picker's changing
  // state.
  const { open } = FollowUpPickerStore.getState();
  const snooze = findSnooze(timers);
  const reminder = findPendingReminder(timers);

  // The whole conversation goes, however far down the list it stands.
  const leave = () => {
    // The test for thread_id comes first because two mails without a conversation would otherwise
    // match by their equal null and vanish together.
    changeListedMails((mail) =>
      mail.id === id || (thread_id && mail.thread_id === thread_id) ? null : mail,
    );
    // The id has to go too: as long as the mail is open, keepOpenThread puts its line back where
    // it stood.
    show({ id: undefined });
  };
  // Opening the picker moves nothing yet, as leave is only passed on as onSet.
  const askUntilWhen = () =>
    open({ kind: "snooze", target: { area: "mail", messageId: id, label: subject }, onSet: leave });
  // No onSet here: a mail that waits for a reply stays in the list and stays open.
  const askForReply = (name: string) =>
    open({ kind: "remind", target: { area: "mail", messageId: id, label: name } });

  // The first entry either sets or cancels the snooze. The second cancels a pending reminder, or
  // offers one if the answer names something sent, and is absent otherwise. The name is isolated
  // only within the menu's sentence; the picker gets it as it is.
  return (
    <DropdownMenu>
      <DropdownMenuTrigger asChild>
        <IconButton
          icon={AlarmClock}
          label={t("menu.label")}
          variant="ghost"
          size="icon-sm"
          className="text-muted"
        />
      </DropdownMenuTrigger>
      <DropdownMenuContent align="end">
        <DropdownMenuItem onSelect={() => (snooze ? cancel(snooze) : askUntilWhen())}>
          {t(snooze ? "menu.unsnooze" : "menu.snooze")}
        </DropdownMenuItem>
        {reminder ? (
          <DropdownMenuItem onSelect={() => cancel(reminder)}>{t("menu.cancelReminder")}</DropdownMenuItem>
        ) : (
          sent && (
            <DropdownMenuItem onSelect={() => askForReply(sent.to)}>
              {t("menu.remindMail", { name: isolated(sent.to) })}
            </DropdownMenuItem>
          )
        )}
      </DropdownMenuContent>
    </DropdownMenu>
  );
}

/** That the mail was put off, came back, or waits for a reply. */
export function MailFollowUpLines({ mail }: { mail: Mail }) {
  return useCircleCapability("mail.followUps") && <FollowUpLines mail={mail} />;
}

function FollowUpLines({ mail: { id } }: { mail: Mail }) {
  const { data, dataUpdatedAt } = useMailFollowUps(id);
  // Before the first answer the timers are undefined here, unlike in the menu, which puts an empty
  // list in their place.
  const lines = useFollowUpLines("mail", { data: data?.timers, dataUpdatedAt });
  return <FollowUpBanner lines={lines} onCancel={useCancelTimer()} className="-mx-3" />;
}

/**
 * Takes the whole follow-up and passes on its own id, which is the timer's and not the mail's.
 */
function useCancelTimer() {
  const { cancel } = useFollowUpActions();
  return ({ id }: FollowUp) => cancel({ area: "mail", timerId: id });
}
