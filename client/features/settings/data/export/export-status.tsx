/*
 * Renders the marks that say how an export stands: badges, times, a size or a list of contents.
 * The switch on the view's kind picks one set of marks and also narrows the type, so each branch
 * can reach only the fields its state has. Facts that the service left out are skipped rather than
 * shown blank. Remaining hours and the name of the next day are both measured against the same now
 * from useMinute.
 */
import {
  Braces,
  CalendarClock,
  Clock,
  Files,
  FileText,
  LoaderCircle,
  type LucideIcon,
  Mail,
} from "lucide-react";
import type { ReactNode } from "react";
import type { KeyIn } from "~/client/i18n/catalogue";
import { formatShortDate, formatTime } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { hoursUntil } from "~/client/shared/times";
import { useMinute } from "~/client/shared/use-minute";
import { StatusBadge } from "~/client/ui/status-badge";
import { type DataExportView, formatExportSize, nextExportDay } from "./export-view";

/**
 * Shown in this order. The text key doubles as the React key, so no key may appear twice.
 */
const EXPORT_CONTENTS: readonly [LucideIcon, KeyIn<"settings">][] = [
  [Braces, "dataExport.contents.json"],
  [FileText, "dataExport.contents.html"],
  [Files, "dataExport.contents.files"],
];

/** Where an export stands, in a few marks. */
export function ExportStatus({ view, email }: { view: DataExportView; email: string | undefined }) {
  const { t } = useTranslation("settings");
  const now = useMinute();
  switch (view.kind) {
    // With no export to report on, the row tells what an archive would contain.
    case "idle":
      return EXPORT_CONTENTS.map(([icon, key]) => (
        <Fact key={key} icon={icon}>
          {t(key)}
        </Fact>
      ));
    case "check-email":
      return (
        <>
          <StatusBadge tone="await" dot>
            {t("dataExport.checkEmail")}
          </StatusBadge>
          {email && <bdi dir="ltr">{email}</bdi>}
        </>
      );
    // The start may be an empty string here, which is falsy, so the time is left out and
    // formatTime never receives it.
    case "building":
      return (
        <>
          <StatusBadge tone="run" icon={LoaderCircle} iconClassName="animate-spin">
            {t("dataExport.building")}
          </StatusBadge>
          {view.since && <span>{t("dataExport.since", { time: formatTime(view.since) })}</span>}
          <Fact icon={Mail}>{t("dataExport.emailWhenReady")}</Fact>
        </>
      );
    // The size is compared with null, so an archive of 0 bytes would still show its size. Hours
    // are rounded to the nearest but not down to none: 90 minutes left count as 2, and 20 minutes
    // as 1.
    case "ready":
      return (
        <>
          <StatusBadge tone="done" dot>
            {t("dataExport.ready")}
          </StatusBadge>
          {view.sizeBytes !== null && <Size bytes={view.sizeBytes} />}
          {view.expiresAt && (
            <StatusBadge tone="soft" icon={Clock}>
              {t("dataExport.expiresIn", { count: hoursUntil(view.expiresAt, now) })}
            </StatusBadge>
          )}
        </>
      );
    case "expired":
      return (
        <>
          <StatusBadge tone="soft">{t("dataExport.expired")}</StatusBadge>
          {view.deletedAt && <span>{t("dataExport.deletedAt", dayAndTime(view.deletedAt))}</span>}
        </>
      );
    case "failed":
      return <StatusBadge tone="fail">{t("dataExport.failed")}</StatusBadge>;
    case "limited":
      // Without a moment there is nothing to announce, and the row shows no mark.
      if (view.nextAllowedAt === null) return null;
      // The name of the day becomes part of the text key, as in "dataExport.next.tomorrow". Date
      // and time are passed for every variant, and each text uses what it needs.
      return (
        <StatusBadge tone="soft" icon={CalendarClock}>
          {t(`dataExport.next.${nextExportDay(view.nextAllowedAt, now)}`, dayAndTime(view.nextAllowedAt))}
        </StatusBadge>
      );
  }
}

/**
 * Takes an ISO moment and gives the two placeholders that the texts about deletion and the next
 * export share.
 */
const dayAndTime = (moment: string) => ({ date: formatShortDate(moment), time: formatTime(moment) });

/**
 * The unit is chosen by formatExportSize and comes back as a text key, so number and unit are put
 * together by the translation. The bdi element keeps them from being reordered within
 * right-to-left text.
 */
function Size({ bytes }: { bytes: number }) {
  const { t } = useTranslation("settings");
  const { key, value } = formatExportSize(bytes);
  return <bdi className="tabular-nums">{t(key, { value })}</bdi>;
}

/**
 * The icon is hidden from screen readers, since the text beside it carries the meaning.
 */
function Fact({ icon: Icon, children }: { icon: LucideIcon; children: ReactNode }) {
  return (
    <span className="flex items-center gap-1">
      <Icon aria-hidden className="size-3.5" />
      {children}
    </span>
  );
}
