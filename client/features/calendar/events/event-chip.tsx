/*
 * Draws an event as a one-line chip in its category's colour. With `onOpen` it is a button,
 * without it a plain span with the same look and content.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { focusRingClass } from "~/client/ui/classes";
import { ForeignText } from "~/client/ui/foreign-text";
import type { CalendarEvent } from "../calendar-api";
import { eventLook } from "./event-look";
import { eventStartTimeLabel } from "./event-times";

interface EventChipProps {
  event: CalendarEvent;
  onOpen: (() => void) | undefined;
}

/** An event on one line of a month or of the row for whole days. */
export function EventChip({ event, onOpen }: EventChipProps) {
  const { t } = useTranslation("calendar");
  const look = eventLook(
    event,
    "relative flex h-5 w-full gap-1 rounded-sm px-1.25 text-start text-xs leading-4.5 rtl:text-2xs",
  );
  // Empty for whole-day events and those without a span, which then show the title alone.
  const time = eventStartTimeLabel(event);
  const content = (
    <>
      {time && <span className="shrink-0 tabular-nums max-2xl:hidden">{time}</span>}
      <ForeignText className="font-medium">{event.title}</ForeignText>
    </>
  );
  if (!onOpen) {
    return (
      <span {...look} title={event.title}>
        {content}
      </span>
    );
  }
  // `tabIndex` of -1 takes the chip out of the Tab order, though a click or a script can still
  // focus it.
  return (
    <button
      type="button"
      data-stop
      tabIndex={-1}
      title={event.title}
      aria-label={t("event.edit", { title: event.title })}
      onClick={onOpen}
      style={look.style}
      className={`${focusRingClass} ${look.className}`}
    >
      {content}
    </button>
  );
}
