import { z } from "zod";
import type { StoreApi } from "zustand";
import { deviceKeys, keepOnDevice, readDeviceRecord, removeDeviceValue } from "./device-storage";
// Before any store looks for its records.
import "./earlier-records";
import { isTelegramHost } from "./host";
import { AuthSessionStore } from "./session";
import { dropFilesOf } from "./user-files";

/** Whatever the device keeps for a user names their account. */
const userRecordSchema = z.object({ account: z.string(), state: z.unknown() });

const ownerOf = (record: unknown) => userRecordSchema.safeParse(record).data?.account;

/** For whom the device keeps anything. */
export const recordOwners = (): ReadonlySet<string> =>
  new Set(deviceKeys().flatMap((key) => ownerOf(readDeviceRecord(key)) ?? []));

/** Forgets all that the device keeps for those who have left, also what this page has never read. */
export function dropUserRecords(hasLeft: (account: string) => boolean): void {
  dropFilesOf(hasLeft);
  for (const key of deviceKeys()) {
    const owner = ownerOf(readDeviceRecord(key));
    if (owner !== undefined && hasLeft(owner)) removeDeviceValue(key);
  }
}

AuthSessionStore.subscribe(({ accountId }, before) => {
  if (accountId === before.accountId) return;
  if (accountId === null) dropUserRecords((owner) => owner === before.accountId);
  // In the mini app, others may be signed in beside them. It finds out by itself who has left.
  else if (!isTelegramHost()) dropUserRecords((owner) => owner !== accountId);
});

function packForUser(state: unknown): object | null {
  const { accountId: account } = AuthSessionStore.getState();
  return account === null ? null : { account, state };
}

function unpackForUser(record: unknown): unknown {
  const { data } = userRecordSchema.safeParse(record);
  return data?.account === AuthSessionStore.getState().accountId ? data?.state : undefined;
}

/**
 * Keeps the part of a store that the schema names on this device, for the signed-in user. It is there again when
 * they come back, and gone once they have left.
 *
 *     export const MailDraftStore = create<MailDrafts>()(…);
 *     keepForUser(MailDraftStore, "orvik-mail-drafts", z.object({ drafts: z.array(mailDraftSchema) }));
 */
export function keepForUser<State extends object>(
  store: StoreApi<State>,
  key: string,
  schema: z.ZodType<Partial<State>> & { shape: object },
): void {
  const { read, silently } = keepOnDevice(store, {
    key,
    schema,
    pack: packForUser,
    unpack: unpackForUser,
  });
  AuthSessionStore.subscribe(({ accountId }, before) => {
    if (accountId === before.accountId) return;
    if (before.accountId !== null) silently(() => store.setState(store.getInitialState(), true));
    read();
  });
}
