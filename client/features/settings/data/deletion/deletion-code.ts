import { create } from "zustand";
import { deletionCode } from "~/client/api/account-data";
import { stepUpRequest } from "~/client/api/step-up";
import { refreshQueries } from "~/client/base/query-cache";
import { onUserLeft } from "~/client/base/session";
import { classifyDeletionFailure, type DeletionFailure } from "./deletion-failure";

const DELETION_SEND_COOLDOWN_MS = 60_000;

interface DeletionCode {
  isSending: boolean;
  sentAt: number | null;
  /** It did its work, or may have: the next dialog begins with a new one. */
  isRetired: boolean;
  nextSendAt: number | null;
}

const noCode: DeletionCode = { isSending: false, sentAt: null, isRetired: false, nextSendAt: null };

/** What became of the code that was mailed to the user, also after the dialog was closed. */
export const DeletionCodeStore = create(() => noCode);
onUserLeft(() => DeletionCodeStore.setState(noCode));

export const retireDeletionCode = () => DeletionCodeStore.setState({ isRetired: true });

/** Has a code mailed to the user. Returns why that failed. */
export async function sendDeletionCode(): Promise<DeletionFailure | null> {
  DeletionCodeStore.setState({ isSending: true });
  try {
    await stepUpRequest(deletionCode, {});
    const sentAt = Date.now();
    DeletionCodeStore.setState({ sentAt, isRetired: false, nextSendAt: sentAt + DELETION_SEND_COOLDOWN_MS });
    return null;
  } catch (error) {
    const failure = classifyDeletionFailure("send", error);
    if (failure.kind === "unverified") refreshQueries("/v1/me");
    if (failure.retryAt !== null) DeletionCodeStore.setState({ nextSendAt: failure.retryAt });
    return failure;
  } finally {
    DeletionCodeStore.setState({ isSending: false });
  }
}
