import { covers } from "~/service/core/covers";
import { Refusal } from "~/service/core/refusal";

export const areas = [
  "calendar",
  "tasks",
  "mail",
  "messengers",
  "contacts",
  "memory",
  "needs_you",
  "chat",
] as const;
export const levels = ["off", "view", "prepare", "send"] as const;

export type Area = (typeof areas)[number];

/** How far an owner lets a member into each area. */
export type Grants = Record<Area, (typeof levels)[number]>;

/** Where something is sent or changed outside of ORVIK, in the owner's name. */
export const ownersAreas = ["calendar", "mail", "messengers"] as const satisfies Area[];

/** The levels that come with a named preset. */
// biome-ignore format: reads best as a table
export const presetGrants = {
  assistant: { calendar: "prepare", tasks: "prepare", mail: "prepare", messengers: "prepare", contacts: "prepare", memory: "off", needs_you: "prepare", chat: "prepare" },
  family: { calendar: "view", tasks: "prepare", mail: "off", messengers: "off", contacts: "view", memory: "off", needs_you: "prepare", chat: "prepare" },
} satisfies Record<string, Grants>;

/** What somebody is let into: the levels that came with a preset, or that the owner chose. */
export type Access = { preset: keyof typeof presetGrants | "custom"; grants: Grants };

/** Levels of which a member needs any one. */
export type Needs = Partial<Grants>;

type Method = "GET" | "POST" | "PUT" | "PATCH" | "DELETE" | "any";

/**
 * Who may do what in an owner's circle, for an address and all below it; "*" stands for one segment. The first row that
 * fits counts, and what no row names is the owner's alone.
 */
// biome-ignore format: reads best as a table
const rights: readonly [Method, path: string, who: Needs | "member" | "owner"][] = [
  ["GET", "/v1/events", "member"],
  ["GET", "/v1/connections", { calendar: "view", mail: "view", messengers: "view" }],

  ["GET", "/v1/conversations", { chat: "view" }],
  ["POST", "/v1/conversations/channel", "owner"],
  ["POST", "/v1/conversations", { chat: "view" }],
  ["DELETE", "/v1/conversations/*/sends", { chat: "view" }],
  ["GET", "/v1/media/*", { chat: "view", mail: "prepare" }],
  ["POST", "/v1/media", { mail: "prepare" }],

  ["GET", "/v1/briefs", { tasks: "view" }],
  ["GET", "/v1/tasks", { tasks: "view" }],
  ["POST", "/v1/tasks/*/chat", { chat: "view" }],
  ["PATCH", "/v1/tasks", { tasks: "prepare" }],
  ["DELETE", "/v1/tasks/*", { tasks: "prepare" }],
  ["GET", "/v1/renewals", { tasks: "view" }],
  ["any", "/v1/renewals", { tasks: "prepare" }],

  ["GET", "/v1/proposals", { needs_you: "view", mail: "prepare", messengers: "prepare", calendar: "prepare" }],
  ["POST", "/v1/proposals/prepare", { mail: "prepare", messengers: "prepare", calendar: "prepare" }],
  ["POST", "/v1/proposals/*/fix", "owner"],
  ["POST", "/v1/proposals/*/holiday", "owner"],
  ["any", "/v1/proposals/*/*", { needs_you: "prepare", mail: "prepare", messengers: "prepare", calendar: "prepare" }],

  ["GET", "/v1/mail", { mail: "view" }],
  ["POST", "/v1/mail/sync", { mail: "view" }],
  ["POST", "/v1/mail/messages/*/remind", { mail: "prepare" }],
  ["POST", "/v1/mail/messages/*/snooze", { mail: "prepare" }],
  ["any", "/v1/mail/follow-ups", { mail: "prepare" }],
  ["POST", "/v1/mail/messages/*/read", { mail: "send" }],
  ["POST", "/v1/mail/read-all", { mail: "send" }],
  ["POST", "/v1/mail/send", { mail: "send" }],
  ["POST", "/v1/mail/spam-analysis", "owner"],

  ["GET", "/v1/messenger", { messengers: "view" }],
  ["POST", "/v1/messenger/*/dialogs/*/messages/*/transcript", { messengers: "view" }],
  ["POST", "/v1/messenger/*/dialogs/*/messages/*/remind", { messengers: "prepare" }],
  ["POST", "/v1/messenger/*/dialogs/*/snooze", { messengers: "prepare" }],
  ["any", "/v1/messenger/*/follow-ups", { messengers: "prepare" }],
  ["any", "/v1/messenger/*/dialogs", { messengers: "send" }],

  ["GET", "/v1/calendar/events", { calendar: "view" }],
  ["POST", "/v1/calendar/events", { calendar: "send" }],
  ["any", "/v1/calendar/events/*/*", { calendar: "send" }],
  ["DELETE", "/v1/schedules", { calendar: "send" }],

  ["GET", "/v1/contacts", { contacts: "view" }],
  ["POST", "/v1/contacts/import", "owner"],
  ["any", "/v1/contacts/*", { contacts: "prepare" }],
  ["POST", "/v1/contacts", { contacts: "prepare" }],
  ["any", "/v1/meetings", "owner"],
  ["any", "/v1/mcp", "owner"],
  ["any", "/v1/first-scan", "owner"],
  ["GET", "/v1/memories", { memory: "view" }],
  ["POST", "/v1/memories/*/keep", "owner"],
  ["any", "/v1/memories/*", { memory: "prepare" }],
  ["POST", "/v1/memories", { memory: "prepare" }],
];

/** Refuses a member whom the owner hasn't let far enough for this request. */
export function checkCircleRight(grants: Grants, method: string, path: string) {
  const right = rights.find(([known, pattern]) => [method, "any"].includes(known) && covers(pattern, path));
  const who = right?.[2] ?? "owner";
  if (who === "owner") throw notAllowed();
  if (who !== "member") expectLevel(grants, who);
}

/**
 * For routes where it depends on the request's content what a member needs. In the user's own space, where there are
 * no grants, everything is allowed.
 */
export function expectLevel(grants: Grants | null, needs: Needs) {
  if (!reaches(grants, needs)) throw notAllowed();
}

export function reaches(grants: Grants | null, needs: Needs): boolean {
  if (!grants) return true;
  return areas.some((area) => {
    const needed = needs[area];
    return needed && levels.indexOf(grants[area]) >= levels.indexOf(needed);
  });
}

/** What is left of the levels while nobody may act as the owner. */
export function withoutSends(grants: Grants): Grants {
  const left = { ...grants };
  for (const area of areas) if (left[area] === "send") left[area] = "prepare";
  return left;
}

const notAllowed = () => new Refusal(403, { code: "circle_not_allowed" });
