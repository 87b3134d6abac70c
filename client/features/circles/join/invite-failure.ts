/*
 * Sorts the errors of previewing or accepting an invite by their API code: dead for good, mendable
 * by the user, or anything else with a general message.
 */
import { errorMessageKey } from "~/client/api/error-texts";
import { errorBodyString, isApiError } from "~/client/api/errors";
import type { TextKey } from "~/client/i18n/catalogue";

/** Why an invite leads nowhere for whoever opened it. */
export type DeadInviteReason = "invalid" | "expired" | "self";

/** Why somebody can't join as they are; they can mend it and try again. */
export type JoinFailure =
  | { kind: "mismatch"; invitedEmail: string | undefined }
  | { kind: "unverified" }
  | { kind: "other"; messageKey: TextKey };

type InviteFailure = { kind: "dead"; reason: DeadInviteReason } | JoinFailure;

const deadInviteCodes = new Map<string, DeadInviteReason>([
  ["circle_invite_invalid", "invalid"],
  ["circle_invite_expired", "expired"],
  ["circle_invite_self", "self"],
]);

export function classifyInviteFailure(error: unknown): InviteFailure {
  // An error that isn't from the API gets an empty code, matches none of the cases and ends as
  // "other".
  const code = isApiError(error) ? error.code : "";
  const reason = deadInviteCodes.get(code);
  if (reason) return { kind: "dead", reason };
  if (code === "circle_email_unverified") return { kind: "unverified" };
  if (code !== "circle_invite_email_mismatch") return { kind: "other", messageKey: errorMessageKey(error) };
  // The address is undefined when the error's body doesn't name one, so callers must do without
  // it.
  return { kind: "mismatch", invitedEmail: errorBodyString(error, "invited_email") };
}

/**
 * The classification above would call this code "other", so it has to be asked about separately.
 */
export const isMemberAlready = (error: unknown) =>
  isApiError(error) && error.code === "circle_already_member";
