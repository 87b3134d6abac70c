/*
 * Turns mail data into what is drawn: a sender's text, a colour class for each source and an icon
 * for each kind of file. Both tables are Records over their union types, so a new source or kind
 * doesn't compile until it has an entry.
 */
import {
  Archive,
  File,
  FileImage,
  FileMusic,
  FileSpreadsheet,
  FileText,
  type LucideIcon,
  Presentation,
} from "lucide-react";
import type { Mail, MailAttachment } from "./mail-api";
import type { MailFileKind, MailSource } from "./mail-params";

export const senderOf = ({
  sender_name,
  sender_email,
}: Pick<Mail, "sender_name" | "sender_email">): string => (sender_name.trim() ? sender_name : sender_email);

export const sourceMarkClasses: Record<MailSource, string> = {
  gmail: "bg-source-gmail",
  outlook: "bg-source-outlook",
};

export const fileKindIcons: Record<MailFileKind, LucideIcon> = {
  image: FileImage,
  pdf: FileText,
  document: FileText,
  sheet: FileSpreadsheet,
  slides: Presentation,
  media: FileMusic,
  archive: Archive,
  other: File,
};

/** The first that fits, by the type that the sender's program gave or by the name's end. */
const kindRules: readonly (readonly [MailFileKind, mime: RegExp, name?: RegExp])[] = [
  ["image", /^image\//],
  ["pdf", /^application\/pdf$/, /\.pdf$/],
  ["document", /word/, /\.(docx?|rtf|odt|txt|md)$/],
  ["sheet", /sheet|excel/, /\.(xlsx?|csv)$/],
  ["slides", /presentation/, /\.pptx?$/],
  ["media", /^(audio|video)\//],
  ["archive", /^$/, /\.(zip|rar|7z|tar|gz)$/],
];

export function mailFileKind({ mime, filename }: Pick<MailAttachment, "mime" | "filename">): MailFileKind {
  const name = filename.toLowerCase();
  // The mime type is tried only if there is one, so the archive rule's empty pattern never fits
  // and archives go by name. "Report.PDF" sent as "application/octet-stream" still becomes "pdf".
  const rule = kindRules.find(([, ofMime, ofName]) => (mime && ofMime.test(mime)) || ofName?.test(name));
  return rule?.[0] ?? "other";
}
