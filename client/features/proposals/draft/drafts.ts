import type { EventTimes } from "~/client/shared/event-times";
import { addDays, dateKey, parseDateKey } from "~/client/shared/times";
import { type PreparedEvent, preparedEvent } from "../prepared-draft";
import {
  EVENT_DRAFT_ACTION_KINDS,
  MAIL_DRAFT_CHANNELS,
  MESSAGE_DRAFT_CHANNELS,
  type Proposal,
  type ProposalAction,
} from "../proposals-api";

/** What an action would send in the user's name, or write into a calendar. */
export type ProposalDraft = {
  /** The action's place on its card. */
  index: number;
  action: ProposalAction;
} & ({ variant: "mail" | "message" } | { variant: "event"; event: PreparedEvent });

const isOneOf = (list: readonly string[], value: string | undefined) => list.some((one) => one === value);

/** The drafts of a card, in the order of its actions. */
export function readDrafts({ actions, evidence }: Proposal): ProposalDraft[] {
  return actions.flatMap((action, index): ProposalDraft[] => {
    const { kind, channel, event } = action;
    if (kind === "draft_reply") {
      return [{ index, action, variant: isOneOf(MESSAGE_DRAFT_CHANNELS, channel) ? "message" : "mail" }];
    }
    if (!event || !isOneOf(EVENT_DRAFT_ACTION_KINDS, kind)) return [];
    return [{ index, action, variant: "event", event: preparedEvent(event, evidence) }];
  });
}

/** A draft that is kept by the service can be changed there before anybody sends it. */
export const isSavedDraft = ({ variant, action }: ProposalDraft): boolean =>
  variant === "event" || isOneOf([...MAIL_DRAFT_CHANNELS, ...MESSAGE_DRAFT_CHANNELS], action.channel);

/* An event that takes whole days ends on the day after its last one. People name the last one. */

export function moveDay(date: string, days: number): string {
  const day = parseDateKey(date);
  return day ? dateKey(addDays(day, days)) : date;
}

/** The last day of an event that takes whole days. A single day may come without an end of its own. */
function lastDay(start: string, end: string): string {
  const last = moveDay(end, -1);
  return last < start ? start : last;
}

/** When an event begins and ends, as people say it. */
export function shownTimes({ start, end, all_day }: EventTimes): { start: string; end: string } {
  if (!all_day) return { start, end };
  const day = start.slice(0, 10);
  return { start: day, end: end && lastDay(day, end.slice(0, 10)) };
}
