/*
 * Checks records that have a key each, with a map in place of the file store and a plain object as
 * local storage. Each openTab call plays another tab of the same user, with its own store and its
 * own times of files. Storage events are fired by hand, whereas news of files travels over a
 * BroadcastChannel and has to be waited for.
 */
import { beforeEach, expect, it, vi } from "vitest";
import { z } from "zod";
import { keepRecords } from "./kept-records";
import { AuthSessionStore } from "./session";

const files = new Map<string, Blob>();
vi.mock("./user-files", () => ({
  // Map.set returns the map, so this resolves to true, as for a file that was kept.
  keepUserFile: async (name: string, file: Blob) => files.set(name, file) !== undefined,
  findUserFiles: async (start: string) => [...files.keys()].filter((name) => name.startsWith(start)),
  readUserFile: async (name: string) => files.get(name),
  dropUserFile: (name: string) => files.delete(name),
  dropFilesOf: () => {},
}));

let isFull = false;
let stored: Record<string, string>;
const listeners: ((event: { key: string }) => void)[] = [];
vi.stubGlobal("addEventListener", (_: "storage", listener: (typeof listeners)[0]) =>
  listeners.push(listener),
);

const { setAccount, leave } = AuthSessionStore.getState();
const openTab = () => keepRecords("orvik-notes", z.string());

beforeEach(() => {
  // Only the clock is faked, because records are compared by time. With faked timers the
  // setTimeout in find would never fire by itself.
  vi.useFakeTimers({ toFake: ["Date"] });
  isFull = false;
  files.clear();
  // The keys of the storage are its own properties, as in a browser.
  stored = Object.create({
    getItem: (name: string) => stored[name] ?? null,
    setItem(name: string, value: string) {
      if (isFull) throw new DOMException("full", "QuotaExceededError");
      stored[name] = value;
    },
    removeItem: (name: string) => delete stored[name],
  });
  vi.stubGlobal("localStorage", stored);
  leave();
  setAccount("maya");
});

it("takes nothing from other tabs that write at the same time, and hears what they wrote", async () => {
  const [one, other] = [openTab(), openTab()];
  await Promise.all([one.write("oak", "Dear Samir"), other.write("tiles", "Omar, hold")]);
  // No wait is needed: a new tab reads local storage before its first await, and only files come
  // later.
  expect(openTab().useRecords.getState()).toEqual({ oak: "Dear Samir", tiles: "Omar, hold" });
  expect(one.read("tiles")).toBe("Omar, hold");
  other.drop("tiles");
  // Nothing was filed, so drop posts no message, and the storage event alone tells the first tab.
  for (const listener of listeners) listener({ key: "orvik-notes:maya:tiles" });
  expect(one.useRecords.getState()).toEqual({ oak: "Dear Samir" });
});

it("belongs to its user, and is gone when they have left", async () => {
  const tab = openTab();
  await tab.write("oak", "Dear Samir");
  leave();
  // A form that is closed by the sign-out saves once more.
  expect(await tab.write("oak", "Dear Samir, hello")).toBe(false);
  setAccount("karim");
  // The refused write still put its text into the tab's memory; the change of account empties
  // that.
  expect(tab.useRecords.getState()).toEqual({});
  expect(Object.keys(stored)).toEqual([]);
});

it("is heard of by other tabs also while the storage is full", async () => {
  const [one, other] = [openTab(), openTab()];
  isFull = true;
  await one.write("oak", "Dear Samir");
  await vi.waitFor(() => expect(other.read("oak")).toBe("Dear Samir"));
  // This tab posts the removal only because the earlier message told it that oak is a file.
  other.drop("oak");
  await vi.waitFor(() => expect(one.read("oak")).toBeUndefined());
});

it("outlives a full storage, and the newest text counts", async () => {
  const later = (text: string) => {
    // Each write needs a later time: a stored record replaces a filed one only if it is strictly
    // newer.
    vi.setSystemTime(Date.now() + 1000);
    return openTab().write("oak", text);
  };
  /** What a page finds that begins now. */
  const find = async () => {
    const { useRecords } = openTab();
    await new Promise((resolve) => setTimeout(resolve));
    return useRecords.getState();
  };
  await later("first");
  isFull = true;
  expect(await later("second")).toBe(true);
  // Local storage still holds "first", but the file is a second newer and wins.
  expect(await find()).toEqual({ oak: "second" });
  isFull = false;
  // A page that doesn't know of the file yet leaves it behind.
  await later("third");
  expect(files.size).toBe(1);
  // The file's "second" is shown briefly, then the newer stored record replaces it.
  expect(await find()).toEqual({ oak: "third" });
});
