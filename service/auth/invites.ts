import { randomInt } from "node:crypto";
import type { Clock } from "~/service/core/clock";
import { Refusal } from "~/service/core/refusal";

const validMs = 30 * 24 * 60 * 60 * 1000;

/** Sign-up is by invitation. There is always one open code: using it makes the next. */
export function createInvites(clock: Clock) {
  const open = new Map<string, { validUntil: number }>();

  function invite() {
    const code = Array.from({ length: 8 }, () => String.fromCharCode(65 + randomInt(26))).join("");
    open.set(code, { validUntil: clock.now() + validMs });
    return code;
  }

  function isValid(code: string) {
    return (open.get(code)?.validUntil ?? 0) > clock.now();
  }

  const invites = {
    current: () => [...open.keys()].find(isValid) ?? invite(),
    /** Why nobody can sign up with this code, if it is missing, unknown, used or outdated. */
    problemWith(code: string | undefined) {
      if (code === undefined) return "invite_required";
      return isValid(code) ? null : "invite_invalid";
    },
    check(code: string | undefined) {
      const problem = invites.problemWith(code);
      if (problem) throw new Refusal(403, { code: problem });
    },
    use(code: string | undefined) {
      invites.check(code);
      if (code !== undefined) open.delete(code);
    },
  };
  return invites;
}
