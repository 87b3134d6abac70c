import { randomInt } from "node:crypto";
import { type Account, normalizeEmail } from "~/service/account/accounts";
import { linkProblem } from "~/service/circles/invites";
import type { Circles } from "~/service/circles/store";
import { type Clock, dayMs } from "~/service/core/clock";
import { Refusal } from "~/service/core/refusal";

/** A code with which so many people can sign up. */
export type InviteCode = {
  readonly code: string;
  note: string;
  maxUses: number;
  /** The newest first. */
  uses: { accountId: string; usedAt: number }[];
  expiresAt: number | null;
  revokedAt: number | null;
  readonly createdAt: number;
};

type NewInviteCode = Pick<InviteCode, "note" | "maxUses" | "expiresAt">;

/** What a new account brings along: a code, or the link of an invite to somebody's circle. */
type Invitation = { invite_code?: string; circle_invite?: string };

/** There is always one for whoever tries the service on this machine. */
const openCode = { note: "Shown with the sent mail", maxUses: 1 };
const openCodeMs = 30 * dayMs;

type InvitesOptions = { clock: Clock; circles: Circles; sample: InviteCode[] };

/**
 * Sign-up is by invitation. The link of a circle is good for the address that it was sent to, and it is still there for
 * joining.
 */
export function createInvites({ clock, circles, sample }: InvitesOptions) {
  const byCode = new Map(sample.map((invite) => [invite.code, invite]));

  const isOpen = ({ uses, maxUses, expiresAt, revokedAt }: InviteCode) =>
    revokedAt === null && uses.length < maxUses && (expiresAt === null || expiresAt > clock.now());

  function create(terms: NewInviteCode): InviteCode {
    const code = Array.from({ length: 8 }, () => String.fromCharCode(65 + randomInt(26))).join("");
    const invite = { ...terms, code, uses: [], revokedAt: null, createdAt: clock.now() };
    byCode.set(code, invite);
    return invite;
  }

  function codeProblem(code: string) {
    const invite = byCode.get(code);
    return invite && isOpen(invite) ? null : "invite_invalid";
  }

  function circleProblem(token: string, email: string) {
    const invite = circles.findInvite(token)?.invite;
    const isSentHere = invite?.email === normalizeEmail(email);
    return linkProblem(invite, clock) ?? (isSentHere ? null : "invite_invalid");
  }

  const invites = {
    /** The newest first. */
    all: () => [...byCode.values()].sort((one, other) => other.createdAt - one.createdAt),
    create,
    current(): string {
      const open = invites.all().find((invite) => invite.note === openCode.note && isOpen(invite));
      return (open ?? create({ ...openCode, expiresAt: clock.now() + openCodeMs })).code;
    },
    /** Why nobody can sign up with what they bring, if it is missing, unknown, used up or outdated. */
    problemWith({ invite_code: code, circle_invite }: Invitation, email: string) {
      if (circle_invite !== undefined) return circleProblem(circle_invite, email);
      return code === undefined ? "invite_required" : codeProblem(code);
    },
    check(invitation: Invitation, email: string) {
      const problem = invites.problemWith(invitation, email);
      if (problem) throw new Refusal(403, { code: problem });
    },
    /** Notes who has signed up with what was checked before. */
    use({ invite_code: code = "" }: Invitation, { id }: Account) {
      byCode.get(code)?.uses.unshift({ accountId: id, usedAt: clock.now() });
    },
    /** An open code that has let somebody in is revoked, so that it stays known who. Any other is deleted. */
    end(code: string): "revoke" | "delete" {
      const invite = byCode.get(code);
      if (!invite) throw new Refusal(404);
      if (isOpen(invite) && invite.uses.length > 0) {
        invite.revokedAt = clock.now();
        return "revoke";
      }
      byCode.delete(code);
      return "delete";
    },
  };
  return invites;
}
