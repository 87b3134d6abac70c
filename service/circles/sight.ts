import { type Area, type Grants, type Needs, reaches } from "./rights";

/**
 * What ORVIK makes of its owner's life (answers, briefs, tasks, cards) is drawn from several areas, and a member sees it
 * only where all of them are open. The tools, sources, channels and fields that stand in a thing tell where it comes
 * from; what they don't tell, it names itself in `areas`.
 */

/** An area, or what no member is ever let into, such as the owner's files. */
export type Origin = Area | "private";

/** How tools, sources and channels are called. What is called otherwise is private. */
const names: readonly (readonly [RegExp, Origin | null])[] = [
  [/^(outlook_)?calendar|^(event|invite|meeting)$/, "calendar"],
  [/mail|^(outlook|uae_bills)/, "mail"],
  [/^(chat$|messenger|telegram|tg_|whatsapp|wa_)/, "messengers"],
  [/contact/, "contacts"],
  [/memor(y|ies)$/, "memory"],
  [/reminder|renewal|task|watch|^web_order$/, "tasks"],
  [/^needs_you$/, "needs_you"],
  // Open to everybody, or made for the answer alone.
  [/^(create_document|dubai_transit|fetch|image|maps|prayer|travel|uae_ride|web_search)/, null],
];

/** What a line tells of that explains a card. */
const lineKinds = new Map<unknown, Origin>([
  ["mail", "mail"],
  ["chat", "messengers"],
  ["meeting", "calendar"],
  ["clash", "calendar"],
  ["free_slot", "calendar"],
  ["notes", "memory"],
]);

const anywhere = ["calendar", "tasks", "mail", "messengers"] as const;

/** What fields tell of, whatever stands in them. */
const fields: Readonly<Record<string, readonly Origin[]>> = {
  agenda: ["calendar"],
  before: ["calendar"],
  event: ["calendar"],
  event_title: ["calendar"],
  tomorrow: ["calendar"],
  weather: ["calendar"],
  bills: ["mail"],
  follow_ups: ["mail"],
  mail: ["mail"],
  notes: ["mail"],
  chats: ["messengers"],
  contact: ["contacts"],
  contacts: ["contacts"],
  vip: ["contacts"],
  renewals: ["tasks"],
  promises: ["needs_you", "mail", "messengers"],
  prompt: ["private"],
  // Plain sentences and sums.
  actions: anywhere,
  done: anywhere,
  focus: anywhere,
  highlights: anywhere,
  stats: anywhere,
  tasks: anywhere,
};

function originOf(name: string): Origin | null {
  const known = names.find(([pattern]) => pattern.test(name));
  return known ? known[1] : "private";
}

/** The area of a tool, a source or a channel, if it has any. */
export function areaOf(name = ""): Area | undefined {
  const origin = originOf(name);
  return origin && origin !== "private" ? origin : undefined;
}

/** What a member needs who does something with it. What has no area is the owner's alone. */
export function needsFor(name: string | undefined, level: Grants[Area]): Needs {
  const area = areaOf(name);
  return area ? { [area]: level } : {};
}

/** What a part says of itself. */
function ownOrigins(part: unknown): Origin[] {
  const { areas, channel, kind, orvik_item, reminder, source, tool, tool_name } = Object(part);
  return [areas, channel, orvik_item, reminder && "reminder", source, tool, tool_name]
    .flat()
    .flatMap((name) => (typeof name === "string" ? (originOf(name) ?? []) : []))
    .concat(lineKinds.get(kind) ?? []);
}

/** All that a thing was drawn from. */
export function areasOf(made: unknown): ReadonlySet<Origin> {
  const found = new Set<Origin>();
  JSON.stringify(made, (field, part) => {
    for (const origin of [...(fields[field] ?? []), ...ownOrigins(part)]) found.add(origin);
    return part;
  });
  return found;
}

/** A copy without the parts that are closed: entries of lists, and fields. */
export function withoutParts<Made>(
  made: Made,
  isClosed: (origins: readonly Origin[], part: unknown) => boolean,
): Partial<Made> {
  return JSON.parse(
    JSON.stringify(made, (field, whole) => {
      const stays = (part: unknown) => !isClosed([...(fields[field] ?? []), ...ownOrigins(part)], part);
      if (Array.isArray(whole)) return whole.filter(stays);
      return stays(whole) ? whole : undefined;
    }),
  );
}

const isOpen = (grants: Grants | null) => (origin: Origin) =>
  origin === "private" ? !grants : reaches(grants, { [origin]: "view" });

/** Whether everything is open to whoever asks that a thing was drawn from. */
export const sees = (grants: Grants | null, made: unknown): boolean =>
  !grants || [...areasOf(made)].every(isOpen(grants));

/** What is left of a thing for whoever asks. */
export const openPartsOf = <Made>(grants: Grants | null, made: Made): Partial<Made> =>
  withoutParts(made, (origins) => !origins.every(isOpen(grants)));
