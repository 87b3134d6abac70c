import type { Account } from "~/service/account/accounts";
import type { Session } from "~/service/auth/sessions";
import { Refusal } from "~/service/core/refusal";

/** Whatever lies below it is open to staff alone, who have signed in with their second factor. */
export const adminPath = "/v1/admin";

export function expectStaff(user: Account, session: Session) {
  if (!user.isStaff) throw new Refusal(403, { code: "admin_required" });
  if (!session.mfa) throw new Refusal(403, { code: "admin_mfa_required" });
}
