import { z } from "zod";
import { create } from "zustand";
import { keepRecords } from "~/client/base/kept-records";
import { attachmentSchema } from "../mail-api";
import { mailSourceSchema } from "../mail-params";

const mailDraftSchema = z.object({
  id: z.string(),
  source: mailSourceSchema,
  to: z.string(),
  cc: z.string(),
  bcc: z.string(),
  subject: z.string(),
  html: z.string(),
  replyToMessageId: z.string().nullable(),
  forwardOfMessageId: z.string().nullable(),
  /** What goes along from the mail that is forwarded. */
  forwardAttachments: z.array(attachmentSchema),
  updatedAt: z.number(),
});
export type MailDraft = z.infer<typeof mailDraftSchema>;

/** What waits on this device to be finished, by its identifier. */
export const MailDraftStore = keepRecords("orvik-mail-draft", mailDraftSchema);

/** The mails that have left and aren't answered yet, by their identifiers. Until then nobody goes on with them. */
export const useOnTheirWay = create<ReadonlySet<string>>(() => new Set());

export async function whileOnItsWay(id: string, send: () => Promise<void>): Promise<void> {
  const others = () => [...useOnTheirWay.getState()].filter((one) => one !== id);
  useOnTheirWay.setState(new Set([...others(), id]), true);
  await send().finally(() => useOnTheirWay.setState(new Set(others()), true));
}
