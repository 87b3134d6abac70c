import { createRecords } from "~/service/core/records";
import type { MessageRecord } from "./protocol";
import type { Run } from "./runs";

export type Conversation = {
  readonly id: string;
  /** Who writes in it: the space's owner, or a member of their circle. */
  readonly author: { id: string; name: string };
  /** The one that goes on in the Telegram bot. */
  readonly channel?: "telegram";
  title: string | null;
  updatedAt: number;
  /** The oldest first. */
  messages: Message[];
  /** The latest run. */
  run?: Run;
};

/** `key` is what a message was sent with; `runId` is the run that took it or brought the answer. */
export type Message = MessageRecord & { key?: string; runId?: string };

type ConversationsOptions = {
  sample: (ownerId: string) => Conversation[];
  changed: (ownerId: string) => void;
};

export function createConversations(options: ConversationsOptions) {
  const records = createRecords<Conversation>(options);
  return {
    ...records,
    handOut: (ownerId: string) =>
      records.all(ownerId).map(({ id, title, messages }) => ({
        id,
        title,
        messages: messages.map(messageRecord),
      })),
  };
}

export const messageRecord = ({ key, runId, ...record }: Message): MessageRecord => record;
