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

type FileKind = "image" | "pdf" | "document" | "sheet" | "slides" | "media" | "archive" | "other";

export const fileKindIcons: Record<FileKind, LucideIcon> = {
  image: FileImage,
  pdf: FileText,
  document: FileText,
  sheet: FileSpreadsheet,
  slides: Presentation,
  media: FileMusic,
  archive: Archive,
  other: File,
};

/** A kind with the media types and the ends of names that tell it. */
export type FileKindRule = readonly [FileKind, mime: RegExp | null, name?: RegExp];

/** The kind of the first rule that fits. Senders and drives often leave the type out. */
export function fileKindBy(rules: readonly FileKindRule[], mime: string, name: string): FileKind {
  const rule = rules.find(
    ([, ofMime, ofName]) => ofMime?.test(mime.toLowerCase()) || ofName?.test(name.toLowerCase()),
  );
  return rule?.[0] ?? "other";
}
