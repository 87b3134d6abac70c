import { z } from "zod";
import type { MessengerSource } from "~/client/shared/chats/chats-api";

/* What the address says of the messengers. The first script of every page knows it, so that it needs nothing else. */

const sources = ["telegram", "whatsapp"] as const satisfies readonly MessengerSource[];

const flag = z.literal(true).optional().catch(undefined);
const words = z.string().optional().catch(undefined);

/** The whole state of the screen, so that a link leads to what one sees. Everything left out is the usual. */
export const messengerSearchSchema = z.object({
  /** The chat that is open. */
  chat: words,
  q: words,
  /** Muted and archived chats too. */
  muted: flag,
  /** Only those that will come back. */
  snoozed: flag,
  source: z.enum(sources).optional().catch(undefined),
});
export type MessengerAddress = z.infer<typeof messengerSearchSchema>;
