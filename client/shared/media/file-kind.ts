import type { MediaRecord } from "~/client/api/media";
import type { TextKey } from "~/client/i18n/catalogue";

/** A media type without what may follow it, such as a codec. */
const baseMime = (mime: string) => (mime.split(";")[0] ?? "").trim().toLowerCase();

export const isImageMedia = ({ mime }: Pick<MediaRecord, "mime">): boolean =>
  baseMime(mime).startsWith("image/");

/** Some browsers record speech as a film without pictures. */
export const isAudioMedia = ({ mime }: Pick<MediaRecord, "mime">): boolean =>
  baseMime(mime).startsWith("audio/") || baseMime(mime) === "video/webm";

const kindKeys: Partial<Record<string, TextKey>> = {
  pdf: "chat:media.kind.pdf",
  pptx: "chat:media.kind.pptx",
  docx: "chat:media.kind.docx",
  xlsx: "chat:media.kind.xlsx",
  html: "chat:media.kind.html",
  md: "chat:media.kind.md",
  txt: "chat:media.kind.txt",
};

/** What sort of file a name stands for, such as "PDF document" or "ZIP". */
export function fileKindLabel(filename: string, t: (key: TextKey) => string): string {
  const extension = filename.slice(filename.lastIndexOf(".") + 1).toLowerCase();
  const key = Object.hasOwn(kindKeys, extension) ? kindKeys[extension] : undefined;
  return key ? t(key) : extension.toUpperCase();
}
