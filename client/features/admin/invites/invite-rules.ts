import { chatWebOrigin } from "~/client/base/build-settings";
import { authRoutes } from "~/client/base/paths";
import type { Invite } from "../endpoints/accounts";

const dayMs = 24 * 60 * 60 * 1000;

export type InviteStatus = "active" | "full" | "expired" | "revoked";

const isUsedUp = ({ uses, max_uses }: Invite) => uses >= max_uses;

/** Whether a code had run out at a moment. One that can't be read has no end. */
const isInviteExpiredAt = ({ expires_at }: Pick<Invite, "expires_at">, at: number): boolean =>
  expires_at !== null && Date.parse(expires_at) <= at;

/** A code that was revoked when it was of no more use ended by itself. */
export function inviteStatus(invite: Invite, now: number): InviteStatus {
  if (invite.revoked_at !== null) {
    if (isUsedUp(invite)) return "full";
    return isInviteExpiredAt(invite, Date.parse(invite.revoked_at)) ? "expired" : "revoked";
  }
  if (isInviteExpiredAt(invite, now)) return "expired";
  return isUsedUp(invite) ? "full" : "active";
}

/** Whoever has joined with a code stays on record, so it is only revoked. */
export const inviteEndAction = ({ uses }: Pick<Invite, "uses">, status: InviteStatus): "revoke" | "delete" =>
  status === "active" && uses > 0 ? "revoke" : "delete";

/** Where somebody signs up with the code: on the chat host, which may be this one. */
export function inviteLink(code: string): string {
  const link = new URL(authRoutes.signUp, chatWebOrigin || location.origin);
  link.searchParams.set("invite", code);
  return link.href;
}

/** How long a preset lasts. */
const presetDays = { "7d": 7, "30d": 30 } as const;

export const INVITE_EXPIRY_OPTIONS = ["never", "7d", "30d", "date"] as const;

/** The day on which a code of a preset ends, by the service's calendar. */
export const presetExpiry = (preset: keyof typeof presetDays, now: number): string =>
  new Date(now + presetDays[preset] * dayMs).toISOString().slice(0, 10);
