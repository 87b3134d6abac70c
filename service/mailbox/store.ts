import { randomUUID } from "node:crypto";
import { normalizeEmail } from "~/service/account/accounts";
import type { Clock } from "~/service/core/clock";

export type Mail = {
  id: string;
  to: string;
  sentAt: number;
  subject: string;
  text: string;
  /** What the reader types in, when the mail brings a code. */
  code?: string;
  link?: string;
  /** The names of the files that go with it. */
  files?: string[];
};

/** Mails go nowhere: a page of the service shows them. */
export function createMailbox(clock: Clock) {
  const mails: Mail[] = [];
  return {
    send(mail: Omit<Mail, "id" | "sentAt">) {
      mails.unshift({ ...mail, id: randomUUID(), sentAt: clock.now() });
    },
    /** The newest first. */
    all: (): readonly Mail[] => mails,
    to: (address: string) => mails.filter((mail) => mail.to === normalizeEmail(address)),
  };
}
