import { randomBytes, randomUUID } from "node:crypto";
import type { createAccounts } from "~/service/account/accounts";
import { type Clock, hourMs } from "~/service/core/clock";
import { Refusal } from "~/service/core/refusal";
import type { Invite } from "./invites";
import { type Access, type Area, type Grants, withoutSends } from "./rights";
import { sampleCircles } from "./sample";

export type Member = Access & {
  /** The membership's identifier: a request names it to act in the circle. */
  id: string;
  accountId: string;
  paused: boolean;
  /** Whether the member is told of the owner's cards. */
  notifyCards: boolean;
  /** When they last asked for something in the circle. */
  seenAt: number;
};

/** What a member did, as the owner reads it. */
export type Deed = {
  verb:
    | "joined"
    | "left"
    | "removed"
    | "opened"
    | "prepared"
    | "edited"
    | "sent"
    | "changed"
    | "deleted"
    | "approved"
    | "declined"
    | "added";
  /** None when it is about the membership itself. */
  area: Area | null;
  /** A dotted name. */
  action: string;
  /** What it was done to, such as a subject. */
  summary: string;
};

export type Activity = Deed & { id: string; memberName: string; at: number };

/** Whom an owner lets into their own space. */
export type Circle = {
  ownerId: string;
  /** Whether members may act as the owner. Until then they can only prepare what the owner sends. */
  sendsEnabled: boolean;
  members: Member[];
  invites: Invite[];
  /** The newest first. */
  activity: Activity[];
};

/** Somebody who comes back after this time opens the circle anew. */
const visitMs = hourMs;

export type Circles = ReturnType<typeof createCircles>;

export function createCircles(clock: Clock, accounts: ReturnType<typeof createAccounts>) {
  const circles = new Map(sampleCircles(clock).map((circle) => [circle.ownerId, circle]));

  function of(ownerId: string): Circle {
    const circle = circles.get(ownerId) ?? {
      ownerId,
      sendsEnabled: true,
      members: [],
      invites: [],
      activity: [],
    };
    circles.set(ownerId, circle);
    return circle;
  }

  const joinedBy = (accountId: string) =>
    [...circles.values()].flatMap((circle) =>
      circle.members.filter((member) => member.accountId === accountId).map((member) => ({ circle, member })),
    );

  function note({ activity }: Circle, accountId: string, deed: Deed) {
    const account = accounts.get(accountId);
    const memberName = account?.displayName ?? account?.email ?? "";
    activity.unshift({ ...deed, id: randomUUID(), memberName, at: clock.now() });
  }

  /** Notes what becomes of a membership. */
  const noteMember = (circle: Circle, { accountId }: Member, verb: Deed["verb"]) =>
    note(circle, accountId, { verb, area: null, action: `circle.${verb}`, summary: "" });

  return {
    of,
    joinedBy,
    noteMember,
    /** Notes what somebody does in an owner's space. What the owner does there is nobody's news. */
    note(ownerId: string, accountId: string, deed: Deed) {
      if (accountId !== ownerId) note(of(ownerId), accountId, deed);
    },

    /** Whose space a membership opens, and how far. It has to be there and not paused. */
    enter(accountId: string, membershipId: string): { ownerId: string; grants: Grants } {
      const joined = joinedBy(accountId).find(({ member }) => member.id === membershipId);
      if (!joined || joined.member.paused) throw new Refusal(403, { code: "circle_access_ended" });
      const { circle, member } = joined;
      if (clock.now() - member.seenAt > visitMs) noteMember(circle, member, "opened");
      member.seenAt = clock.now();
      return {
        ownerId: circle.ownerId,
        grants: circle.sendsEnabled ? member.grants : withoutSends(member.grants),
      };
    },

    findInvite(token: string) {
      const found = [...circles.values()].flatMap((circle) =>
        circle.invites.filter((invite) => invite.token === token).map((invite) => ({ circle, invite })),
      );
      return found[0];
    },
    /** Lets somebody in whose invite is in order, and uses it up. */
    join(circle: Circle, invite: Invite, accountId: string): Member {
      const { preset, grants } = invite;
      const member: Member = {
        id: `cm_${randomBytes(16).toString("hex")}`,
        accountId,
        preset,
        grants,
        paused: false,
        notifyCards: true,
        seenAt: clock.now(),
      };
      invite.isUsed = true;
      circle.members.push(member);
      noteMember(circle, member, "joined");
      return member;
    },

    handOut(accountId: string) {
      const { members, invites, activity } = of(accountId);
      const joined = joinedBy(accountId).map(({ member }) => member);
      return { members, invites: invites.map(({ token, ...invite }) => invite), activity, joined };
    },
    forget(accountId: string) {
      circles.delete(accountId);
      for (const { circle, member } of joinedBy(accountId)) {
        circle.members = circle.members.filter((one) => one !== member);
      }
    },
  };
}
