/*
 * Sorts a drive's entries into kinds and gives each kind its icon. A folder is told by the entry's
 * own kind field before any rule is tried; the rest is judged by MIME type and name through
 * kindRules.
 */
import { FolderClosed, type LucideIcon } from "lucide-react";
import { type FileKindRule, fileKindBy, fileKindIcons } from "~/client/shared/media/file-looks";
import type { StorageFile } from "../storage-api";

/** Drives also keep tables and slides of their own, which have a type but no name's end. */
const kindRules: readonly FileKindRule[] = [
  ["image", /^image\//],
  ["pdf", /^application\/pdf$/, /\.pdf$/],
  ["sheet", /sheet|excel/, /\.(xlsx?|csv)$/],
  ["slides", /presentation/, /\.pptx?$/],
  ["document", /word|document$|^text\//, /\.(docx?|rtf|odt|txt|md)$/],
  ["media", /^(audio|video)\//],
  ["archive", null, /\.(zip|rar|7z|tar|gz)$/],
];

type KindFacts = Pick<StorageFile, "kind" | "mime" | "name">;

export const storageFileKind = ({ kind, mime, name }: KindFacts) =>
  kind === "folder" ? "folder" : fileKindBy(kindRules, mime, name);

/**
 * Typed by what storageFileKind can return, so a new kind without an icon fails to compile.
 */
export const storageFileIcons: Record<ReturnType<typeof storageFileKind>, LucideIcon> = {
  ...fileKindIcons,
  folder: FolderClosed,
};
