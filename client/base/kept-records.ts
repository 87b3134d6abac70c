import { z } from "zod";
import { create } from "zustand";
import { deviceKeys, readDeviceRecord, removeDeviceValue, writeDeviceValue } from "./device-storage";
// Removes the records of those who have left.
import "./kept-for-user";
import { AuthSessionStore } from "./session";
import { dropUserFile, findUserFiles, keepUserFile, readUserFile } from "./user-files";

export type KeptRecords<Value> = ReturnType<typeof keepRecords<Value>>;

/** A record that was written as a file, or is none any more. */
interface FileNews<Value> {
  key: string;
  filed?: { value: Value; at: number };
}

/**
 * Keeps what a user writes on this device, for whoever is signed in, until they sign out. Each text has a record of its
 * own, by a name that tells it from all others (with its space, where it has one): so a letter writes no more than its
 * text, and no tab can erase what stands in another. What local storage has no room for is kept as a file, which a page
 * finds a moment after it has begun.
 *
 *     const notes = keepRecords("orvik-notes", z.object({ text: z.string() }));
 *     void notes.write(meetingId, { text });
 *     notes.drop(meetingId);
 *     const note = notes.useRecords((all) => all[meetingId]);
 */
export function keepRecords<Value>(prefix: string, schema: z.ZodType<Value>) {
  const recordSchema = z.object({ account: z.string(), state: schema, at: z.number() });
  /** Where the other tabs hear of files: local storage tells them only of its own records. */
  const tabs = new BroadcastChannel(prefix);
  const useRecords = create<Readonly<Record<string, Value>>>(() => ({}));
  /** When each of those was written that are kept as files. */
  const filedAt = new Map<string, number>();

  const user = () => AuthSessionStore.getState().accountId;
  const keyOf = (name: string) => `${prefix}:${user()}:${name}`;

  function show(name: string, value: Value | undefined): void {
    const { [name]: _, ...others } = useRecords.getState();
    useRecords.setState(value === undefined ? others : { ...others, [name]: value }, true);
  }

  function read(name: string): Value | undefined {
    const kept = recordSchema.safeParse(readDeviceRecord(keyOf(name))).data;
    const fileTime = filedAt.get(name);
    if (fileTime === undefined || (kept && kept.at > fileTime)) show(name, kept?.state);
    return useRecords.getState()[name];
  }

  async function readAll(): Promise<void> {
    useRecords.setState({}, true);
    filedAt.clear();
    const account = user();
    if (account === null) return;
    const start = keyOf("");
    for (const key of deviceKeys()) if (key.startsWith(start)) read(key.slice(start.length));
    for (const key of await findUserFiles(start)) {
      const file = await readUserFile(key);
      const filed = file && recordSchema.safeParse(JSON.parse(await file.text())).data;
      const name = key.slice(start.length);
      if (user() !== account) return;
      if (!filed || filedAt.has(name)) continue;
      filedAt.set(name, filed.at);
      show(name, filed.state);
      // It may have found room since.
      read(name);
    }
  }

  AuthSessionStore.subscribe(({ accountId }, before) => {
    if (accountId !== before.accountId) reading = readAll();
  });
  globalThis.addEventListener?.("storage", ({ key }) => {
    const start = keyOf("");
    if (key?.startsWith(start)) read(key.slice(start.length));
  });
  tabs.addEventListener("message", ({ data: { key, filed } }: MessageEvent<FileNews<Value>>) => {
    const start = keyOf("");
    if (!key.startsWith(start)) return;
    const name = key.slice(start.length);
    if (filed) {
      filedAt.set(name, filed.at);
      show(name, filed.value);
    } else {
      filedAt.delete(name);
      read(name);
    }
  });
  let reading = readAll();

  return {
    /** All of them by their names, in step with the other tabs. */
    useRecords,
    /** Resolves once those are there as well that are kept as files. */
    whenRead: () => reading,
    /** As any tab has written it last. */
    read,
    /** Resolves to whether the device keeps it. Until it is closed, this page has it in any case. */
    async write(name: string, value: Value): Promise<boolean> {
      show(name, value);
      const account = user();
      // Whoever signs out in another tab leaves nothing behind in this one.
      if (account === null) return false;
      const key = keyOf(name);
      const at = Date.now();
      const record = JSON.stringify({ account, state: value, at });
      if (writeDeviceValue(key, record)) {
        if (filedAt.delete(name)) dropUserFile(key);
        return true;
      }
      filedAt.set(name, at);
      tabs.postMessage({ key, filed: { value, at } } satisfies FileNews<Value>);
      return keepUserFile(key, new Blob([record]));
    },
    drop(name: string): void {
      const key = keyOf(name);
      removeDeviceValue(key);
      dropUserFile(key);
      if (filedAt.delete(name)) tabs.postMessage({ key } satisfies FileNews<Value>);
      show(name, undefined);
    },
  };
}
