import { z } from "zod";
import type { MessengerMessage } from "~/client/shared/chats/chats-api";

/** The message that is being answered. */
export const quoteSchema = z.object({ id: z.number(), sender_name: z.string(), text: z.string() });

/** What has left the composer. */
export const sentSchema = z.object({
  text: z.string(),
  replyTo: quoteSchema.optional(),
  /** Of the file that went along. */
  fileName: z.string().optional(),
  /** The newest message that the chat had then. */
  after: z.number(),
});
export type Sent = z.infer<typeof sentSchema>;

/** The message in the chat that is what was sent. The chat has the oldest first. */
export const findArrival = (
  { text, fileName, after }: Sent,
  messages: readonly MessengerMessage[],
): MessengerMessage | undefined =>
  messages.find(
    (message) =>
      message.out && message.id > after && message.text === text && (!fileName || message.media !== null),
  );

/** What the chat doesn't have yet. Who says the same twice has sent two messages. */
export function notArrived<Message extends Sent>(
  sent: readonly Message[],
  messages: readonly MessengerMessage[],
): Message[] {
  let last = 0;
  return sent.filter((message) => {
    const arrival = findArrival({ ...message, after: Math.max(message.after, last) }, messages);
    last = arrival?.id ?? last;
    return !arrival;
  });
}

/** What is written in a chat. Its text begins with what came back and wasn't changed since. */
export interface WrittenText {
  text: string;
  replyTo?: Sent["replyTo"];
  returned: readonly Sent[];
}

/** Offers again what couldn't be sent: after what came back before it, and before whatever was typed since. */
export function giveBack(written: WrittenText, sent: Sent): WrittenText {
  const { returned, typed } = partsOf(written);
  const all = [...returned, sent];
  return { text: joined(all, typed), returned: all, replyTo: written.replyTo ?? sent.replyTo };
}

/** Takes out what came back and is in the chat all the same. */
export function withoutArrived(written: WrittenText, messages: readonly MessengerMessage[]): WrittenText {
  const { returned, typed } = partsOf(written);
  const left = notArrived(returned, messages);
  if (left.length === returned.length) return written;
  const isAnswered = returned.some(
    (sent) => !left.includes(sent) && sent.replyTo?.id === written.replyTo?.id,
  );
  return { text: joined(left, typed), returned: left, replyTo: isAnswered ? undefined : written.replyTo };
}

function partsOf({ text, returned }: WrittenText): { returned: readonly Sent[]; typed: string } {
  const beginning = joined(returned, "");
  if (beginning === "") return { returned, typed: text };
  if (text === beginning) return { returned, typed: "" };
  const isUnchanged = text.startsWith(`${beginning}\n`);
  return isUnchanged ? { returned, typed: text.slice(beginning.length + 1) } : { returned: [], typed: text };
}

const joined = (returned: readonly Sent[], typed: string): string =>
  [...returned.map(({ text }) => text), typed].filter((text) => text.trim() !== "").join("\n");
