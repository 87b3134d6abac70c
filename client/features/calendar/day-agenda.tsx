/*
 * Shows one day's events as a short agenda and opens the editor for the one that is picked. It
 * loads events with the same hook as the calendar page, fixed to the "day" view, so the rules for
 * what is shown are shared. The editor is loaded lazily, with the texts it needs.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { useOpening } from "~/client/shared/use-opening";
import { Skeleton } from "~/client/ui/skeleton";
import type { CalendarEvent } from "./calendar-api";
import { AgendaList } from "./events/agenda-list";
import { CalendarEmptyState } from "./events/calendar-empty-state";
import { useShownEvents } from "./use-shown-events";

const EventEditorDialog = lazyLayer(
  ["calendar", "circle"],
  async () => (await import("./editor/event-editor")).EventEditorDialog,
);

/** The events of one day. Whoever has no calendar connected still sees what the assistant keeps for them. */
export function DayAgenda({ day }: { day: Date }) {
  const { t } = useTranslation("calendar");
  const { state, byDay, connected, retry } = useShownEvents("day", day);
  const [editor, openEditor, closeEditor] = useOpening<CalendarEvent>();
  if (state === "pending") return <Skeleton aria-hidden className="h-72 rounded-2xl" />;
  if (state === "error") return <CalendarEmptyState variant="error" onRetry={retry} />;
  // The list depends on the state and the hint to connect on the connected calendars alone, so
  // both can show together. When the state is "notConnected", only the list is left out.
  return (
    <>
      {state === "ready" && (
        // The rows' texts stand where the lines around them begin.
        <div className="-mx-3">
          <AgendaList
            from={day}
            byDay={byDay}
            dayCount={1}
            emptyLabel={t("today.empty")}
            onEdit={openEditor}
          />
        </div>
      )}
      {connected.length === 0 && <CalendarEmptyState variant="notConnected" onRetry={retry} />}
      {editor && (
        <EventEditorDialog
          key={editor.key}
          event={editor.subject}
          day={day}
          providers={connected}
          onClose={closeEditor}
        />
      )}
    </>
  );
}
