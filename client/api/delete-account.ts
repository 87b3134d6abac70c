import { create } from "zustand";
import { queryClient } from "~/client/base/query-cache";
import { AuthSessionStore } from "~/client/base/session";
import { sessionTransport } from "~/client/platform/bridge";
import { reportError } from "~/client/platform/report-error";
import { type AccountProof, accountDeletion } from "./account-data";
import { authRefresh, authWebRefresh } from "./auth";
import { isApiError } from "./errors";
import { getMe } from "./me";
import { showNotice } from "./notices";
import { changeSession } from "./session/refresh";
import { leaveDeletedAccount } from "./session/sign-out";
import { acceptTokenResponse, installCookieTokenResponse } from "./session/tokens";
import { clearDeletion, noteDeletion } from "./session/unsettled-deletion";
import { isStepUpUnanswered, sendStepUp } from "./step-up";

const DELETION_REQUEST_TIMEOUT_MS = 60_000;

type DeletionOutcome =
  | { kind: "deleted" }
  | { kind: "refused"; error: unknown }
  /** The answer got lost, and the account was there when the service was asked about it. */
  | { kind: "still-there" }
  /** The answer got lost, and nobody could be asked. */
  | { kind: "unknown" };

/** Whether an account is being deleted: one request at a time, however often it is asked for. */
export const AccountDeletionStore = create(() => ({ isRunning: false }));

/**
 * Deletes the user's account and takes them to where nobody is signed in, wherever they have gone meanwhile. Null
 * while an earlier request is under way.
 */
export async function deleteAccount(proof: AccountProof): Promise<DeletionOutcome | null> {
  if (AccountDeletionStore.getState().isRunning) return null;
  AccountDeletionStore.setState({ isRunning: true });
  try {
    // What the service refuses meanwhile waits for the outcome, and doesn't take the session for ended before that.
    return await changeSession(() => carryOut(proof));
  } catch (error) {
    return { kind: "refused", error };
  } finally {
    AccountDeletionStore.setState({ isRunning: false });
  }
}

async function carryOut(proof: AccountProof): Promise<DeletionOutcome> {
  noteDeletion();
  const outcome = await requestDeletion(proof);
  if (outcome.kind !== "unknown") clearDeletion();
  if (outcome.kind === "deleted") {
    await showNotice("success", "settings:data.deleted");
    // Whatever this device fails to forget, the account is gone.
    await leaveDeletedAccount().catch(reportError);
  } else if (outcome.kind !== "refused") {
    void queryClient.invalidateQueries();
  }
  return outcome;
}

async function requestDeletion(proof: AccountProof): Promise<DeletionOutcome> {
  const isOffline = !navigator.onLine;
  try {
    await sendStepUp(accountDeletion, proof, { timeoutMs: DELETION_REQUEST_TIMEOUT_MS });
    return { kind: "deleted" };
  } catch (error) {
    if (!isStepUpUnanswered(error) || isNothingDeleted(error)) return { kind: "refused", error };
    const outcome = await probeAccountPresence();
    // Without a connection the request has never left this device.
    return isOffline && outcome.kind === "unknown" ? { kind: "refused", error } : outcome;
  }
}

const isNothingDeleted = (error: unknown) =>
  isApiError(error) && error.code === "deletion_source_still_linked";

/** Asks the service what became of the account. Only a session that can't be renewed any more went with it. */
async function probeAccountPresence(): Promise<DeletionOutcome> {
  try {
    await getMe({ auth: "no-refresh" }).catch(renewUnlessUnanswered);
    return { kind: "still-there" };
  } catch (error) {
    return { kind: isRefusedSession(error) ? "deleted" : "unknown" };
  }
}

async function renewUnlessUnanswered(error: unknown): Promise<void> {
  if (!isRefusedSession(error)) throw error;
  if (sessionTransport() === "cookie") {
    await installCookieTokenResponse(await authWebRefresh(undefined));
  } else {
    const refreshToken = AuthSessionStore.getState().refreshToken ?? "";
    acceptTokenResponse(await authRefresh({ refresh_token: refreshToken }));
  }
}

const isRefusedSession = (error: unknown) => isApiError(error) && error.status === 401;
