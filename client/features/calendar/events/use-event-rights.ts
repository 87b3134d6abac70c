import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { useSurface } from "~/client/shared/surface";
import { type CalendarEvent, isOwnReminder } from "../calendar-api";

/**
 * What may be done with an event here. Those of the service's own calendar are its owner's alone, who changes them in the
 * full application.
 */
export function useEventRights() {
  const isOwner = useCircleCapability("owner");
  const mayWrite = useCircleCapability("calendar.write");
  const mayChange = useCircleCapability("calendar.change");
  const { fullApp } = useSurface();
  const mayTouch = (event: CalendarEvent) =>
    event.provider !== "orvik" || (isOwner && (!fullApp || isOwnReminder(event)));
  return {
    mayWrite,
    isOwner,
    canOpen: (event: CalendarEvent) => mayWrite && !isOwnReminder(event) && mayTouch(event),
    canMove: (event: CalendarEvent) => mayChange && !isOwnReminder(event) && mayTouch(event),
    canDelete: (event: CalendarEvent) => mayChange && mayTouch(event),
  };
}
