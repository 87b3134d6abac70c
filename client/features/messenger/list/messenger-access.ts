import { isApiError } from "~/client/api/errors";

/** What a query of the cache tells of itself. */
interface Asked<Answer> {
  data: Answer | undefined;
  error: Error | null;
  isFetching: boolean;
  dataUpdatedAt: number;
  errorUpdatedAt: number;
}

interface Situation {
  status: Asked<{ connected: boolean }>;
  chats: Asked<unknown>;
  /** Whether Telegram has ended the access that it gave; undefined until that is known. */
  isSignedOut: boolean | undefined;
}

/** What the screen can show: the chats, or why there are none. */
export type MessengerAccess = "checking" | "connect" | "reconnect" | "error" | "ready";

export function messengerAccess({ status, chats, isSignedOut }: Situation): MessengerAccess {
  if (!status.data) return status.error ? "error" : "checking";
  if (!status.data.connected) {
    if (isSignedOut === undefined) return "checking";
    return isSignedOut ? "reconnect" : "connect";
  }
  // What was read before stays on screen while it can't be renewed.
  if (chats.data || !chats.error) return "ready";
  const isStatusOlder = Math.max(status.dataUpdatedAt, status.errorUpdatedAt) <= chats.errorUpdatedAt;
  return isOutOfStep(chats.error) && (isStatusOlder || chats.isFetching) ? "checking" : "error";
}

/** The messenger is no longer connected as its status said. */
export const isOutOfStep = (error: Error | null): boolean => isApiError(error) && error.status === 409;
