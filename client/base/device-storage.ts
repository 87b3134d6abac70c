import type { z } from "zod";
import type { StoreApi } from "zustand";
import { isTelegramHost } from "./host";

/* Local storage. A browser that offers none, or refuses it, remembers nothing. */

export function readDeviceValue(key: string): string | null {
  return attempt(() => localStorage.getItem(key)) ?? null;
}

/** Returns whether the device has taken the value: its storage may be full. */
export function writeDeviceValue(key: string, value: string): boolean {
  const write = () => {
    localStorage.setItem(key, value);
    return true;
  };
  return attempt(write) ?? false;
}

export function removeDeviceValue(key: string): void {
  attempt(() => localStorage.removeItem(key));
}

export const deviceKeys = (): string[] => attempt(() => Object.keys(localStorage)) ?? [];

/** What the tabs of a browser use to take turns. One that refuses its storage refuses these as well. */
export const tabLocks = (): LockManager | undefined => attempt(() => localStorage && navigator.locks);

/** The value as JSON; a broken one counts as absent. */
export function readDeviceRecord(key: string): unknown {
  return attempt(() => JSON.parse(readDeviceValue(key) ?? "null"));
}

interface Keeping<State> {
  key: string;
  /** Names the fields that are kept, and checks them when they are read. */
  schema: z.ZodType<Partial<State>> & { shape: object };
  /** The record around the fields; null while nothing may be written. */
  pack: (fields: object) => object | null;
  /** The fields in a record; undefined when they don't count. */
  unpack: (record: unknown) => unknown;
}

interface KeptRecord {
  read: () => void;
  /** Makes a change to the store that is not written. */
  silently: (change: () => void) => void;
}

/**
 * Keeps a part of a store on this device, in step with the other tabs. A tab writes only what it has changed, so
 * that it undoes nothing that was chosen in another.
 */
export function keepOnDevice<State extends object>(
  store: StoreApi<State>,
  { key, schema, pack, unpack }: Keeping<State>,
): KeptRecord {
  const keptFields = (state: object) => Object.entries(state).filter(([field]) => field in schema.shape);
  /** The value as this tab last read or wrote it. */
  let known: string | null = null;
  let isSilent = false;

  function readFields(): Partial<State> | undefined {
    known = readDeviceValue(key);
    return schema.safeParse(unpack(readDeviceRecord(key))).data;
  }

  function silently(change: () => void): void {
    isSilent = true;
    change();
    isSilent = false;
  }

  function read(): void {
    const fields = readFields();
    if (fields) silently(() => store.setState(fields));
  }

  store.subscribe((state, before) => {
    const earlier = Object.fromEntries(keptFields(before));
    const changes = keptFields(state).filter(([field, value]) => value !== earlier[field]);
    if (isSilent || changes.length === 0) return;
    const ofOtherTabs = readDeviceValue(key) === known ? {} : readFields();
    const fields = {
      ...Object.fromEntries(keptFields(state)),
      ...ofOtherTabs,
      ...Object.fromEntries(changes),
    };
    const record = pack(fields);
    if (record) writeDeviceValue(key, JSON.stringify(record));
    known = readDeviceValue(key);
  });
  globalThis.addEventListener?.("storage", (event) => {
    // Pages of the mini app may belong to different users, each with a language and a Telegram of their own.
    if (event.key === key && !isTelegramHost()) read();
  });
  read();
  return { read, silently };
}

function attempt<T>(work: () => T): T | undefined {
  try {
    return work();
  } catch {
    return undefined;
  }
}
