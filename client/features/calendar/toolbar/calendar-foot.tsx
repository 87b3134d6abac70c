/*
 * Closes the calendar with a legend of the categories on show, a note on providers that are not
 * working, and for owners a button that opens the dialog for clearing. All of it is derived from
 * the events passed in; the only state kept here is whether that dialog is open.
 */
import { Eraser } from "lucide-react";
import { useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { EVENT_CATEGORIES } from "../calendar-api";
import { CategoryDot } from "../events/category-dot";
import { eventCategoryOf } from "../events/event-category";
import { useEventRights } from "../events/use-event-rights";
import type { useShownEvents } from "../use-shown-events";
import { ClearRangeDialog } from "./clear-range-dialog";

interface CalendarFootProps {
  events: ReturnType<typeof useShownEvents>;
}

/** What the colours mean, which calendars are missing, and the way to clear some days. */
export function CalendarFoot({ events }: CalendarFootProps) {
  const { t } = useTranslation("calendar");
  const { isOwner } = useEventRights();
  const [isClearing, setClearing] = useState(false);
  // An event listed under several days, or many of one category, still gives a single entry in the
  // legend.
  const shown = new Set([...events.byDay.values()].flat().map(eventCategoryOf));
  // An "error" status gets its own wording, and any other status but "ok" reads as not connected.
  const missing = events.providers
    .filter(({ status }) => status !== "ok")
    .map(
      ({ provider, status }) =>
        `${t(`providers.${provider}`)} ${t(status === "error" ? "legend.error" : "legend.notConnected")}`,
    );
  // Filtering EVENT_CATEGORIES, not the set, keeps the legend in a fixed order whichever events
  // come first. The clear button is disabled when no provider is connected. Its dialog is mounted
  // only while open, so state held inside it starts afresh each time.
  return (
    <footer className="flex min-h-11 shrink-0 items-start justify-between gap-4 px-4 py-1.5 text-xs md:px-6">
      {shown.size > 0 && (
        <ul
          aria-label={t("legend.label")}
          className="flex min-w-0 flex-wrap gap-x-4.5 gap-y-1 py-2 text-muted"
        >
          {EVENT_CATEGORIES.filter((category) => shown.has(category)).map((category) => (
            <li key={category} className="flex items-center gap-2">
              <CategoryDot category={category} />
              {t(`kinds.${category}`)}
            </li>
          ))}
        </ul>
      )}
      {missing.length > 0 && <p className="py-2 text-faint">{missing.join(" · ")}</p>}
      {isOwner && (
        <>
          <Button
            variant="ghost"
            size="sm"
            className="ms-auto px-2 font-normal text-muted"
            disabled={events.connected.length === 0}
            onClick={() => setClearing(true)}
          >
            <Eraser aria-hidden strokeWidth={1.75} />
            {t("toolbar.clear")}
          </Button>
          {isClearing && <ClearRangeDialog providers={events.connected} onClose={() => setClearing(false)} />}
        </>
      )}
    </footer>
  );
}
