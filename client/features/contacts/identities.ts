import type { ContactIdentity } from "./contacts-api";

/** Kinds whose values are names that one writes with an "@". */
const handleKinds: readonly string[] = ["telegram", "github", "notion"];

/** Such as "@lina_saab", whether it was stored with the "@" or not. */
export const identityDisplayValue = ({ kind, value }: ContactIdentity): string =>
  handleKinds.includes(kind) ? `@${value.replace(/^@/, "")}` : value;

/** Through these ORVIK reaches somebody. */
const contactChannels = ["telegram", "whatsapp", "email", "phone"] as const;
type ContactChannel = (typeof contactChannels)[number];

/** Each channel of somebody once, in an order of its own. */
export const contactChannelsOf = (identities: readonly ContactIdentity[]): ContactChannel[] =>
  contactChannels.filter((channel) => identities.some(({ kind }) => kind === channel));
