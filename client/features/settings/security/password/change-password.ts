import { passwordChange } from "~/client/api/auth";
import { isApiError } from "~/client/api/errors";
import { getMe } from "~/client/api/me";
import { showNotice } from "~/client/api/notices";
import { refreshSession } from "~/client/api/session/refresh";
import { isStepUpUnanswered, stepUpWithRefresh } from "~/client/api/step-up";
import { AuthSessionStore } from "~/client/stores/session";

interface PasswordChange {
  old_password: string;
  new_password: string;
}

/** Nobody knows whether the password was changed. */
export class UnknownOutcome extends Error {}

/**
 * Changes the password. Should the answer get lost, the session tells what became of it: a new password ends the one
 * that it was changed in.
 */
export async function changePassword(change: PasswordChange): Promise<void> {
  try {
    await stepUpWithRefresh(passwordChange, change, "password");
  } catch (error) {
    if (!isStepUpUnanswered(error) || !(await hasSessionEnded())) throw error;
    await goOnWithNewSession();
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

async function goOnWithNewSession(): Promise<void> {
  const { status } = await refreshSession();
  // The new session got lost with the answer. Whoever has to sign in now learns with which password.
  if (status === "signed-out") await showNotice("success", "settings:security.passwordSaved");
}
