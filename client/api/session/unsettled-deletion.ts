import { z } from "zod";
import { readDeviceRecord, removeDeviceValue, writeDeviceValue } from "~/client/base/device-storage";
import { AuthSessionStore } from "~/client/base/session";
import { showNotice } from "../notices";
import { leaveDeletedAccount } from "./sign-out";

/*
 * The account whose deletion was asked for and not answered yet. A page that is left meanwhile can't tell its user what
 * became of it, so the next one does.
 */

const unsettledKey = "orvik.deletion";
/** Later, the session may have run out by itself. */
const tellingMs = 24 * 60 * 60_000;

const unsettledSchema = z.object({ accountId: z.string(), askedAt: z.number() });

export function noteDeletion(): void {
  const { accountId } = AuthSessionStore.getState();
  writeDeviceValue(unsettledKey, JSON.stringify({ accountId, askedAt: Date.now() }));
}

export const clearDeletion = () => removeDeviceValue(unsettledKey);

// Whoever is let in has an account, and whoever has left has been told.
AuthSessionStore.subscribe(({ token, accountId }, before) => {
  const isLetIn = token !== null && before.token === null;
  const hasLeft = accountId === null && before.accountId !== null;
  if (isLetIn || hasLeft) clearDeletion();
});

/** For a start of the page that the service has answered: without a session, the account is gone as well. */
export async function settleDeletion(): Promise<void> {
  const unsettled = unsettledSchema.safeParse(readDeviceRecord(unsettledKey)).data;
  const { token, setAccount } = AuthSessionStore.getState();
  if (!unsettled || token !== null) return;
  clearDeletion();
  if (Date.now() - unsettled.askedAt > tellingMs) return;
  await showNotice("success", "settings:data.deleted");
  setAccount(unsettled.accountId);
  await leaveDeletedAccount();
}
