import { packForUser, spareDatabaseName, unpackForUser } from "./kept-for-user";

/*
 * The browser's database, for what must not be lost when local storage has no room for it. It takes far more, but
 * answers later. What is in it belongs to the signed-in user.
 */

/** Resolves to whether the value is kept. */
export function writeSpareValue(key: string, value: unknown): Promise<boolean> {
  const record = packForUser(value);
  if (record === null) return Promise.resolve(false);
  return withValues("readwrite", (values) => values.put(record, key)).then(
    () => true,
    () => false,
  );
}

export async function readSpareValues(): Promise<unknown[]> {
  const records = await withValues("readonly", (values) => values.getAll()).catch(() => []);
  return records.map(unpackForUser);
}

export const removeSpareValue = (key: string): void =>
  void withValues("readwrite", (values) => values.delete(key)).catch(() => undefined);

const table = "values";

async function withValues<Answer>(
  mode: IDBTransactionMode,
  ask: (values: IDBObjectStore) => IDBRequest<Answer>,
): Promise<Answer> {
  const opening = indexedDB.open(spareDatabaseName, 1);
  opening.onupgradeneeded = () => opening.result.createObjectStore(table);
  const database = await answerOf(opening);
  try {
    return await answerOf(ask(database.transaction(table, mode).objectStore(table)));
  } finally {
    // Left open, it would stand in the way of its own deletion.
    database.close();
  }
}

const answerOf = <Answer>(request: IDBRequest<Answer>): Promise<Answer> =>
  new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
