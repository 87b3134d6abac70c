import { randomInt } from "node:crypto";
import { normalizeEmail } from "~/service/account/accounts";
import { linkProblem } from "~/service/circles/invites";
import type { Circles } from "~/service/circles/store";
import type { Clock } from "~/service/core/clock";
import { Refusal } from "~/service/core/refusal";

const validMs = 30 * 24 * 60 * 60 * 1000;

/** What a new account brings along: a code, or the link of an invite to somebody's circle. */
type Invitation = { invite_code?: string; circle_invite?: string };

/**
 * Sign-up is by invitation. There is always one open code: using it makes the next. The link of a circle is good for
 * the address that it was sent to, and it is still there for joining.
 */
export function createInvites(clock: Clock, circles: Circles) {
  const open = new Map<string, { validUntil: number }>();

  function invite() {
    const code = Array.from({ length: 8 }, () => String.fromCharCode(65 + randomInt(26))).join("");
    open.set(code, { validUntil: clock.now() + validMs });
    return code;
  }

  function isValid(code: string) {
    return (open.get(code)?.validUntil ?? 0) > clock.now();
  }

  function circleProblem(token: string, email: string) {
    const invite = circles.findInvite(token)?.invite;
    const isSentHere = invite?.email === normalizeEmail(email);
    return linkProblem(invite, clock) ?? (isSentHere ? null : "invite_invalid");
  }

  const invites = {
    current: () => [...open.keys()].find(isValid) ?? invite(),
    /** Why nobody can sign up with what they bring, if it is missing, unknown, used or outdated. */
    problemWith({ invite_code: code, circle_invite }: Invitation, email: string) {
      if (circle_invite !== undefined) return circleProblem(circle_invite, email);
      if (code === undefined) return "invite_required";
      return isValid(code) ? null : "invite_invalid";
    },
    check(invitation: Invitation, email: string) {
      const problem = invites.problemWith(invitation, email);
      if (problem) throw new Refusal(403, { code: problem });
    },
    use(invitation: Invitation, email: string) {
      invites.check(invitation, email);
      if (invitation.invite_code !== undefined) open.delete(invitation.invite_code);
    },
  };
  return invites;
}
