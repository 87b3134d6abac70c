import type { SignedInEnv } from "~/service/auth/signed-in";
import { Refusal } from "~/service/core/refusal";

/** Who asks, and whose space it is. */
export type Space = Pick<SignedInEnv["Variables"], "account" | "grants">;

/** Lists show what is off-limits to its owner alone, and only if they want to see it. */
export const seesOffLimits = ({ account, grants }: Space): boolean =>
  !grants && account.preferences.off_limits_hidden === false;

/** The owner can open whatever they keep off-limits, a member of their circle can't. */
export function expectInSight({ grants }: Space, isOffLimits: boolean) {
  if (grants && isOffLimits) throw new Refusal(403, { code: "off_limits" });
}
