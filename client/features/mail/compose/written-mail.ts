import { splitAddresses } from "~/client/shared/address-list";
import type { MailDraft } from "../drafts/mail-drafts";
import type { WholeMail } from "../mail-api";
import type { MailSource } from "../mail-params";
import { hasWords } from "./letter";

/** What one begins to write with. */
export type ComposeSeed =
  | { kind: "new" }
  | { kind: "reply"; mail: WholeMail; to: string }
  | { kind: "forward"; mail: WholeMail }
  | { kind: "draft"; draft: MailDraft };

/** A mail as it is being written. */
export interface WrittenMail extends Omit<MailDraft, "updatedAt"> {
  /** Picked from the computer. */
  files: readonly File[];
}

const mostFileBytes = 20 * 1024 * 1024;

export const isWithinLimit = (files: readonly File[]): boolean =>
  files.reduce((sum, { size }) => sum + size, 0) <= mostFileBytes;

/** `sources` are the connected mailboxes, and `quote` is the forwarded mail as its clean HTML. */
export function mailFromSeed(seed: ComposeSeed, sources: readonly MailSource[], quote: string): WrittenMail {
  const [source = "gmail"] = sources;
  const empty: WrittenMail = {
    id: crypto.randomUUID(),
    source,
    to: "",
    cc: "",
    bcc: "",
    subject: "",
    html: "",
    files: [],
    replyToMessageId: null,
    forwardOfMessageId: null,
    forwardAttachments: [],
  };
  switch (seed.kind) {
    case "new":
      return empty;
    case "reply":
      return {
        ...empty,
        source: seed.mail.source,
        to: seed.to,
        subject: replySubject(seed.mail.subject),
        replyToMessageId: seed.mail.id,
      };
    case "forward":
      return {
        ...empty,
        source: seed.mail.source,
        subject: forwardSubject(seed.mail.subject),
        html: quote,
        forwardOfMessageId: seed.mail.id,
        forwardAttachments: seed.mail.attachments,
      };
    case "draft": {
      const { updatedAt, ...draft } = seed.draft;
      // An answer and a forward belong to the mailbox of their mail, which may have been disconnected since.
      const isBound = draft.replyToMessageId !== null || draft.forwardOfMessageId !== null;
      const stays = isBound || sources.includes(draft.source);
      return { ...draft, source: stays ? draft.source : source, html: quote, files: [] };
    }
  }
}

export const replySubject = (subject: string): string =>
  /^\s*re:/i.test(subject) ? subject : `Re: ${subject}`;

export const forwardSubject = (subject: string): string =>
  /^\s*(?:fwd?|пересл):/i.test(subject) ? subject : `Fwd: ${subject}`;

/** Whom an answer goes to: the sender, or those to whom the sender wrote if that is whoever answers. */
export function answerTo({ sender_email, recipients }: WholeMail, ownAddresses: readonly string[]): string {
  const sender = sender_email.toLowerCase();
  if (!ownAddresses.some((address) => address.toLowerCase() === sender)) return sender_email;
  return areRecipients(recipients) ? recipients : "";
}

export function areRecipients(text: string): boolean {
  const recipients = splitAddresses(text, /[,;\n]/);
  return recipients.length > 0 && recipients.every((recipient) => recipient.includes("@"));
}

const areCopies = (text: string) => text === "" || areRecipients(text);

/** Whether it can go out. */
export const isComplete = ({ to, cc, bcc, html }: WrittenMail): boolean =>
  areRecipients(to) && areCopies(cc) && areCopies(bcc) && hasWords(html);

const typedFields = ["to", "cc", "bcc", "subject", "html"] as const;

export const isChanged = (mail: WrittenMail, start: WrittenMail): boolean =>
  typedFields.some((field) => mail[field] !== start[field]) ||
  mail.forwardAttachments.length !== start.forwardAttachments.length ||
  mail.files.length > 0;

export const hasContent = ({ to, subject, html }: WrittenMail): boolean =>
  to.trim() !== "" || subject.trim() !== "" || hasWords(html);
