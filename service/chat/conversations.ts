import type { Grants } from "~/service/circles/rights";
import { type Origin, sees } from "~/service/circles/sight";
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

/**
 * `key` is what a message was sent with; `runId` is the run that took it or brought the answer, and `areas` are those from
 * which the answer was drawn.
 */
export type Message = MessageRecord & { key?: string; runId?: string; areas?: readonly Origin[] };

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

const messageRecord = ({ key, runId, areas, ...record }: Message): MessageRecord => record;

/** What was drawn from somewhere says no more once that isn't open any longer to whoever asks. */
export const openMessage = (grants: Grants | null, message: Message): MessageRecord =>
  sees(grants, { areas: message.areas })
    ? messageRecord(message)
    : { role: message.role, content: "This speaks of something that isn't open to you any more." };

/** A chat that began with a task is called by it. */
export const openTitle = (grants: Grants | null, { title, messages }: Conversation): string | null =>
  sees(grants, { areas: messages[0]?.areas }) ? title : null;
