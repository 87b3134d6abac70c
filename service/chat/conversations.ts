import type { MessageRecord } from "./protocol";

export type Conversation = {
  readonly id: string;
  /** Who writes in it: the space's owner, or a member of their circle. */
  readonly authorId: string;
  /** The chat of the Telegram bot. There is one. */
  readonly channel?: "telegram";
  title: string | null;
  updatedAt: number;
  messages: Message[];
  /** The latest run. */
  runId?: string;
};

/** `runId` is the run that took the message or brought the answer; `key` is what the message was sent with. */
export type Message = MessageRecord & { runId?: string; key?: string };

export const messageRecord = ({ runId, key, ...record }: Message): MessageRecord => record;

/** Takes a message back, with its answer. */
export function withdraw(conversation: Conversation, key: string): Message | undefined {
  const message = conversation.messages.find((one) => one.key === key);
  if (message) conversation.messages = conversation.messages.filter(({ runId }) => runId !== message.runId);
  return message;
}
