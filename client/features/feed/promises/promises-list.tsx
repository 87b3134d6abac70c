/*
 * Shows the user's promises as a searchable list. The rows come from usePromiseList and are
 * narrowed here by the query that the parent owns, so typing causes no new request. One of four
 * views results: a placeholder while there is no data, an error with a retry, an empty message, or
 * the list. Each remaining entry goes to a row, which derives its icon, badges and buttons from
 * that entry alone.
 */
import { CircleCheck, Handshake, SearchX } from "lucide-react";
import { useCardLinks } from "~/client/features/proposals/use-card-links";
import { formatCalendarDay, formatWeekdayDate, isolated } from "~/client/i18n/formats";
import { normalizeSearchText } from "~/client/i18n/search-text";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { mergeClasses } from "~/client/ui/classes";
import { EmptyMessage } from "~/client/ui/empty-state";
import { ListPlaceholder } from "~/client/ui/list-placeholder";
import { LoadError } from "~/client/ui/load-error";
import { StatusBadge } from "~/client/ui/status-badge";
import { type PromiseEntry, usePromiseList } from "./promises-api";

interface PromisesListProps {
  query: string;
  onClearSearch: () => void;
}

/** What the user promised, to whom, and whether it has been kept. */
export function PromisesList({ query, onClearSearch }: PromisesListProps) {
  const { t } = useTranslation("feed");
  const { data, isError, refetch } = usePromiseList();
  // Data is tested before the error, so an error that arrives while a list is held leaves that
  // list on the screen. The error view needs both: no data and a failure.
  if (!data) {
    return isError ? (
      <LoadError
        title={t("promises.loadError")}
        description={t("loadError.description")}
        onRetry={() => void refetch()}
      />
    ) : (
      <ListPlaceholder label={t("promises.label")} />
    );
  }
  const entries = filterPromises(data, query);
  if (entries.length === 0) {
    // This goes by the unfiltered data, as entries is empty in both cases. With 5 promises and no
    // match the text is "noMatches" and a button clears the search; with 0 promises it is "empty"
    // and there is nothing to clear.
    const texts = data.length === 0 ? "empty" : "noMatches";
    return (
      <EmptyMessage
        icon={data.length === 0 ? Handshake : SearchX}
        title={t(`promises.${texts}.title`)}
        description={t(`promises.${texts}.body`)}
      >
        {data.length > 0 && (
          <Button variant="outline" size="sm" onClick={onClearSearch}>
            {t("empty.clearFilters")}
          </Button>
        )}
      </EmptyMessage>
    );
  }
  return (
    <section aria-label={t("promises.label")}>
      <p className="max-w-prose text-pretty pb-4 text-muted text-subtitle">{t("promises.intro")}</p>
      <ul className="divide-y divide-border-subtle rounded-2xl border border-border-subtle">
        {entries.map((entry) => (
          <PromiseRow key={entry.id} entry={entry} />
        ))}
      </ul>
    </section>
  );
}

/** Finds a promise by its words and by whom it was made to. */
function filterPromises(entries: readonly PromiseEntry[], query: string): readonly PromiseEntry[] {
  // An empty needle is contained in any string, so a query that normalizes to nothing keeps all
  // entries. Both sides go through the same normalizing, else they could differ in form and miss
  // each other.
  const wanted = normalizeSearchText(query);
  return entries.filter(({ text, who }) =>
    [text, who].some((words) => normalizeSearchText(words).includes(wanted)),
  );
}

/**
 * The schema lets channel be any string, but translation keys exist for a fixed set. Looking it up
 * here narrows it: "gmail" stays "gmail", while "sms" or "" becomes "other". A new channel needs
 * its text in the catalogue too.
 */
const channels = ["gmail", "outlook", "telegram", "whatsapp"] as const;

function PromiseRow({ entry }: { entry: PromiseEntry }) {
  const { t } = useTranslation("feed");
  const linkOf = useCardLinks();
  // A promise due today shows only its badge, without the date. Otherwise due is cut to its first
  // ten characters, so "2030-05-04T09:00" is formatted from "2030-05-04".
  const { text, who, channel, status, due, due_state, url, kept } = entry;
  const Icon = status === "open" ? Handshake : CircleCheck;
  // The schema checks only that kept.at is a string. One that Date.parse can't read, such as
  // "soon", counts as missing, and the badge then names the status instead of a date.
  const keptAt = kept?.at && !Number.isNaN(Date.parse(kept.at)) ? kept.at : undefined;
  // Each result serves both as the click handler and as the test whether its button is drawn, so a
  // falsy one leaves the button out.
  const openOriginal = linkOf(url);
  const openKept = linkOf(kept?.url);
  return (
    <li className="flex flex-col gap-x-4 gap-y-2 px-4 py-3 md:flex-row md:items-center">
      <div className="flex min-w-0 flex-1 gap-3">
        <Icon
          aria-hidden
          className={mergeClasses(
            "mt-0.5 size-4 shrink-0",
            status === "open" ? "text-faint" : "text-feed-status-done-text",
          )}
          strokeWidth={1.75}
        />
        <div className="min-w-0">
          <p className="wrap-anywhere text-sm">
            <bdi>{text}</bdi>
          </p>
          <p className="text-faint text-xs rtl:leading-loose">
            {t("promises.toWhom", {
              who: isolated(who),
              channel: t(`promises.channel.${channels.find((one) => one === channel) ?? "other"}`),
            })}
          </p>
        </div>
      </div>
      <div className="flex flex-wrap items-center gap-2 text-muted text-subtitle max-md:ps-7 md:max-w-2/3 md:justify-end">
        {due_state === "due_today" && <StatusBadge tone="await">{t("promises.due.due_today")}</StatusBadge>}
        {due_state === "overdue" && <StatusBadge tone="fail">{t("promises.due.overdue")}</StatusBadge>}
        {due && due_state !== "due_today" && (
          <span>{t("promises.dueOn", { date: formatCalendarDay(due.slice(0, 10)) })}</span>
        )}
        <StatusBadge tone={status === "open" && !keptAt ? "soft" : "done"}>
          {keptAt
            ? t("promises.keptOn", { date: formatWeekdayDate(keptAt) })
            : t(`promises.status.${status}`)}
        </StatusBadge>
        {(openOriginal || openKept) && (
          <span className="flex flex-wrap gap-2 max-md:w-full md:justify-end">
            {openOriginal && (
              // A button without a frame begins where the lines above it do.
              <Button variant="ghost" size="sm" className="max-md:-ms-3.5" onClick={openOriginal}>
                {t("promises.openOriginal")}
              </Button>
            )}
            {openKept && (
              <Button variant="outline" size="sm" onClick={openKept}>
                {t("promises.openKept")}
              </Button>
            )}
          </span>
        )}
      </div>
    </li>
  );
}
