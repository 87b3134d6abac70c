import type { Provider } from "~/service/connections/providers";
import type { World } from "~/service/world";
import type { Proposal } from "./store";

const channelAccounts = {
  gmail: "google",
  outlook: "outlook",
  telegram: "telegram",
  whatsapp: "whatsapp",
} as const satisfies Record<string, Provider>;

/** The outside account that most cards of a kind were made from. */
const sourceAccounts = new Map<string | undefined, Provider>([
  ["mail", "google"],
  ["calendar", "google"],
  ["telegram", "telegram"],
  ["whatsapp", "whatsapp"],
]);

/** The outside account that a card was made from, if any. */
export function originOf({ actions, source }: Proposal): Provider | undefined {
  const channel = actions.find((action) => action.channel)?.channel;
  return channel ? channelAccounts[channel] : sourceAccounts.get(source);
}

/** A card goes with the account that it was made from, and returns with it. */
export function hasOrigin({ connections }: World, ownerId: string, proposal: Proposal): boolean {
  const account = originOf(proposal);
  return !account || connections.isConnected(ownerId, account);
}
