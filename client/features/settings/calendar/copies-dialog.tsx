/*
 * Shows the copies it is given and offers to keep or remove them. The list holds the first few
 * titles with their start, and one line counts the rest. Removing passes the result of
 * copiesToRemove, which is a list of ids or null, to the mutation. Its pending state disables the
 * cancel button and holds back onClose, so the dialog stays until the answer is in. Whether the
 * dialog exists at all is up to the parent through onClose.
 */
import { CalendarDays } from "lucide-react";
import { showFailure, showNotice } from "~/client/api/notices";
import { type CalendarCopies, useRemoveCopies } from "~/client/features/calendar/own-calendar-api";
import { useTranslation } from "~/client/i18n/use-translation";
import {
  AlertDialog,
  AlertDialogCancel,
  AlertDialogContent,
  AlertDialogDescription,
  AlertDialogFooter,
  AlertDialogHeader,
  AlertDialogMedia,
  AlertDialogTitle,
} from "~/client/ui/alert-dialog";
import { Button } from "~/client/ui/button";
import { focusPanel } from "~/client/ui/dialog";
import { ForeignText } from "~/client/ui/foreign-text";
import { singlePress } from "~/client/ui/stray-presses";
import { calendarCopiesWhere, copiesToRemove, formatCopyStart } from "./copies";

/**
 * With 5 copies, 3 are listed and the line below counts the other 2.
 */
const previewCount = 3;

/** Asks what becomes of ORVIK's events in the calendars outside, now that they go elsewhere. */
export function CalendarCopiesDialog({ copies, onClose }: { copies: CalendarCopies; onClose: () => void }) {
  const { t } = useTranslation("settings");
  const { mutate: remove, isPending } = useRemoveCopies({
    mutation: {
      // A failure leaves the dialog open with its copies, so the removal can be tried again.
      onError: (error) => showFailure(error),
      onSuccess: () => {
        // Closes first, as the notice shows outside this dialog and doesn't depend on it.
        onClose();
        void showNotice("success", "settings:calendar.copies.removed");
      },
    },
  });
  const { items, total } = copies;
  // A slice past the end is harmless: 2 items give 2 rows, and a total of 2 then adds no line for
  // more.
  const shown = items.slice(0, previewCount);
  // The key ends in a provider's name or "mixed", so each value calendarCopiesWhere can return
  // needs a text under calendar.copies.where.
  const calendar = t(`calendar.copies.where.${calendarCopiesWhere(copies)}`);
  return (
    <AlertDialog open onOpenChange={(stays) => !stays && !isPending && onClose()}>
      <AlertDialogContent onOpenAutoFocus={focusPanel}>
        <AlertDialogHeader>
          <AlertDialogMedia>
            <CalendarDays aria-hidden />
          </AlertDialogMedia>
          <AlertDialogTitle>{t("calendar.copies.title", { count: total, calendar })}</AlertDialogTitle>
          <AlertDialogDescription asChild>
            <div className="mt-1.5 flex w-full flex-col gap-1.5 text-start">
              <ul className="flex flex-col gap-1.5">
                {shown.map(({ id, title, start }) => (
                  <li key={id} className="flex min-w-0 items-center gap-2.5">
                    <span aria-hidden className="size-1.5 shrink-0 rounded-full bg-accent" />
                    <ForeignText className="min-w-0 flex-1 text-foreground">{title}</ForeignText>
                    <span className="shrink-0 tabular-nums">{formatCopyStart(start)}</span>
                  </li>
                ))}
              </ul>
              {total > shown.length && <p>{t("calendar.copies.more", { count: total - shown.length })}</p>}
            </div>
          </AlertDialogDescription>
        </AlertDialogHeader>
        <AlertDialogFooter>
          <AlertDialogCancel disabled={isPending}>{t("calendar.copies.keep")}</AlertDialogCancel>
          <Button busy={isPending} onClick={singlePress(() => remove(copiesToRemove(copies)))}>
            {t("calendar.copies.remove", { count: total })}
          </Button>
        </AlertDialogFooter>
      </AlertDialogContent>
    </AlertDialog>
  );
}
