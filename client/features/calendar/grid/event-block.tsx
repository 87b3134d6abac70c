import { memo } from "react";
import { formatSeries } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { focusRingInsideClass, mergeClasses } from "~/client/ui/classes";
import { ForeignText } from "~/client/ui/foreign-text";
import type { CalendarEvent } from "../calendar-api";
import { eventLook } from "../events/event-look";
import { eventStartTimeLabel, eventTimeRangeLabel } from "../events/event-times";
import { useEventRights } from "../events/use-event-rights";
import { type EventPlace, HOUR_ROW_PX } from "./place-events";
import type { useEventDrag } from "./use-event-drag";

/** Below this height there is room for one line. */
const COMPACT_BLOCK_PX = 36;
/** Where many events share an hour, blocks lie over each other rather than vanish. */
const leastWidth = "1.75rem";

interface EventBlockProps {
  place: EventPlace;
  day: Date;
  isDragged: boolean;
  drag: Pick<ReturnType<typeof useEventDrag>, "begin" | "opensNothing">;
  onOpen: (event: CalendarEvent) => void;
}

/** While one of hundreds is dragged, the others aren't drawn anew. */
export const EventBlock = memo(DrawnEvent, (before, after) => {
  const { span, ...place } = after.place;
  return (
    before.isDragged === after.isDragged &&
    before.day.getTime() === after.day.getTime() &&
    before.place.span.start.getTime() === span.start.getTime() &&
    before.place.span.end.getTime() === span.end.getTime() &&
    Object.entries(place).every(([name, value]) => before.place[name as keyof typeof place] === value)
  );
});

function DrawnEvent({ place, day, isDragged, drag, onOpen }: EventBlockProps) {
  const { t } = useTranslation("calendar");
  const { canOpen, canMove } = useEventRights();
  const { event, span, top, height, lane, lanes, ends } = place;
  const { title } = event;
  const isMovable = canMove(event);
  const look = eventLook(
    event,
    mergeClasses(
      focusRingInsideClass,
      "absolute flex scroll-mt-(--days-head) flex-col overflow-clip rounded-sm px-1.5 text-start text-xs hover:z-5 focus-visible:z-5",
      isMovable && "cursor-grab touch-pan-x touch-pan-y select-none",
      isDragged && "z-20 cursor-grabbing shadow-overlay",
    ),
  );
  const width = `max(${100 / lanes}%, ${leastWidth})`;
  const style = {
    ...look.style,
    top: top + 1,
    height: height - 1,
    insetInlineStart: `calc((100% - ${width}) * ${lane / Math.max(1, lanes - 1)} + 2px)`,
    width: `calc(${width} - 4px)`,
  };
  const range = eventTimeRangeLabel(event, span);
  // While hours scroll, the text stays in view. In a low block it lies over the grip, which is pressed through it.
  const content = (
    <span className="pointer-events-none sticky top-(--days-head) flex flex-col">
      {height < COMPACT_BLOCK_PX ? (
        <span className="flex min-w-0 gap-1 leading-4">
          <bdi className={`${startClass} shrink-0`}>{eventStartTimeLabel(event, span)}</bdi>
          <ForeignText className="font-medium">{title}</ForeignText>
        </span>
      ) : (
        <>
          <ForeignText className="mt-0.5 shrink-0 font-medium leading-4 rtl:text-2xs">{title}</ForeignText>
          <EventTimes range={range} />
        </>
      )}
    </span>
  );
  if (!canOpen(event)) {
    return (
      <div title={`${range} ${title}`} className={look.className} style={style}>
        {content}
      </div>
    );
  }
  return (
    <button
      type="button"
      data-stop
      data-dragged={isDragged || undefined}
      tabIndex={-1}
      title={`${range} ${title}`}
      aria-label={formatSeries([t("event.edit", { title }), range])}
      className={look.className}
      style={style}
      onPointerDown={isMovable ? (press) => drag.begin(press, place, day, "move") : undefined}
      onClick={({ detail }) => {
        const isByKey = detail === 0;
        if (isByKey || !drag.opensNothing.current) onOpen(event);
      }}
    >
      {isMovable && ends && (
        <span
          aria-hidden
          className="group/grip absolute inset-x-0 bottom-0 h-2 cursor-ns-resize"
          onPointerDown={(press) => drag.begin(press, place, day, "stretch")}
        >
          <span
            className={mergeClasses(
              "absolute inset-x-0 bottom-1 mx-auto h-0.75 w-5 rounded-full bg-current opacity-0 group-hover/grip:opacity-60",
              // In a lower one it would lie on the text.
              height >= HOUR_ROW_PX && "pointer-coarse:opacity-40",
            )}
          />
        </span>
      )}
      {content}
    </button>
  );
}

/** Of a time in a very narrow block, the hour stays. */
const startClass = "max-w-full overflow-x-clip tabular-nums";

/** Where there is no room for both times, the end wraps out of sight. */
function EventTimes({ range }: { range: string }) {
  const [start, end] = range.split("–");
  return (
    <span className="flex h-4 shrink-0 flex-wrap overflow-hidden text-2xs tabular-nums leading-4">
      <bdi className={startClass}>{start}</bdi>
      <span>–{end}</span>
    </span>
  );
}
