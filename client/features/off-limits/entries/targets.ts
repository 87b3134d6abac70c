/*
 * Builds the targets that are looked up in the list and sent to the service, with "value" for
 * matching and "name" for display.
 */
import type { MessengerDialog } from "~/client/shared/chats/chats-api";
import type { MailboxSource, OffLimitsTarget } from "../off-limits-api";

/* What is asked to become off-limits. */

export const chatTarget = ({
  id,
  title,
  source,
}: Pick<MessengerDialog, "id" | "title" | "source">): OffLimitsTarget => ({
  kind: "chat",
  source,
  value: id,
  name: title,
});

export const labelTarget = (
  source: MailboxSource,
  { id, name }: { id: string; name: string },
): OffLimitsTarget => ({ kind: "label", source, value: id, name });

/**
 * Taken as it is: matching compares with a lower-case address, so normalize it before.
 */
export const senderTarget = (address: string): OffLimitsTarget => ({
  kind: "sender",
  value: address,
  name: address,
});

/**
 * The "@" belongs to the name alone; in the value it would defeat the suffix match.
 */
export const domainTarget = (domain: string): OffLimitsTarget => ({
  kind: "domain",
  value: domain,
  name: `@${domain}`,
});
