/*
 * Shows the outcome of a spam analysis in a dialog: a line saying that nothing was found, or a
 * list of the doubtful mails with the reason for each. Every entry is a button that closes the
 * dialog and opens its mail. Nothing is requested or changed here; the component works on the
 * report it is given, and the parent decides how long that report exists.
 */
import { CircleCheck, ShieldAlert, ShieldX } from "lucide-react";
import { formatListMoment } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { Badge } from "~/client/ui/badge";
import { Button } from "~/client/ui/button";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { DialogClose, DialogFooter, TitledDialog } from "~/client/ui/dialog";
import { ForeignText } from "~/client/ui/foreign-text";
import type { SpamReport, SpamVerdict } from "../mail-api";
import { mailSenderDisplay } from "../reader/mail-looks";

interface SpamReportDialogProps {
  report: SpamReport;
  /**
   * Has to make the parent drop the dialog, since no open state is kept here. It is called when
   * the dialog closes and also when a mail is chosen.
   */
  onClose: () => void;
}

/** What looks like spam, and why. Deleting is left to the user. */
export function SpamReportDialog({ report, onClose }: SpamReportDialogProps) {
  const { t } = useTranslation("mail");
  const show = useChangeAddress();
  // Keeps "spam" and "suspicious" in the order of the report. The description counts
  // report.analyzed and not this list: with 50 analyzed, of which 47 are "ok", it speaks of 50 and
  // 3 are listed.
  const doubtful = report.verdicts.filter(({ verdict }) => verdict !== "ok");
  // Tab and search are cleared along with the new id. On the files tab the screen shows no reader,
  // whatever id is set, and a search that is still active might not contain this mail.
  const open = ({ message_id }: SpamVerdict) => {
    onClose();
    show({ id: message_id, tab: undefined, q: undefined });
  };
  // Sender and reason can be written in another direction than the page. The bdi element keeps the
  // sender's name from reordering the dot and the source after it, and dir="auto" lets the reason
  // follow its own first letters.
  return (
    <TitledDialog
      title={t("spam.title")}
      description={t("spam.description", { count: report.analyzed })}
      onClose={onClose}
    >
      {doubtful.length === 0 ? (
        <p className="flex items-center gap-2.5 text-success-text">
          <CircleCheck aria-hidden className="size-5" strokeWidth={1.75} />
          {t("spam.clean")}
        </p>
      ) : (
        <ul className="-mx-3">
          {doubtful.map((verdict) => (
            <li key={verdict.message_id}>
              <button
                type="button"
                title={t("spam.open")}
                onClick={() => open(verdict)}
                className={mergeClasses(
                  focusRingClass,
                  "flex w-full flex-col gap-1 rounded-lg px-3 py-2.5 text-start hover:bg-surface-hover",
                )}
              >
                <span className="flex w-full items-center gap-2">
                  <VerdictBadge verdict={verdict} />
                  <ForeignText className="font-medium">{verdict.subject}</ForeignText>
                  <span className="ms-auto shrink-0 text-faint text-xs">
                    {formatListMoment(verdict.date)}
                  </span>
                </span>
                <span className="text-muted text-subtitle">
                  <bdi>{mailSenderDisplay(verdict)}</bdi> · {t(`sources.${verdict.source}`)}
                </span>
                <span dir="auto" className="aligned-as-around text-subtitle">
                  {verdict.reason}
                </span>
              </button>
            </li>
          ))}
        </ul>
      )}
      <DialogFooter>
        <DialogClose asChild>
          <Button variant="outline">{t("spam.close")}</Button>
        </DialogClose>
      </DialogFooter>
    </TitledDialog>
  );
}

/**
 * Whatever isn't "spam" gets the milder look. That fits because the list has dropped "ok" before,
 * which leaves "suspicious". The icon is hidden from screen readers, as the word beside it says
 * the same. A further verdict would need its own text under "spam." in the translations.
 */
function VerdictBadge({ verdict: { verdict } }: { verdict: SpamVerdict }) {
  const { t } = useTranslation("mail");
  const isSpam = verdict === "spam";
  const Icon = isSpam ? ShieldX : ShieldAlert;
  return (
    <Badge
      variant={isSpam ? "destructive" : "secondary"}
      data-icon="inline-start"
      className={mergeClasses(!isSpam && "text-feed-status-awaiting-text")}
    >
      <Icon aria-hidden />
      {t(`spam.${verdict}`)}
    </Badge>
  );
}
