/*
 * Puts the calendar page together from the selected day and view, which come from the address, and
 * from the events loaded for them. One load is shared: the body, the foot and the month's day
 * panel read the same result, so they can't disagree. Opening an event anywhere leads to the one
 * editor dialog held here, while moving one in the time grid bypasses the editor and sends the
 * update straight away.
 */
import type { ReactNode } from "react";
import { showFailure } from "~/client/api/notices";
import { CircleWaitingSection } from "~/client/features/circles/waiting-section";
import { useTranslation } from "~/client/i18n/use-translation";
import { toLocalIsoWithOffset } from "~/client/shared/times";
import { useOpening } from "~/client/shared/use-opening";
import { mergeClasses } from "~/client/ui/classes";
import { PageHeader } from "~/client/ui/page-header";
import { Skeleton } from "~/client/ui/skeleton";
import { type CalendarEvent, useUpdateEvent } from "./calendar-api";
import { EventEditorDialog } from "./editor/event-editor";
import { AgendaList } from "./events/agenda-list";
import { CalendarEmptyState } from "./events/calendar-empty-state";
import { useEventRights } from "./events/use-event-rights";
import { CalendarTimeGrid } from "./grid/time-grid";
import { CalendarDayPanel } from "./month/day-panel";
import { MonthGrid } from "./month/month-grid";
import { CalendarActions } from "./toolbar/calendar-actions";
import { CalendarFoot } from "./toolbar/calendar-foot";
import { CalendarRange } from "./toolbar/calendar-range";
import { shownDays, useCalendarAddress } from "./toolbar/calendar-search";
import { useShownEvents } from "./use-shown-events";

/** The events of all connected calendars and of the assistant's own. */
export function CalendarScreen() {
  const { t } = useTranslation("calendar");
  const { selected, view } = useCalendarAddress();
  const { mayWrite } = useEventRights();
  const events = useShownEvents(view, selected);
  // The subject null stands for a new event, so whether the dialog shows depends on editor itself
  // and not on its subject.
  const [editor, openEditor, closeEditor] = useOpening<CalendarEvent | null>();
  const isReady = events.state === "ready";
  // The day panel and the month's layout wait for loaded events; while they load or after a
  // failure the page keeps the plain single column.
  const isMonth = isReady && view === "month";
  // A new editor.key makes React mount the dialog anew, so nothing typed for one event is carried
  // into the next.
  return (
    <>
      <PageHeader
        title={t("title")}
        subtitle={t("description")}
        help={t("help")}
        actions={
          <CalendarActions
            onAdd={mayWrite ? () => openEditor(null) : undefined}
            canAdd={events.connected.length > 0}
          />
        }
      />
      <div className="flex min-h-0 flex-1 flex-col overflow-y-auto xl:flex-row">
        <div
          className={mergeClasses(
            "flex min-w-0 flex-col",
            isMonth ? "shrink-0 xl:min-h-0 xl:flex-1 xl:overflow-y-auto" : "min-h-0 flex-1",
          )}
        >
          <CalendarRange />
          <div className="px-4 pb-3 empty:hidden md:px-6">
            <CircleWaitingSection place={{ kind: "calendar" }} />
          </div>
          <CalendarBody events={events} onOpen={openEditor} />
          {isReady && <CalendarFoot events={events} />}
        </div>
        {isMonth && <CalendarDayPanel byDay={events.byDay} onEdit={openEditor} />}
      </div>
      {editor && (
        <EventEditorDialog
          key={editor.key}
          event={editor.subject}
          day={selected}
          providers={events.connected}
          onClose={closeEditor}
        />
      )}
    </>
  );
}

interface CalendarBodyProps {
  events: ReturnType<typeof useShownEvents>;
  onOpen: (event: CalendarEvent) => void;
}

/**
 * The states are dealt with first, so the views below them can rely on loaded events. Agenda and
 * month return early, which leaves only the views drawn as columns of hours for the time grid.
 */
function CalendarBody({ events, onOpen }: CalendarBodyProps): ReactNode {
  const { selected, view, show } = useCalendarAddress();
  const { mutate: update } = useUpdateEvent({ mutation: { onError: (error) => showFailure(error) } });
  const { state, byDay, retry } = events;
  if (state === "pending") return <CalendarPlaceholder />;
  if (state === "error" || state === "notConnected") {
    return <CalendarEmptyState variant={state} onRetry={retry} />;
  }
  if (view === "agenda") {
    return (
      <div className="flex min-h-0 flex-1 flex-col overflow-y-auto px-1 md:px-3">
        <AgendaList from={selected} byDay={byDay} onEdit={onOpen} />
      </div>
    );
  }
  if (view === "month") {
    // Choosing a day here changes the date alone and stays in the month; in the time grid it also
    // switches to the day view.
    return (
      <MonthGrid selected={selected} byDay={byDay} onSelectDay={(date) => show({ date })} onOpen={onOpen} />
    );
  }
  // By now the view is one that shownDays can turn into a list of columns. A move sends both ends
  // with the local offset, and all_day as false, since a place in the grid is a time of day.
  return (
    <CalendarTimeGrid
      days={shownDays[view](selected)}
      selected={selected}
      byDay={byDay}
      onSelectDay={(date) => show({ date, view: "day" })}
      onOpen={onOpen}
      onMove={(event, { start, end }) =>
        update({
          event,
          data: { start: toLocalIsoWithOffset(start), end: toLocalIsoWithOffset(end), all_day: false },
        })
      }
    />
  );
}

function CalendarPlaceholder() {
  return (
    <div aria-busy="true" className="flex flex-1 flex-col gap-4 px-4 pb-6 md:px-6">
      <Skeleton className="h-8" />
      <Skeleton className="min-h-96 flex-1" />
    </div>
  );
}
