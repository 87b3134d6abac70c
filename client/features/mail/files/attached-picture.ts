import { blobToDataUrl } from "~/client/platform/save-file";
import { downloadMailAttachment, type MailAttachment } from "../mail-api";

/** The address of a picture that a mail brings along for its text, by its name there; null where there is none. */
export async function loadAttachedPicture(
  attachments: readonly MailAttachment[],
  contentId: string,
  signal?: AbortSignal,
): Promise<string | null> {
  const picture = attachments.findLast(({ content_id }) => content_id === contentId);
  if (!picture) return null;
  const bytes = await downloadMailAttachment(picture.id, signal);
  return blobToDataUrl(new Blob([bytes], { type: picture.mime || bytes.type }));
}
