import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { useSurface } from "~/client/shared/surface";
import { type CalendarEvent, isOwnEvent, isOwnReminder } from "../calendar-api";

/**
 * What may be done with an event here. Those that only ORVIK knows are their owner's alone, who changes them in the full
 * application. Reminders can only be taken back.
 */
export function useEventRights() {
  const isOwner = useCircleCapability("owner");
  const mayWrite = useCircleCapability("calendar.write");
  const mayChange = useCircleCapability("calendar.change");
  const { fullApp } = useSurface();
  const mayTouch = (event: CalendarEvent) => !isOwnEvent(event) || (isOwner && !fullApp);
  return {
    mayWrite,
    isOwner,
    canOpen: (event: CalendarEvent) => mayWrite && !isOwnReminder(event) && mayTouch(event),
    canMove: (event: CalendarEvent) => mayChange && !isOwnReminder(event) && mayTouch(event),
    canDelete: (event: CalendarEvent) => mayChange && mayTouch(event),
  };
}
