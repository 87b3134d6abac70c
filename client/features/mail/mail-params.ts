import { z } from "zod";

/* What the address says of the mail. The first script of every page knows it, so that it needs nothing else. */

export const mailSourceSchema = z.enum(["gmail", "outlook"]);
export type MailSource = z.infer<typeof mailSourceSchema>;

export const mailFileKinds = [
  "image",
  "pdf",
  "document",
  "sheet",
  "slides",
  "media",
  "archive",
  "other",
] as const;
export type MailFileKind = (typeof mailFileKinds)[number];

const flag = z.literal(true).optional().catch(undefined);
const words = z.string().optional().catch(undefined);

/** The whole state of the mail's screen, so that a link leads to what one sees. Everything left out is the usual. */
export const mailSearchSchema = z.object({
  tab: z.enum(["inbox", "files"]).optional().catch(undefined),
  source: mailSourceSchema.optional().catch(undefined),
  unread: flag,
  /** Only what was put off until later. */
  snoozed: flag,
  q: words,
  /** The mail that is open. */
  id: words,
  kind: z.enum(mailFileKinds).optional().catch(undefined),
});
