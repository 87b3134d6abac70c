import { z } from "zod";
import { deviceKeys, readDeviceValue, removeDeviceValue } from "~/client/base/device-storage";
import { readUserValue, writeUserValue } from "~/client/base/kept-for-user";
import { AuthSessionStore, onUserLeft } from "~/client/base/session";
import {
  type ChatDraft,
  type ChatLocalMessage,
  type ChatSession,
  type ChatState,
  type ChatTurn,
  chatDraftSchema,
  chatMessageSchema,
  chatTurnSchema,
  emptySession,
  type RunActivityEntry,
} from "../chat-records";
import type { ChatStateStore } from "./attempts";
import { inOrder } from "./state-changes";

/*
 * Each message, each unsent text and each turn in progress has a record of its own on the device. So a key press writes
 * a few words, however much has been said, and tabs that write at once take nothing from each other.
 */

/** How often an answer that grows is written. */
const growthWriteMs = 1000;

export const noChats: ChatState = { sessions: {}, drafts: {}, conversations: {} };

/**
 * Keeps the chats on the device for the signed-in user, in step with the other tabs. `onChats` is told which ones have
 * come from there, when the page begins or later.
 */
export function keepChats(
  store: ChatStateStore,
  onChats: (sessionKeys: Iterable<string>, isStart: boolean) => void,
): void {
  const growing = new Set<string>();
  const newChats = new BroadcastChannel("orvik.new-chats");
  let isSilent = false;

  function silently(change: (state: ChatState) => Partial<ChatState>): void {
    isSilent = true;
    store.setState(change);
    isSilent = false;
  }

  function takeUp(keys: readonly string[], isStart: boolean): void {
    silently((state) => withRecords(state, keys));
    onChats(new Set(keys.map((key) => placeOf(key).sessionKey)), isStart);
  }

  function write(key: string): void {
    growing.delete(key);
    writeRecord(store.getState(), key);
  }

  const takeUpAll = () => takeUp(deviceKeys().filter(isChatRecord), true);
  const writeGrowing = () => growing.forEach(write);

  store.subscribe((state, before) => {
    if (!isSilent && state.conversations !== before.conversations) newChats.postMessage(state.conversations);
    for (const { key, isLonger } of isSilent ? [] : changedRecords(state, before)) {
      if (!isLonger) write(key);
      else if (growing.size === 0) setTimeout(writeGrowing, growthWriteMs);
      if (isLonger) growing.add(key);
    }
  });
  // A new chat that stands open in two tabs becomes the same conversation in both.
  newChats.addEventListener("message", ({ data }) => {
    const conversations = z.record(z.string(), z.string()).safeParse(data).data;
    silently((state) => ({ conversations: { ...state.conversations, ...conversations } }));
  });
  onUserLeft(() => silently(() => noChats));
  AuthSessionStore.subscribe(({ accountId }, before) => {
    if (accountId !== null && accountId !== before.accountId) takeUpAll();
  });
  globalThis.addEventListener?.("pagehide", writeGrowing);
  globalThis.addEventListener?.("storage", ({ key }) => {
    if (key !== null && isChatRecord(key)) takeUp([key], false);
  });
  takeUpAll();
}

/* Where a record belongs */

const recordPrefix = "orvik-chat:";
const turnItem = "turn";
const draftItem = "draft";

const isChatRecord = (key: string): boolean => key.startsWith(recordPrefix);

const recordKey = (sessionKey: string, item: string): string =>
  recordPrefix + [sessionKey, item].map(encodeURIComponent).join(":");

function placeOf(key: string): { sessionKey: string; item: string } {
  const [sessionKey = "", item = ""] = key.slice(recordPrefix.length).split(":").map(decodeURIComponent);
  return { sessionKey, item };
}

/* Writing */

type RecordValue = ChatLocalMessage | ChatTurn | ChatDraft;

function recordsOf({ sessions, drafts }: ChatState, sessionKey: string): Map<string, RecordValue> {
  const { messages, turn } = sessions[sessionKey] ?? emptySession;
  const draft = drafts[sessionKey];
  const records = new Map<string, RecordValue>(messages.map((message) => [message.id, message]));
  if (turn) records.set(turnItem, turn);
  if (draft?.text) records.set(draftItem, draft);
  return records;
}

/** The records that a change of the chats has made old, each with whether only its answer has grown. */
function* changedRecords(state: ChatState, before: ChatState): Generator<{ key: string; isLonger: boolean }> {
  const sessionKeys = [state, before].flatMap(({ sessions, drafts }) =>
    Object.keys({ ...sessions, ...drafts }),
  );
  for (const sessionKey of new Set(sessionKeys)) {
    const isSame =
      state.sessions[sessionKey] === before.sessions[sessionKey] &&
      state.drafts[sessionKey] === before.drafts[sessionKey];
    if (isSame) continue;
    const records = recordsOf(state, sessionKey);
    const earlier = recordsOf(before, sessionKey);
    for (const item of new Set([...records.keys(), ...earlier.keys()])) {
      const [value, old] = [records.get(item), earlier.get(item)];
      if (value !== old) yield { key: recordKey(sessionKey, item), isLonger: isGrowth(value, old) };
    }
  }
}

const isGrowth = (value?: RecordValue, old?: RecordValue): boolean =>
  value !== undefined &&
  old !== undefined &&
  "buffer" in value &&
  "buffer" in old &&
  value.runId === old.runId &&
  value.park === old.park &&
  value.stoppedAt === old.stoppedAt;

/** Writes a record as the chat has it now. */
function writeRecord(state: ChatState, key: string): void {
  const { sessionKey, item } = placeOf(key);
  const value = recordsOf(state, sessionKey).get(item);
  if (AuthSessionStore.getState().accountId === null) return;
  if (!value) removeDeviceValue(key);
  else while (!writeUserValue(key, withoutLongStories(value)) && makeRoom(state));
}

/** When the device is full, what the history holds as well makes room for what nobody else has. */
function makeRoom({ sessions }: ChatState): boolean {
  const [oldest] = Object.entries(sessions)
    .flatMap(([sessionKey, { messages }]) =>
      messages
        .filter(({ status }) => status === "sent")
        .map(({ id, at }) => ({ key: recordKey(sessionKey, id), at })),
    )
    .filter(({ key }) => readDeviceValue(key) !== null)
    .sort((a, b) => a.at - b.at);
  if (oldest) removeDeviceValue(oldest.key);
  return oldest !== undefined;
}

const longestStory = 200;

/** What a run has done is worth remembering, but not in all its words. */
function withoutLongStories(value: RecordValue): RecordValue {
  if ("buffer" in value) return { ...value, activity: [] };
  if (!("activity" in value)) return value;
  const cut = (text?: string) => text?.slice(0, longestStory);
  const activity = value.activity?.map(
    (entry): RunActivityEntry => ({ ...entry, result: cut(entry.result), reasoning: cut(entry.reasoning) }),
  );
  return { ...value, activity };
}

/* Reading */

/** Texts as they came from the device. What the user has typed since isn't replaced by what they typed elsewhere. */
const untouchedDrafts = new WeakSet<ChatDraft>();

/** The chats with what the device holds under these keys. An odd record counts as none. */
function withRecords(state: ChatState, keys: readonly string[]): Partial<ChatState> {
  const sessions = { ...state.sessions };
  const drafts = { ...state.drafts };
  for (const key of keys) {
    const { sessionKey, item } = placeOf(key);
    const value = readUserValue(key);
    const { messages, ...chat } = sessions[sessionKey] ?? emptySession;
    if (item === draftItem) {
      const known = drafts[sessionKey];
      if (known?.text && !untouchedDrafts.has(known)) continue;
      const draft = chatDraftSchema.safeParse(value).data ?? { text: "", mentions: [] };
      untouchedDrafts.add(draft);
      drafts[sessionKey] = draft;
    } else if (item === turnItem) {
      sessions[sessionKey] = { ...chat, messages, turn: chatTurnSchema.safeParse(value).data };
    } else {
      const message = chatMessageSchema.safeParse(value).data;
      const others = messages.filter(({ id }) => id !== item);
      sessions[sessionKey] = { ...chat, messages: message ? [...others, message] : others };
    }
  }
  for (const [sessionKey, chat] of Object.entries(sessions)) {
    if (chat !== state.sessions[sessionKey]) sessions[sessionKey] = inShape(chat);
  }
  return { sessions, drafts };
}

/** Records come one by one: a turn counts only while its message is on its way. */
function inShape({ messages, turn, ...chat }: ChatSession): ChatSession {
  const isOnItsWay = messages.some(({ id, status }) => id === turn?.messageId && status === "sending");
  return { ...chat, messages: inOrder(messages), ...(isOnItsWay && { turn }) };
}
