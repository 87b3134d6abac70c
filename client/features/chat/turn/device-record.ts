import { z } from "zod";
import type { CircleScope } from "~/client/api/circle-header";
import { type KeptRecords, keepRecords } from "~/client/base/kept-records";
import { AuthSessionStore, onUserLeft } from "~/client/base/session";
import {
  addToDraft,
  type ChatDraft,
  type ChatLocalMessage,
  type ChatState,
  chatDraftSchema,
  chatMessageSchema,
  isFromElsewhere,
  type RunActivityEntry,
} from "../chat-records";
import { type ChatStateStore, changeSession } from "./attempts";
import { pageId, unlessOpen } from "./own-page";
import { takeUp } from "./state-changes";

/** Each of the user's messages, with its answer. Whatever else is said in a chat, its history tells. */
const exchanges = keepRecords("orvik-chat-message", z.array(chatMessageSchema));
const drafts = keepRecords("orvik-chat-draft", chatDraftSchema);

/** Whether a chat in a space is no more. */
export type IsOver = (chat: string, space: CircleScope | undefined) => boolean;

export const noChats: ChatState = { sessions: {}, drafts: {}, conversations: {} };

/** Keeps the chats on the device for the signed-in user. `onTaken` is told of each in which messages were left. */
export function keepChats(store: ChatStateStore, onTaken: (chat: string) => void): void {
  function takeUpFrom(page: string): void {
    const { sessions } = store.getState();
    const known = new Set(Object.values(sessions).flatMap(({ messages }) => messages.map(({ id }) => id)));
    const left = recordsIn(exchanges).filter((record) => record.page === page);
    for (const chat of new Set(left.map((record) => record.chat))) {
      const messages = left.flatMap(({ value, ...record }) => (record.chat === chat ? value : []));
      const news = messages.filter(({ id }) => !known.has(id));
      if (news.length === 0) continue;
      changeSession(store, chat, takeUp(news));
      onTaken(chat);
    }
    const texts = recordsIn(drafts).filter((record) => record.page === page);
    for (const { chat, value } of texts) {
      const written = store.getState().drafts[chat];
      // The page has gone on with its own text since.
      if (written && page === pageId) continue;
      store.setState((state) => ({ drafts: { ...state.drafts, [chat]: addToDraft(written, value) } }));
    }
    if (page === pageId || page === noPage) return;
    for (const { name } of left) exchanges.drop(name);
    for (const { name } of texts) drafts.drop(name);
  }

  function takeUpAll(): void {
    const pages = [...recordsIn(exchanges), ...recordsIn(drafts)].map(({ page }) => page);
    for (const page of new Set(pages)) void unlessOpen(page, () => takeUpFrom(page));
  }

  async function begin(): Promise<void> {
    takeUpAll();
    await Promise.all([exchanges.whenRead(), drafts.whenRead()]);
    takeUpAll();
  }

  store.subscribe((state, before) => {
    keepChanges(exchanges, exchangesIn(state, before), exchangesIn(before, state), withoutLongStories);
    keepChanges(drafts, draftsIn(state), draftsIn(before));
  });
  onUserLeft(() => store.setState(() => noChats));
  AuthSessionStore.subscribe(({ accountId }, before) => {
    if (accountId !== before.accountId) void begin();
  });
  void begin();
}

/** Drops whatever the device has of these chats, also what other pages have left there. */
export function dropRecords(isOver: IsOver): void {
  for (const { name, chat, value } of recordsIn(exchanges)) {
    if (isOver(chat, value[0]?.space)) exchanges.drop(name);
  }
  for (const { name, chat, value } of recordsIn(drafts)) if (isOver(chat, value.space)) drafts.drop(name);
}

/* A record's name tells which page sees to it, and to which chat it belongs. */

/** In the place of a page: what has its answer waits for none. */
const noPage = "-";

const nameOf = (page: string, item: string, chat: string): string => [page, item, chat].join(" ");

const recordsIn = <Value>({ useRecords }: KeptRecords<Value>) =>
  Object.entries(useRecords.getState()).map(([name, value]) => {
    const [page = "", , ...chat] = name.split(" ");
    return { name, page, chat: chat.join(" "), value };
  });

/** What the device is to keep of the chats that aren't the same in the other state. */
function exchangesIn({ sessions }: ChatState, other: ChatState): Map<string, ChatLocalMessage[]> {
  const kept = new Map<string, ChatLocalMessage[]>();
  for (const [chat, session] of Object.entries(sessions)) {
    if (session === other.sessions[chat]) continue;
    const answers = new Map(session.messages.map((message) => [message.answerTo, message]));
    for (const question of session.messages) {
      if (question.role !== "user" || isFromElsewhere(question)) continue;
      const answer = answers.get(question.id);
      const page = question.status === "sent" ? noPage : pageId;
      kept.set(nameOf(page, question.id, chat), answer ? [question, answer] : [question]);
    }
  }
  return kept;
}

const draftsIn = ({ drafts: texts }: ChatState): Map<string, ChatDraft> =>
  new Map(
    Object.entries(texts)
      .filter(([, { text }]) => text)
      .map(([chat, draft]) => [nameOf(pageId, "draft", chat), draft]),
  );

function keepChanges<Value extends object>(
  records: KeptRecords<Value>,
  now: ReadonlyMap<string, Value>,
  before: ReadonlyMap<string, Value>,
  shorten = (value: Value) => value,
): void {
  const kept = records.useRecords.getState();
  for (const [name, value] of now) {
    if (!isSame(value, before.get(name) ?? kept[name])) void records.write(name, shorten(value));
  }
  for (const name of before.keys()) if (!now.has(name) && name in kept) records.drop(name);
}

/** Whatever stays as it was stays the same object. */
function isSame(one: object, other: object | undefined): boolean {
  const [parts, others] = [[one].flat(), [other].flat()];
  return parts.length === others.length && parts.every((part, index) => part === others[index]);
}

const longestStory = 200;

/** What a run has done is worth remembering, but not in all its words. */
const withoutLongStories = (messages: ChatLocalMessage[]): ChatLocalMessage[] =>
  messages.map(({ activity, ...message }) => ({ ...message, activity: activity?.map(shortEntry) }));

function shortEntry(entry: RunActivityEntry): RunActivityEntry {
  const cut = (text?: string) => text?.slice(0, longestStory);
  return { ...entry, result: cut(entry.result), reasoning: cut(entry.reasoning) };
}
