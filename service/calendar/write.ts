import type { Doer } from "~/service/circles/doer";
import type { Deed } from "~/service/circles/store";
import type { World } from "~/service/world";
import type { CalendarEvent } from "./event";

/** Tells the owner what a member did in the calendar. */
export const noteEvent = (
  { circles }: World,
  { account, user }: Doer,
  { title }: CalendarEvent,
  verb: Deed["verb"],
) =>
  circles.note(account.id, user.id, {
    verb,
    area: "calendar",
    action: `calendar.${verb}`,
    summary: title,
  });

/** Puts an event into its calendar, in the place of the one that it changes. */
export function writeEvent(
  world: World,
  who: Doer,
  event: CalendarEvent,
  verb: Deed["verb"] = "added",
): CalendarEvent {
  const written = world.events.put(who.account.id, event);
  noteEvent(world, who, written, verb);
  return written;
}
