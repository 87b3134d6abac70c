import { z } from "zod";
import { create } from "zustand";
import { keepForUser } from "~/client/base/kept-for-user";
import type { MessengerMessage } from "~/client/shared/chats/chats-api";
import { useActiveCircleId } from "~/client/shared/circle/active-circle";

/** The message that is being answered. */
const quoteSchema = z.object({ id: z.number(), sender_name: z.string(), text: z.string() });

const sentSchema = z.object({
  text: z.string(),
  replyTo: quoteSchema.optional(),
  /** The newest message that the chat had then. */
  after: z.number(),
});

/** What has left the composer. */
export interface Sent extends z.infer<typeof sentSchema> {
  file?: File;
}

/** What is on its way to the service. */
export interface Outgoing extends Sent {
  date: string;
  /** It waits for the circle's owner and stands in no chat. */
  isPrepared: boolean;
}

const writtenSchema = z.object({
  text: z.string(),
  replyTo: quoteSchema.optional(),
  /** Was on its way when the page went. Nobody knows whether it arrived. */
  lost: sentSchema.optional(),
});
type Written = z.infer<typeof writtenSchema>;

/** Another text for a message of the user's own. */
export interface Edit {
  message: MessengerMessage;
  text: string;
}

interface Held {
  /** One that couldn't be sent. */
  file?: File;
  edit?: Edit;
  /** Was refused while something else was being written. */
  refusedEdit?: Edit;
  sending?: Outgoing;
}

export type ChatDraft = Written & Held;

/** What somebody writes in each chat of each space. */
interface ChatDrafts {
  /** Outlives the page. */
  written: Readonly<Record<string, Written>>;
  held: Readonly<Record<string, Held>>;
}

const ChatDraftStore = create<ChatDrafts>(() => ({ written: {}, held: {} }));
keepForUser(
  ChatDraftStore,
  "orvik.messenger.drafts",
  z.object({ written: z.record(z.string(), writtenSchema) }),
);

const nothing: ChatDraft = { text: "" };

/** Names a chat of the space that is open. */
export const useDraftPlace = (chatId: string): string => `${useActiveCircleId() ?? "own"} ${chatId}`;

export function useChatDraft(place: string): ChatDraft {
  const written = ChatDraftStore((state) => state.written[place]);
  const held = ChatDraftStore((state) => state.held[place]);
  return { ...nothing, ...written, ...held };
}

/** What the service doesn't have yet. */
export const useOutgoing = (place: string): Outgoing | undefined =>
  ChatDraftStore((state) => state.held[place]?.sending);

export function readDraft(place: string): ChatDraft {
  const { written, held } = ChatDraftStore.getState();
  return { ...nothing, ...written[place], ...held[place] };
}

export function write(place: string, change: Partial<Written>): void {
  const { [place]: before, ...others } = ChatDraftStore.getState().written;
  const draft = { ...nothing, ...before, ...change };
  const isEmpty = draft.text === "" && !draft.replyTo && !draft.lost;
  ChatDraftStore.setState({ written: isEmpty ? others : { ...others, [place]: draft } });
}

export const hold = (place: string, change: Held): void =>
  ChatDraftStore.setState(({ held }) => ({ held: { ...held, [place]: { ...held[place], ...change } } }));

export function answer(place: string, { id, sender_name, text }: MessengerMessage): void {
  hold(place, { edit: undefined });
  write(place, { replyTo: { id, sender_name, text } });
}

/** What is being written meanwhile comes back afterwards. */
export function startEdit(place: string, message: MessengerMessage): void {
  const { refusedEdit } = readDraft(place);
  const isRefused = refusedEdit?.message.id === message.id;
  hold(place, { edit: isRefused ? refusedEdit : { message, text: message.text } });
}

/** Offers again what couldn't be sent, before whatever was typed since. */
export function giveBack(place: string, { text, replyTo, file }: Sent): void {
  const draft = readDraft(place);
  const texts = [text, draft.text].filter((one) => one.trim() !== "");
  write(place, { text: texts.join("\n"), replyTo: draft.replyTo ?? replyTo, lost: undefined });
  if (file) hold(place, { file });
}

globalThis.addEventListener?.("pagehide", () => {
  for (const [place, { sending }] of Object.entries(ChatDraftStore.getState().held)) {
    if (sending) write(place, { lost: sending });
  }
});
