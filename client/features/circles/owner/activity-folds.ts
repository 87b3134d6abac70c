import type { KeyIn } from "~/client/i18n/catalogue";
import type { CircleArea } from "~/client/shared/circle/levels";
import type { CircleActivityItem } from "../circle-api";

/** A line of the log as it is shown. */
interface ActivityEntry {
  /** What was done, or the newest of a burst. */
  item: CircleActivityItem;
  /** All that a burst of changes consists of; null for a single thing. */
  burst: readonly CircleActivityItem[] | null;
}

type LineKey = KeyIn<"circle">;

/** What a member does as the owner, and how the log says it. Only this comes in bursts. */
const actsAsOwner: Partial<
  Record<CircleArea, Partial<Record<CircleActivityItem["verb"], LineKey | undefined>>>
> = {
  mail: {
    sent: "activity.sends.mail.sent",
    changed: "activity.sends.mail.changed",
    deleted: "activity.sends.mail.deleted",
  },
  messengers: {
    sent: "activity.sends.messengers.sent",
    changed: "activity.sends.messengers.changed",
    deleted: "activity.sends.messengers.deleted",
  },
  calendar: {
    added: "activity.sends.calendar.added",
    changed: "activity.sends.calendar.changed",
    deleted: "activity.sends.calendar.deleted",
  },
};

/** What was changed in a messenger, by the last part of the action's name, where it wasn't a message's text. */
const messengerChanges = new Map<string | undefined, LineKey>([
  ["react", "activity.sends.messengers.react"],
  ["pin", "activity.sends.messengers.chat"],
  ["archive", "activity.sends.messengers.chat"],
  ["read", "activity.sends.messengers.chat"],
]);

const actKey = ({ area, verb }: CircleActivityItem) => (area ? actsAsOwner[area]?.[verb] : undefined);

/** The text of one line. It takes the member's name. */
export function activityLineKey(item: CircleActivityItem): LineKey {
  const { area, verb, action } = item;
  if (area === null && verb === "changed") return "activity.verbs.accessChanged";
  const messengerChange = messengerChanges.get(action.split(".").at(-1));
  if (area === "messengers" && verb === "changed" && messengerChange) return messengerChange;
  return actKey(item) ?? `activity.verbs.${verb}`;
}

/** More lines than this, none older than the first by more than this time, are one burst. */
const burstSize = 5;
const burstMs = 10 * 60_000;

/** The log with its bursts gathered. The newest comes first. */
export function foldCircleActivity(items: readonly CircleActivityItem[]): ActivityEntry[] {
  const entries: ActivityEntry[] = [];
  let next = 0;
  for (const [index, item] of items.entries()) {
    if (index < next) continue;
    const run = runFrom(items, index);
    const burst = run.length > burstSize ? run : null;
    entries.push({ item, burst });
    next = index + (burst?.length ?? 1);
  }
  return entries;
}

function runFrom(items: readonly CircleActivityItem[], start: number): readonly CircleActivityItem[] {
  let end = start;
  while (isSameRun(items[start], items[end])) end++;
  return items.slice(start, end);
}

function isSameRun(first?: CircleActivityItem, item?: CircleActivityItem): boolean {
  if (!first || !item || !actKey(item) || item.member_name !== first.member_name) return false;
  // A time that can't be read ends no run.
  return !(Date.parse(first.at) - Date.parse(item.at) > burstMs);
}
