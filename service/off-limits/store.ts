import { createRecords } from "~/service/core/records";
import { isLabelled, type LabelSource } from "~/service/mail/labels";
import type { Mail } from "~/service/mail/routes";

/** What an owner keeps from ORVIK and from their circle. */
export type OffLimit = OffLimitsTarget & { id: string; created_at: string };

export type OffLimitsTarget = { name: string; value: string } & (
  | { kind: "chat"; source: "telegram" | "whatsapp" }
  | { kind: "label"; source: LabelSource }
  | { kind: "sender" | "domain" }
);

type Test<Item> = (item: Item) => boolean;

type OffLimitsOptions = {
  sample: (ownerId: string) => OffLimit[];
  changed: (ownerId: string) => void;
};

export function createOffLimits(options: OffLimitsOptions) {
  const records = createRecords(options);
  return {
    ...records,
    /** Tells which of an owner's chats are off-limits. */
    chatTest(ownerId: string): Test<{ id: string }> {
      const chats = records.all(ownerId).flatMap(({ kind, value }) => (kind === "chat" ? value : []));
      return ({ id }) => chats.includes(id);
    },
    /** Tells which of an owner's mails are off-limits: by who sent them, or by the label that they bear. */
    mailTest(ownerId: string): Test<Mail> {
      const limits = records.all(ownerId);
      return (mail) => limits.some((limit) => covers(limit, mail));
    },
  };
}

export function covers(limit: OffLimitsTarget, mail: Mail): boolean {
  const address = mail.sender_email.toLowerCase();
  switch (limit.kind) {
    case "chat":
      return false;
    case "label":
      return limit.source === mail.source && isLabelled(mail, limit.value);
    case "sender":
      return address === limit.value;
    case "domain":
      return address.endsWith(`@${limit.value}`) || address.endsWith(`.${limit.value}`);
  }
}
