/*
 * Keeps files in memory, in one map for all accounts, and filters by account whenever they are
 * read.
 */
import { randomUUID } from "node:crypto";
import { Refusal } from "~/service/core/refusal";

export type MediaFile = {
  id: string;
  accountId: string;
  filename: string;
  mime: string;
  bytes: Uint8Array<ArrayBuffer>;
};

export function createMediaStore() {
  const files = new Map<string, MediaFile>();
  return {
    add(file: Omit<MediaFile, "id">): MediaFile {
      const stored = { ...file, id: randomUUID() };
      files.set(stored.id, stored);
      return stored;
    },
    /** The account's own file; anyone else's doesn't exist for it. */
    get(accountId: string, id: string): MediaFile {
      // An unknown id leaves the account undefined, which equals no account's id, so missing and
      // foreign files get the same 404.
      const file = files.get(id);
      if (file?.accountId !== accountId) throw new Refusal(404);
      return file;
    },
    of: (accountId: string) => [...files.values()].filter((file) => file.accountId === accountId),
  };
}
