import type { OffLimitsEntry, OffLimitsTarget } from "../off-limits-api";

/** Absent inside a circle, and until it has been read. */
type Entries = readonly OffLimitsEntry[] | undefined;

export const normalizeAddress = (address: string): string => address.trim().toLowerCase();

/** Empty for what is no address. */
export const emailDomain = (address: string): string =>
  address.includes("@") ? normalizeAddress(address.slice(address.lastIndexOf("@") + 1)) : "";

/** The entry that says the same as a target. Only labels of two mailboxes can be called alike. */
export const findOffLimits = (entries: Entries, target: OffLimitsTarget): OffLimitsEntry | undefined =>
  entries?.find(
    (entry) =>
      entry.kind === target.kind &&
      entry.value === target.value &&
      (entry.kind !== "label" || target.kind !== "label" || entry.source === target.source),
  );

export const findOffLimitsChat = (entries: Entries, chatId: string): OffLimitsEntry | undefined =>
  entries?.find(({ kind, value }) => kind === "chat" && value === chatId);

/** Whether an address is listed, or its domain, or one above that. */
export function isSenderOffLimits(entries: Entries, address: string): boolean {
  const sender = normalizeAddress(address);
  const domain = emailDomain(address);
  return Boolean(
    entries?.some(
      ({ kind, value }) =>
        (kind === "sender" && sender === value) || (kind === "domain" && `.${domain}`.endsWith(`.${value}`)),
    ),
  );
}

/** What a mail's record says of its sender, and whether the service counts it as off-limits. */
export interface MailOfSender {
  sender_email: string;
  off_limits: boolean;
}

export const isMailOffLimits = (entries: Entries, { off_limits, sender_email }: MailOfSender): boolean =>
  off_limits || isSenderOffLimits(entries, sender_email);

/** The list knows better than a chat's record, which may be older. */
export const isChatOffLimits = (entries: Entries, chat: { id: string; off_limits: boolean }): boolean =>
  entries ? findOffLimitsChat(entries, chat.id) !== undefined : chat.off_limits;
