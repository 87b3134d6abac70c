/*
 * Lists the files of a sent message, pictures as thumbnails and the rest as cards, and draws
 * nothing for an empty list.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { isImageMedia } from "~/client/shared/media/file-kind";
import { ChatImageThumb } from "~/client/shared/media/image-thumb";
import { FileCard } from "~/client/shared/media/media-file";
import type { ChatAttachment } from "../chat-records";

/** What the user sent along: the pictures first. */
export function SentAttachments({ attachments }: { attachments: readonly ChatAttachment[] }) {
  const { t } = useTranslation("chat");
  // Both passes use the same test, so each file lands in exactly one group and keeps its order
  // there: a.pdf, b.png, c.png become b.png, c.png, a.pdf.
  const pictures = attachments.filter(isImageMedia);
  const others = attachments.filter((file) => !isImageMedia(file));
  return (
    attachments.length > 0 && (
      <ul
        aria-label={t("media.sentLabel")}
        className="flex max-w-[60%] flex-wrap justify-end gap-1.5 max-md:max-w-[85%]"
      >
        {pictures.map((file) => (
          <li key={file.id}>
            <ChatImageThumb media={file} />
          </li>
        ))}
        {others.map((file) => (
          <li key={file.id} className="w-80 max-w-full">
            <FileCard file={file} />
          </li>
        ))}
      </ul>
    )
  );
}
