export interface FileRules {
  maxBytes: number;
  /** With their dots, in small letters. */
  extensions: readonly string[];
}

export type FileProblem = "empty" | "too-large" | "wrong-type";

/** Why a chosen file can't be taken, if it can't. */
export function fileProblem(
  { name, size }: Pick<File, "name" | "size">,
  { maxBytes, extensions }: FileRules,
): FileProblem | undefined {
  const dot = name.lastIndexOf(".");
  const extension = dot > 0 ? name.slice(dot).toLowerCase() : "";
  if (size === 0) return "empty";
  if (size > maxBytes) return "too-large";
  return extensions.includes(extension) ? undefined : "wrong-type";
}
