/*
 * Works out what the messenger screen can show by handing the status query, the chats query and
 * Telegram's sign-in state to messengerAccess. The chats are asked for only once the status says
 * that a messenger is connected. Two effects keep the answer up to date: a 409 on the chats
 * refreshes the status, and a status without Telegram has the reason looked up again.
 */
import { useEffect, useEffectEvent } from "react";
import { refreshQueries } from "~/client/base/query-cache";
import { useProviderReauth } from "~/client/features/connections/connections-api";
import { messengerPath, useMessengerDialogs } from "~/client/shared/chats/chats-api";
import { useMessengerStatus } from "../messenger-api";
import { isOutOfStep, messengerAccess } from "./messenger-access";
import { useMessengerAddress } from "./messenger-address";

/** Has the status asked for anew whenever a request fails because it no longer holds. */
export function useStatusRecheck(error: Error | null): void {
  useEffect(() => {
    if (isOutOfStep(error)) refreshQueries(`${messengerPath}/status`, "/v1/connections");
  }, [error]);
}

export function useMessengerAccess() {
  const { snoozed } = useMessengerAddress();
  const status = useMessengerStatus();
  const chats = useMessengerDialogs(status.data?.connected ? { snoozed } : null);
  const { reauthRequired: isSignedOut, isLoading, recheck } = useProviderReauth("telegram");
  useStatusRecheck(chats.error);
  const isTelegramGone = status.data !== undefined && !status.data.sources?.telegram;
  // The effect calls the newest recheck through this without depending on it, so it runs when
  // isTelegramGone changes and not whenever recheck is another function.
  const askWhy = useEffectEvent(recheck);
  useEffect(() => {
    if (isTelegramGone) askWhy();
  }, [isTelegramGone]);
  // While the sign-in state is loading it is passed on as undefined, so that messengerAccess
  // answers "checking" and doesn't show "connect" for a moment before "reconnect".
  return {
    access: messengerAccess({ status, chats, isSignedOut: isLoading ? undefined : isSignedOut }),
    isLoading: chats.isLoading,
    /** WhatsApp's chats are there, Telegram's aren't. */
    isTelegramLapsed: isSignedOut && isTelegramGone && status.data?.connected === true,
    retry() {
      void status.refetch();
      if (status.data?.connected) void chats.refetch();
    },
  };
}
