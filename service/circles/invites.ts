import { randomBytes } from "node:crypto";
import { type Clock, dayMs } from "~/service/core/clock";
import type { Access } from "./rights";

export type Invite = Access & {
  id: string;
  email: string;
  /** What the mailed link brings. Each sending makes a new one, and joining uses it up. */
  token: string;
  expiresAt: number;
  isUsed: boolean;
};

const validDays = 7;

export const newLink = (clock: Clock): Pick<Invite, "token" | "expiresAt"> => ({
  token: randomBytes(24).toString("base64url"),
  expiresAt: clock.now() + validDays * dayMs,
});

export const isExpired = ({ expiresAt }: Invite, clock: Clock) => expiresAt <= clock.now();

/** Why a link lets nobody in, if it doesn't: without an invite it was cancelled, or replaced by a newer one. */
export function linkProblem(invite: Invite | undefined, clock: Clock) {
  if (!invite || invite.isUsed) return "circle_invite_invalid";
  return isExpired(invite, clock) ? "circle_invite_expired" : null;
}

/** The mail that brings a link. */
export const inviteMail = ({ email, token }: Invite, ownerName: string, origin: string) => ({
  to: email,
  subject: `${ownerName} invites you to their ORVIK circle`,
  text: `The link shows what you will be able to do there. It works once, and for ${validDays} days.`,
  link: `${origin}/circle/join#t=${token}`,
});

/** An address of which only its owner recognises the name. */
export const maskEmail = (email: string) => email.replace(/^(.).*@/, "$1•••@");
