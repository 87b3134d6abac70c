import { tabLocks } from "~/client/base/device-storage";
import { dropUserRecords, recordOwners } from "~/client/base/kept-for-user";

const lockOf = (accountId: string) => `orvik.here.${accountId}`;

/**
 * Two Telegram accounts may have the app open side by side. What the device keeps for a user stays as long as a page of
 * theirs is open, and goes when another one comes after that.
 */
export async function takePlace(accountId: string): Promise<void> {
  const locks = tabLocks();
  if (!locks) return dropUserRecords((owner) => owner !== accountId);
  void locks.request(lockOf(accountId), { mode: "shared" }, () => new Promise(() => undefined));
  const others = [...recordOwners()].filter((owner) => owner !== accountId);
  await Promise.all(others.map((user) => dropUnlessHere(user, locks)));
}

/** Nobody has the lock for themselves while a page of that user shares it. */
const dropUnlessHere = (user: string, locks: LockManager) =>
  locks.request(lockOf(user), { ifAvailable: true }, (lock) => {
    if (lock) dropUserRecords((owner) => owner === user);
  });
