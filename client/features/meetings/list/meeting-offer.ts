import type { CalendarEvent } from "~/client/features/calendar/calendar-api";
import { minuteMs } from "~/client/shared/times";
import type { MeetingApp, MeetingContext, MeetingSource } from "~/desktop/shared/contracts/meetings";
import type { RecorderOffer } from "../recorder/phases";

/** How long before its start, and how long after, an event counts as the meeting that the user is in. */
const MEETING_EVENT_LEAD_MINUTES = 2;
export const MEETING_EVENT_LAG_MINUTES = 10;

/** Of several applications that run, the first one is listened to. */
const MEETING_APP_PRIORITY: readonly MeetingSource[] = ["zoom", "teams", "telemost", "meet"];

/** Where the links of each lead. */
const MEETING_LINK_PLATFORMS: readonly (readonly [link: RegExp, MeetingSource])[] = [
  [/meet\.google\.com/i, "meet"],
  [/zoom\.us/i, "zoom"],
  [/teams\.(?:microsoft|live)\.com/i, "teams"],
  [/telemost\.yandex/i, "telemost"],
];

/** The call that begins now or has just begun: the nearest one, and of two as near the first in the list. */
export function pickCalendarEventNow(events: readonly CalendarEvent[], now: Date): CalendarEvent | undefined {
  const minutesUntil = ({ start }: CalendarEvent) => (Date.parse(start) - now.getTime()) / minuteMs;
  return events
    .filter((event) => {
      const minutes = minutesUntil(event);
      const isNow = minutes <= MEETING_EVENT_LEAD_MINUTES && minutes >= -MEETING_EVENT_LAG_MINUTES;
      return isNow && event.meeting_url && !event.all_day;
    })
    .sort((one, other) => Math.abs(minutesUntil(one)) - Math.abs(minutesUntil(other)))[0];
}

const meetingSourceFromLink = (link: string): MeetingSource =>
  MEETING_LINK_PLATFORMS.find(([pattern]) => pattern.test(link))?.[1] ?? "other";

/** The application of the meeting if it runs, else the one that a call is most likely in. */
function pickMeetingApp(apps: readonly MeetingApp[], source: MeetingSource): MeetingApp | undefined {
  const wanted = [source, ...MEETING_APP_PRIORITY];
  return wanted.map((one) => apps.find((app) => app.source === one)).find((app) => app !== undefined);
}

/** What the user is offered to take notes of. */
export function meetingOffer(
  event: CalendarEvent | undefined,
  apps: readonly MeetingApp[],
  untitled: string,
): RecorderOffer {
  const link = event?.meeting_url ?? null;
  const planned = link === null ? "other" : meetingSourceFromLink(link);
  const app = pickMeetingApp(apps, planned);
  const context: MeetingContext = {
    title: event?.title || untitled,
    source: planned === "other" ? (app?.source ?? planned) : planned,
    calendarEventId: event?.id ?? null,
    calendarProvider: event?.provider ?? null,
    meetingUrl: link,
    attendees: [],
  };
  return { context, pids: app?.pids ?? [], origin: "manual" };
}
