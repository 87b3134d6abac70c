/*
 * Checks that a store's fields come back for their user and go when that user leaves, using a map
 * in place of local storage. Each openDrafts call plays a page that has just begun: a new store
 * that takes up whatever the map holds. Another tab is played by changing the map and calling the
 * captured storage listeners. Stores of earlier tests stay subscribed to the session, so the order
 * of the reset before each test matters.
 */
import { beforeEach, expect, it, vi } from "vitest";
import { z } from "zod";
import { createStore } from "zustand";
import { keepForUser } from "./kept-for-user";
import { AuthSessionStore } from "./session";

const key = "orvik-drafts";
const stored = new Map<string, string>();
const listeners: ((event: { key: string }) => void)[] = [];
let isFull = false;

// The keys of the storage are its own properties, as in a browser.
vi.stubGlobal(
  "localStorage",
  new Proxy(
    {
      getItem: (name: string) => stored.get(name) ?? null,
      setItem(name: string, value: string) {
        if (isFull) throw new DOMException("full", "QuotaExceededError");
        stored.set(name, value);
      },
      removeItem: (name: string) => stored.delete(name),
    },
    {
      ownKeys: () => [...stored.keys()],
      // Object.keys asks for this descriptor and skips a key that isn't enumerable. It must also
      // be configurable, since the proxy's target has no such property and the engine would throw.
      getOwnPropertyDescriptor: () => ({ enumerable: true, configurable: true }),
    },
  ),
);
vi.stubGlobal("addEventListener", (_: "storage", listener: (typeof listeners)[0]) =>
  listeners.push(listener),
);

const { setAccount, signOut, leave } = AuthSessionStore.getState();

/** The store of one page's feature. */
function openDrafts() {
  // isOpen is missing from the schema below, so a change to it is never written and a new page
  // starts with false.
  const store = createStore(() => ({ mails: ["new"], chats: [""], isOpen: false }));
  keepForUser(store, key, z.object({ mails: z.array(z.string()), chats: z.array(z.string()) }));
  return store;
}

function writeElsewhere(account: string, state: object) {
  stored.set(key, JSON.stringify({ account, state }));
  for (const listener of listeners) listener({ key });
}

// Leaving first makes setAccount a real change of account, even if the last test ended as maya.
// The map is emptied in between, so that older stores find nothing to read.
beforeEach(() => {
  isFull = false;
  leave();
  stored.clear();
  setAccount("maya");
});

it("is there for its user again, also when the service ended their session", () => {
  openDrafts().setState({ mails: ["Dear Samir"], isOpen: true });
  // The record counts only while the session still names maya, so signOut has to keep the account
  // where leave gives it up.
  signOut();
  expect(openDrafts().getState()).toEqual({ mails: ["Dear Samir"], chats: [""], isOpen: false });
});

it.each([
  ["who signed out", () => leave()],
  ["in whose place another has come", () => setAccount("karim")],
])("is gone with a user %s, also where no open screen has read it", (_, goAway) => {
  const store = openDrafts();
  store.setState({ mails: ["Dear Samir"], isOpen: true });
  stored.set("orvik-unopened", JSON.stringify({ account: "maya", state: {} }));
  // Without an account in it the record has no owner, so it must survive.
  stored.set("orvik-ui", JSON.stringify({ state: {}, version: 6 }));
  goAway();
  expect(store.getState()).toEqual(store.getInitialState());
  // The reset of the store has to be silent: otherwise the initial values would be written as
  // karim's record under the same key.
  expect([...stored.keys()]).toEqual(["orvik-ui"]);
});

it.each([
  ["broken", "{"],
  ["of another shape", JSON.stringify({ account: "maya", state: { mails: "Dear Samir", chats: [] } })],
  ["another user's", JSON.stringify({ account: "karim", state: { mails: ["Dear Samir"], chats: [] } })],
])("doesn't take up what is %s", (_, value) => {
  stored.set(key, value);
  expect(openDrafts().getState().mails).toEqual(["new"]);
});

it("follows the other tabs and undoes nothing that they have written", () => {
  const store = openDrafts();
  writeElsewhere("maya", { mails: ["Dear Samir"], chats: ["Hi"] });
  expect(store.getState()).toMatchObject({ mails: ["Dear Samir"], chats: ["Hi"] });

  // Written there a moment ago: this tab hasn't heard of it yet.
  stored.set(
    key,
    JSON.stringify({ account: "maya", state: { mails: ["Dear Samir, hello"], chats: ["Hi"] } }),
  );
  // Only chats differs here, so the stored mails win over this tab's older "Dear Samir", and "Hi
  // Rita" wins over the stored "Hi".
  store.setState({ chats: ["Hi Rita"] });
  expect(openDrafts().getState()).toMatchObject({ mails: ["Dear Samir, hello"], chats: ["Hi Rita"] });
});

it("lives in memory while the storage is full", () => {
  const store = openDrafts();
  store.setState({ mails: ["Dear Samir"] });
  isFull = true;
  store.setState({ mails: ["Dear Samir, hello"] });
  expect(store.getState().mails).toEqual(["Dear Samir, hello"]);
  isFull = false;
  // The failed write left the old record in place, and the tab remembers it as known. It therefore
  // sees no foreign change and writes all its kept fields, the unsaved mails included.
  store.setState({ chats: ["Hi"] });
  expect(openDrafts().getState()).toMatchObject({ mails: ["Dear Samir, hello"], chats: ["Hi"] });
});
