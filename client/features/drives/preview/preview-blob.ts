/** What is shown from a file's own bytes. */
export const MEDIA_PREVIEW_KINDS = ["image", "video", "audio", "pdf"] as const;
export type MediaPreviewKind = (typeof MEDIA_PREVIEW_KINDS)[number];

/** The bytes with a type that fits what they are shown as. A file that says it is something else loses its type. */
export function normalizePreviewBlob(bytes: Blob, kind: MediaPreviewKind): Blob {
  const [type = ""] = bytes.type.toLowerCase().split(";");
  const as = (wanted: string) => (type.trim() === wanted ? bytes : bytes.slice(0, bytes.size, wanted));
  if (kind === "pdf") return as("application/pdf");
  return type.startsWith(`${kind}/`) ? bytes : as("application/octet-stream");
}
