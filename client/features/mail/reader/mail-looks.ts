/*
 * Decides how a mail's sender, source and files are presented, so that the reader's components
 * agree on it.
 */
import { type FileKindRule, fileKindBy } from "~/client/shared/media/file-looks";
import type { Mail, MailAttachment } from "../mail-api";
import type { MailFileKind, MailSource } from "../mail-params";

/**
 * A name of nothing but spaces counts as none and gives the address; any other name is returned
 * untrimmed.
 */
export const mailSenderDisplay = ({
  sender_name,
  sender_email,
}: Pick<Mail, "sender_name" | "sender_email">): string => (sender_name.trim() ? sender_name : sender_email);

export const sourceMarkClasses: Record<MailSource, string> = {
  gmail: "bg-source-gmail",
  outlook: "bg-source-outlook",
};

/**
 * Each rule holds a kind, a pattern for the MIME type and perhaps one for the file name. A file
 * "a.docx" sent as application/octet-stream fits no MIME pattern here, but its name fits
 * "document".
 */
const kindRules: readonly FileKindRule[] = [
  ["image", /^image\//],
  ["pdf", /^application\/pdf$/, /\.pdf$/],
  ["document", /word/, /\.(docx?|rtf|odt|txt|md)$/],
  ["sheet", /sheet|excel/, /\.(xlsx?|csv)$/],
  ["slides", /presentation/, /\.pptx?$/],
  ["media", /^(audio|video)\//],
  ["archive", null, /\.(zip|rar|7z|tar|gz)$/],
];

export const mailFileKind = ({ mime, filename }: Pick<MailAttachment, "mime" | "filename">): MailFileKind =>
  fileKindBy(kindRules, mime, filename);
