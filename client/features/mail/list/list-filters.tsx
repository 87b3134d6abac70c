/*
 * Offers two filters, unread and snoozed, and two actions, marking all as read and checking for
 * spam. The filters are kept in the address, while the actions run at once and show that they are
 * busy. It has no box of its own: its parts join the row of whoever draws it, where the empty span
 * pushes the actions to the far end.
 */
import { CheckCheck, ShieldAlert } from "lucide-react";
import { showFailure } from "~/client/api/notices";
import { toast } from "~/client/base/toast";
import { SnoozedFilterToggle } from "~/client/features/follow-ups/snoozed-filter-toggle";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { IconButton } from "~/client/ui/icon-button";
import { NavPill } from "~/client/ui/nav-pill";
import { useHasNoMailbox, useMarkAllMailRead } from "../mail-api";
import { useMailAddress } from "./mail-address";

export interface ListFiltersProps {
  /** Checks the latest mails for spam; undefined where that isn't offered. */
  spamCheck: { run: () => void; isRunning: boolean } | undefined;
}

/** What narrows the list, and what can be done to all of it. */
export function ListFilters({ spamCheck }: ListFiltersProps) {
  const { t } = useTranslation("mail");
  // Both filters are either true or absent. Turning one off sets undefined, not false.
  const { source, unread, snoozed, show } = useMailAddress();
  // This governs only the marking. Whether the spam check appears is up to the caller, though both
  // are disabled without a mailbox.
  const mayChange = useCircleCapability("mail.change");
  const hasNoMailbox = useHasNoMailbox();
  // It is told the source alone, so the unread and snoozed filters don't narrow what gets marked.
  const marking = useMarkAllMailRead({
    mutation: {
      onSuccess: () => toast.success(t("toolbar.allRead")),
      // The error is passed on by itself, because the further arguments of this callback would
      // land in the second parameter of showFailure, which is for a message key.
      onError: (error) => showFailure(error),
    },
  });
  return (
    <>
      <NavPill active={unread === true} onClick={() => show({ unread: unread ? undefined : true })}>
        {t("toolbar.unreadOnly")}
      </NavPill>
      <SnoozedFilterToggle
        pressed={snoozed === true}
        onPressedChange={(pressed) => show({ snoozed: pressed || undefined })}
      />
      <span className="ms-auto" />
      {mayChange && (
        <IconButton
          icon={CheckCheck}
          variant="ghost"
          size="icon-sm"
          className="text-muted"
          label={t("toolbar.markAllRead")}
          disabled={hasNoMailbox}
          busy={marking.isPending}
          onClick={() => marking.mutate({ source })}
        />
      )}
      {spamCheck && (
        <IconButton
          icon={ShieldAlert}
          variant="ghost"
          size="icon-sm"
          className="text-muted"
          label={t("toolbar.spam")}
          disabled={hasNoMailbox}
          busy={spamCheck.isRunning}
          onClick={spamCheck.run}
        />
      )}
    </>
  );
}
