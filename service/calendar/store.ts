import { randomBytes, randomUUID } from "node:crypto";
import { type Clock, dayMs } from "~/service/core/clock";
import { createRecords } from "~/service/core/records";
import { Refusal } from "~/service/core/refusal";
import {
  type CalendarEvent,
  type OutsideCalendar,
  outsideCalendars,
  plainEvent,
  touches,
  type Window,
} from "./event";
import { sampleEvents } from "./sample";

/** How an outside calendar answers. */
export type CalendarStatus = "ok" | "error" | "not_connected";

/** What an account has besides its events. */
type Desk = {
  /** Calendars that answer otherwise than their connection lets expect. */
  statuses: Partial<Record<OutsideCalendar, CalendarStatus>>;
  /** Whether its owner wants to be asked about guests who have no invitation. */
  asksAboutGuests: boolean;
  /** Opens the address from which other programs read ORVIK's own calendar. */
  feedToken: string;
};

type Calendar = CalendarEvent["provider"];

const reminderMs = 15 * 60 * 1000;

/** The events of all calendars of each account. Whatever changes one goes through here. */
export function createCalendars(
  clock: Clock,
  isConnected: (accountId: string, calendar: OutsideCalendar) => boolean,
) {
  const records = createRecords({ sample: sampleEvents(clock) });
  const desks = new Map<string, Desk>();

  function deskOf(accountId: string): Desk {
    const desk = desks.get(accountId) ?? {
      statuses: {},
      asksAboutGuests: true,
      feedToken: newToken(),
    };
    desks.set(accountId, desk);
    return desk;
  }

  function statusOf(accountId: string, calendar: Calendar): CalendarStatus {
    if (calendar === "orvik") return "ok";
    if (!isConnected(accountId, calendar)) return "not_connected";
    return deskOf(accountId).statuses[calendar] ?? "ok";
  }

  function expectAnswer(accountId: string, calendar: Calendar) {
    const status = statusOf(accountId, calendar);
    if (status === "not_connected") throw new Refusal(409, { code: "calendar_not_connected" });
    if (status === "error") throw failed();
  }

  const connected = (accountId: string) =>
    outsideCalendars.filter((calendar) => statusOf(accountId, calendar) !== "not_connected");

  /** What can be done for the guests of an event that only ORVIK knows. */
  function invitesOf(accountId: string, { provider, attendees = [] }: CalendarEvent) {
    if (provider !== "orvik" || attendees.length === 0 || !deskOf(accountId).asksAboutGuests) return null;
    const providers = connected(accountId);
    return { offer: providers.length > 0 ? "send" : "connect", providers };
  }

  const pending = (accountId: string) =>
    records
      .all(accountId)
      .find(
        (event) =>
          invitesOf(accountId, event) &&
          Date.parse(event.end) > clock.now() &&
          (event.inner?.askAgainAt ?? 0) <= clock.now(),
      );

  const holds = (accountId: string, { provider, inner }: CalendarEvent) =>
    inner?.isStubborn || statusOf(accountId, provider) === "error";

  return {
    ...records,
    put(accountId: string, event: CalendarEvent): CalendarEvent {
      expectAnswer(accountId, event.provider);
      return records.put(accountId, event);
    },
    remove(accountId: string, id: string) {
      const event = records.all(accountId).find((one) => one.id === id);
      if (!event) return;
      expectAnswer(accountId, event.provider);
      if (event.inner?.isStubborn) throw failed();
      records.remove(accountId, id);
    },
    /** Notes what ORVIK reminds of: tomorrow morning, unless it is told when. */
    remind(
      accountId: string,
      { id = randomUUID(), title, at }: { id?: string; title: string; at?: string | undefined },
    ) {
      const start = at ?? clock.at(clock.daysOn() + 1, "09:00");
      const end = new Date(Date.parse(start) + reminderMs).toISOString();
      records.put(accountId, {
        ...plainEvent,
        provider: "orvik",
        orvik_item: "reminder",
        id,
        title,
        start,
        end,
      });
    },
    statuses: (accountId: string) =>
      outsideCalendars.map((provider) => ({ provider, status: statusOf(accountId, provider) })),
    setStatus(accountId: string, calendar: OutsideCalendar, status: CalendarStatus) {
      deskOf(accountId).statuses[calendar] = status;
    },
    /** What the calendars that answer hold between two times. */
    within: (accountId: string, window: Window) =>
      records
        .all(accountId)
        .filter((event) => statusOf(accountId, event.provider) === "ok" && touches(event, window)),
    /** Empties the calendars, or only one, between two times. Tells of each how many events it let go of. */
    clear(accountId: string, { provider: only, ...window }: Window & { provider?: Calendar | undefined }) {
      if (only) expectAnswer(accountId, only);
      const calendars = [...connected(accountId), "orvik" as const].filter((one) => !only || one === only);
      return calendars.map((provider) => {
        const found = records
          .all(accountId)
          .filter((event) => event.provider === provider && touches(event, window));
        const gone = found.filter((event) => !holds(accountId, event));
        for (const { id } of gone) records.remove(accountId, id);
        return { provider, deleted: gone.length, failed: found.length - gone.length };
      });
    },

    invitesOf,
    pending,
    /** What the owner says about the guests of the event that waits. */
    answerPending(accountId: string, answer: "connect" | "later" | "never") {
      const event = pending(accountId);
      if (answer === "never") deskOf(accountId).asksAboutGuests = false;
      else if (event) event.inner = { ...event.inner, askAgainAt: clock.now() + dayMs };
    },

    feedToken: (accountId: string) => deskOf(accountId).feedToken,
    resetFeed(accountId: string) {
      deskOf(accountId).feedToken = newToken();
    },
    findByFeedToken: (token: string) => [...desks].find(([, desk]) => desk.feedToken === token)?.[0],

    handOut: (accountId: string) => records.all(accountId).map(({ inner, ...event }) => event),
    forget(accountId: string) {
      records.forget(accountId);
      desks.delete(accountId);
    },
  };
}

const failed = () => new Refusal(409, { code: "calendar_failed" });
const newToken = () => randomBytes(24).toString("base64url");
