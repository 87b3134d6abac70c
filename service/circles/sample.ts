/*
 * Builds the two circles that the store starts with, one owned by omar and one by maya. Members
 * and invites get their levels from a preset or from the assistant's levels with some replaced,
 * and their times count from the given clock. The activity is made once per call and split between
 * the circles.
 */
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { cast, type Person } from "~/service/sample/cast";
import { type Invite, newLink } from "./invites";
import { type Access, type Grants, presetGrants } from "./rights";
import { sampleActivity } from "./sample/activity";
import type { Circle, Member } from "./store";

const { assistant, family } = presetGrants;
const asAssistant: Access = { preset: "assistant", grants: assistant };
const asFamily: Access = { preset: "family", grants: family };
/**
 * What isn't named stays as the assistant has it: with messengers, contacts and needs_you set to
 * view, calendar, tasks, mail and chat remain at prepare and memory at off.
 */
const by = (levels: Partial<Grants>): Access => ({ preset: "custom", grants: { ...assistant, ...levels } });

/**
 * The grants are copied, so a change to one member's levels doesn't reach the shared preset table.
 */
function member(owner: Person, person: Person, { preset, grants }: Access, { paused = false } = {}): Member {
  const id = `cm_${idOf(owner.id, person.id)}`;
  return {
    id,
    accountId: person.id,
    preset,
    grants: { ...grants },
    paused,
    notifyCards: true,
    seenAt: 0,
  };
}

/** Maya minds Omar's desk; her partner, her husband and her assistant have a part in her own. */
export function sampleCircles(clock: Clock): Circle[] {
  const { maya, omar, lina, karim, dalia, yusuf, dina } = cast;
  const activity = sampleActivity(clock);

  // The expiry is written after the new link's fields and so replaces any that came with them.
  const invite = (person: Person, access: Access, lastDay: number): Invite => ({
    ...access,
    ...newLink(clock),
    id: idOf("invite", person.id),
    email: person.email,
    expiresAt: Date.parse(clock.since(lastDay, "09:30")),
    isUsed: false,
  });

  return [
    {
      ownerId: omar.id,
      sendsEnabled: false,
      members: [member(omar, maya, by({ messengers: "view", contacts: "view", needs_you: "view" }))],
      invites: [],
      activity: activity.omar,
    },
    {
      ownerId: maya.id,
      sendsEnabled: true,
      members: [
        member(maya, lina, by({ calendar: "send", contacts: "view", memory: "prepare" })),
        member(maya, karim, asFamily),
        member(maya, dalia, asAssistant, { paused: true }),
      ],
      invites: [invite(yusuf, asAssistant, 5), invite(dina, asFamily, -8)],
      activity: activity.maya,
    },
  ];
}
