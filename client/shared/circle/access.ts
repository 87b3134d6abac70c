/*
 * Decides what the user may open or do in the space that the page is in. A membership id and a
 * list of memberships are resolved to an access value; two tables name the area and level that a
 * right or a screen needs, and one check compares the two. An unknown or paused membership goes
 * through the same check with each level off, so callers need no branch for it.
 */
import { type CircleMembership, isPaused, ownerName } from "./circles-api";
import {
  type AccessLevel,
  CIRCLE_AREAS,
  type CircleArea,
  type CircleGrants,
  levelAtLeast,
  presetGrants,
} from "./levels";

/** The space that the page is in: the user's own, or the circle of somebody who let the user in. */
export type CircleAccess =
  | { kind: "own" }
  /** Without `known` there is no such membership, or it is paused; then nothing is allowed. */
  | { kind: "circle"; known: boolean; ownerName: string | undefined; levels: CircleGrants };

/**
 * One shared object, so the own space keeps the same reference between calls, while a circle gets
 * a new object from each call.
 */
export const OWN_CIRCLE_ACCESS: CircleAccess = { kind: "own" };

export function resolveCircleAccess(
  membershipId: string | null,
  memberships: readonly CircleMembership[] = [],
): CircleAccess {
  if (membershipId === null) return OWN_CIRCLE_ACCESS;
  const membership = memberships.find(({ id }) => id === membershipId);
  // An unknown id still gives a circle, never the own space: falling back to "own" would allow
  // everything. A paused membership keeps its owner's name but not its levels.
  const known = membership !== undefined && !isPaused(membership);
  return {
    kind: "circle",
    known,
    ownerName: membership && ownerName(membership),
    levels: known ? grantedLevels(membership) : presetGrants("custom"),
  };
}

/**
 * Lowers "send" to "prepare" while the owner's switch is off: mail "send" and calendar "view"
 * become "prepare" and "view". The stored grants stay as they are, because the change is made on a
 * copy; the record may come from the query cache.
 */
function grantedLevels({ grants, sends_enabled }: CircleMembership): CircleGrants {
  if (sends_enabled) return grants;
  const levels = { ...grants };
  for (const area of CIRCLE_AREAS) if (levels[area] === "send") levels[area] = "prepare";
  return levels;
}

/**
 * Pairs of an area and the lowest level that will do. They are alternatives, not conditions that
 * must all hold.
 */
type Needs = readonly (readonly [CircleArea, AccessLevel])[];

/** Rights that only the user's own space gives. */
const ownSpace: Needs = [];

/** What each right needs in a circle; any one of several is enough. */
const CAPABILITY_REQUIREMENTS = {
  "tasks.write": [["tasks", "prepare"]],
  reminders: [["tasks", "prepare"]],
  "contacts.write": [["contacts", "prepare"]],
  "memory.write": [["memory", "prepare"]],
  "contacts.view": [["contacts", "view"]],
  "memory.view": [["memory", "view"]],
  "tasks.view": [["tasks", "view"]],
  "needsYou.view": [["needs_you", "view"]],
  "mail.write": [["mail", "prepare"]],
  "messengers.write": [["messengers", "prepare"]],
  "calendar.write": [["calendar", "prepare"]],
  "mail.followUps": [["mail", "prepare"]],
  "messengers.followUps": [["messengers", "prepare"]],
  "needsYou.act": [["needs_you", "prepare"]],
  "chat.ownAccount": ownSpace,
  "chat.files": ownSpace,
  "chat.mention": [["contacts", "view"]],
  "chat.manage": ownSpace,
  "chat.approveForOwner": [["chat", "send"]],
  owner: ownSpace,
  "mail.change": [["mail", "send"]],
  "messengers.change": [["messengers", "send"]],
  "calendar.change": [["calendar", "send"]],
  "mail.send": [["mail", "send"]],
  "messengers.send": [["messengers", "send"]],
  "calendar.send": [["calendar", "send"]],
} satisfies Record<string, Needs>;
export type CircleCapability = keyof typeof CAPABILITY_REQUIREMENTS;

/**
 * Contacts alone open the memory screen, even with memory "off", as either of its two entries is
 * enough.
 */
const SCREEN_REQUIREMENTS = {
  chat: [["chat", "view"]],
  feed: [["tasks", "view"]],
  proactivity: [["needs_you", "view"]],
  mail: [["mail", "view"]],
  messenger: [["messengers", "view"]],
  calendar: [["calendar", "view"]],
  memory: [
    ["contacts", "view"],
    ["memory", "view"],
  ],
  storage: ownSpace,
  meetings: ownSpace,
  integrations: ownSpace,
} satisfies Record<string, Needs>;
/**
 * Taken from the table's keys, which `satisfies` keeps literal, so a new entry above extends this
 * type too.
 */
export type CircleScreen = keyof typeof SCREEN_REQUIREMENTS;

export const circleAllows = (access: CircleAccess, capability: CircleCapability): boolean =>
  grants(access, CAPABILITY_REQUIREMENTS[capability]);

export const screenAllows = (access: CircleAccess, screen: CircleScreen): boolean =>
  grants(access, SCREEN_REQUIREMENTS[screen]);

function grants(access: CircleAccess, needs: Needs): boolean {
  // The own space is let through before `levels` is read, which it doesn't have. In a circle an
  // empty list of needs gives false, since `some` finds nothing in it; that is what closes the
  // `ownSpace` entries to members.
  return access.kind === "own" || needs.some(([area, level]) => levelAtLeast(access.levels[area], level));
}
