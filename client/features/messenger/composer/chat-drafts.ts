import { z } from "zod";
import { create } from "zustand";
import { keepRecords } from "~/client/base/kept-records";
import { onUserLeft } from "~/client/base/session";
import type { MessengerMessage } from "~/client/shared/chats/chats-api";
import { useActiveCircleId } from "~/client/shared/circle/active-circle";
import { quoteSchema, sentSchema, type WrittenText } from "./sent-message";

/** What somebody writes in each chat of each space. */
const writtenTexts = keepRecords<WrittenText>(
  "orvik-messenger-draft",
  z.object({ text: z.string(), replyTo: quoteSchema.optional(), returned: z.array(sentSchema) }),
);

/** Another text for a message of the user's own. */
export interface Edit {
  message: MessengerMessage;
  text: string;
}

/** What lasts as long as the page. */
interface Held {
  /** One that couldn't be sent. */
  file?: File;
  edit?: Edit;
  /** Was refused while something else was being written. */
  refusedEdit?: Edit;
}

const useHeld = create<Readonly<Record<string, Held>>>(() => ({}));
onUserLeft(() => useHeld.setState({}, true));

export type ChatDraft = WrittenText & Held;

const nothing: WrittenText = { text: "", returned: [] };

/** Names a chat of the space that is open. */
export const useDraftPlace = (chatId: string): string => `${useActiveCircleId() ?? "own"} ${chatId}`;

export function useChatDraft(place: string): ChatDraft {
  const written = writtenTexts.useRecords((all) => all[place]);
  const held = useHeld((all) => all[place]);
  return { ...nothing, ...written, ...held };
}

export const readDraft = (place: string): ChatDraft => ({
  ...nothing,
  ...writtenTexts.useRecords.getState()[place],
  ...useHeld.getState()[place],
});

export function write(place: string, change: Partial<WrittenText>): void {
  const written = { ...nothing, ...writtenTexts.useRecords.getState()[place], ...change };
  const isEmpty = written.text === "" && !written.replyTo && written.returned.length === 0;
  if (isEmpty) writtenTexts.drop(place);
  else void writtenTexts.write(place, written);
}

export const hold = (place: string, change: Held): void =>
  useHeld.setState((all) => ({ [place]: { ...all[place], ...change } }));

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

/** Nobody changes or answers a message that is gone. */
export function leaveMessage(place: string, messageId: number): void {
  const { edit, replyTo } = readDraft(place);
  if (edit?.message.id === messageId) hold(place, { edit: undefined });
  if (replyTo?.id === messageId) write(place, { replyTo: undefined });
}
