import { AuthSessionStore, onUserLeft } from "./session";

/*
 * Files that the device keeps for the signed-in user. A browser that offers no place for them has them as long as the
 * page is open.
 */

const shelfName = "files";
const onPage = new Map<string, Blob>();

onUserLeft(() => onPage.clear());

/** Resolves to whether the device has taken the file. */
export async function keepUserFile(name: string, file: Blob): Promise<boolean> {
  onPage.set(name, file);
  return (await onShelf((shelf) => shelf.put(file, keyOf(name)))) !== undefined;
}

/** The names that begin like this, also of files that another page has kept. */
export async function findUserFiles(beginning: string): Promise<string[]> {
  const range = () => IDBKeyRange.bound(keyOf(beginning), keyOf(`${beginning}\uffff`));
  const keys = (await onShelf((shelf) => shelf.getAllKeys(range()))) ?? [];
  return keys.flatMap((key) => (Array.isArray(key) ? String(key[1]) : []));
}

export async function readUserFile(name: string): Promise<Blob | undefined> {
  return onPage.get(name) ?? (await onShelf<Blob | undefined>((shelf) => shelf.get(keyOf(name))));
}

export function dropUserFile(name: string): void {
  onPage.delete(name);
  void onShelf((shelf) => shelf.delete(keyOf(name)));
}

const keyOf = (name: string) => [AuthSessionStore.getState().accountId ?? "", name];

/** Forgets the files of those who have left. */
export function dropFilesOf(hasLeft: (account: string) => boolean): void {
  void onShelf((shelf) => {
    const keys = shelf.getAllKeys();
    keys.addEventListener("success", () => {
      for (const key of keys.result) if (Array.isArray(key) && hasLeft(String(key[0]))) shelf.delete(key);
    });
    return keys;
  });
}

let opened: Promise<IDBDatabase> | undefined;

async function onShelf<Answer>(
  ask: (shelf: IDBObjectStore) => IDBRequest<Answer>,
): Promise<Answer | undefined> {
  try {
    opened ??= openDatabase();
    const transaction = (await opened).transaction(shelfName, "readwrite");
    return await answerTo(ask(transaction.objectStore(shelfName)));
  } catch {
    return undefined;
  }
}

function openDatabase(): Promise<IDBDatabase> {
  const request = indexedDB.open("orvik-user-files");
  request.onupgradeneeded = () => request.result.createObjectStore(shelfName);
  return answerTo(request);
}

function answerTo<Answer>(request: IDBRequest<Answer>): Promise<Answer> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}
