import { z } from "zod";
import { isApiError } from "~/client/api/errors";
import { getMe } from "~/client/api/me";
import { refreshSession } from "~/client/api/session/refresh";
import { defineStepUp, isStepUpUnanswered, stepUpWithRefresh } from "~/client/api/step-up";
import { AuthSessionStore } from "~/client/base/session";

interface PasswordChange {
  old_password: string;
  new_password: string;
}

const passwordChange = defineStepUp<PasswordChange>({
  name: "passwordChange",
  path: "/v1/auth/password/change",
  answer: z.unknown(),
  refreshes: ["/v1/auth/mfa"],
});

/** Nobody knows whether the password was changed. */
export class UnknownOutcome extends Error {}

/**
 * Changes the password. Should the answer get lost, the session tells what became of it: a new password ends the one
 * that it was changed in. Resolves to whether the user is still signed in.
 */
export async function changePassword(change: PasswordChange): Promise<boolean> {
  try {
    await stepUpWithRefresh(passwordChange, change, "password");
    return true;
  } catch (error) {
    if (!isStepUpUnanswered(error) || !(await hasSessionEnded())) throw error;
    // The new session may have got lost with the answer.
    return (await refreshSession()).status !== "signed-out";
  }
}

async function hasSessionEnded(): Promise<boolean> {
  const { token } = AuthSessionStore.getState();
  try {
    await getMe({ auth: "no-refresh", headers: { Authorization: `Bearer ${token}` } });
    return false;
  } catch (error) {
    // A token that has run out says nothing about its session.
    if (isApiError(error) && error.status === 401 && error.code !== "token_expired") return true;
    throw new UnknownOutcome();
  }
}
