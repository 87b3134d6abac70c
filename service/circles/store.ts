import { Refusal } from "~/service/core/refusal";
import { type Grants, type presetGrants, withoutSends } from "./rights";
import { sampleCircles } from "./sample";

export type Member = {
  /** The membership's identifier: a request names it to act in the circle. */
  id: string;
  accountId: string;
  preset: keyof typeof presetGrants | "custom";
  grants: Grants;
  paused: boolean;
  /** Whether the member is told of the owner's cards. */
  notifyCards: boolean;
};

/** Whom an owner lets into their own space. */
export type Circle = {
  ownerId: string;
  /** Whether members may act as the owner. Until then they can only prepare what the owner sends. */
  sendsEnabled: boolean;
  members: Member[];
};

export function createCircles() {
  const circles = new Map(sampleCircles().map((circle) => [circle.ownerId, circle]));

  const joinedBy = (accountId: string) =>
    [...circles.values()].flatMap((circle) =>
      circle.members.filter((member) => member.accountId === accountId).map((member) => ({ circle, member })),
    );

  return {
    joinedBy,
    /** Whose space a membership opens, and how far. It has to be there and not paused. */
    enter(accountId: string, membershipId: string): { ownerId: string; grants: Grants } {
      const joined = joinedBy(accountId).find(({ member }) => member.id === membershipId);
      if (!joined || joined.member.paused) throw new Refusal(403, { code: "circle_access_ended" });
      const { circle, member } = joined;
      const grants = circle.sendsEnabled ? member.grants : withoutSends(member.grants);
      return { ownerId: circle.ownerId, grants };
    },
    handOut: (accountId: string) => ({
      members: circles.get(accountId)?.members ?? [],
      joined: joinedBy(accountId).map(({ member }) => member),
    }),
    forget(accountId: string) {
      circles.delete(accountId);
      for (const circle of circles.values()) {
        circle.members = circle.members.filter((member) => member.accountId !== accountId);
      }
    },
  };
}
