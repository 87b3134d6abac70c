/*
 * Gives each messenger the background class of its mark; the Record type demands an entry for
 * every source.
 */
import type { MessengerSource } from "~/client/shared/chats/chats-api";

export const sourceMarkClasses: Record<MessengerSource, string> = {
  telegram: "bg-source-telegram",
  whatsapp: "bg-source-whatsapp",
};
