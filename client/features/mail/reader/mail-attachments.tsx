/*
 * Turns the files of a mail into download buttons. A file whose content ID the HTML refers to is
 * left out, and each other one becomes a button with an icon, a name and a size. A file is loaded
 * through the callback given to `downloadFrom` on a press, not when the button is drawn.
 */
import { Download } from "lucide-react";
import { useMediaDownload } from "~/client/api/media-download";
import { useTranslation } from "~/client/i18n/use-translation";
import { cidReferences } from "~/client/shared/mail-frame/mail-document";
import { fileKindIcons } from "~/client/shared/media/file-looks";
import { FileSize } from "~/client/shared/media/file-size";
import { Button } from "~/client/ui/button";
import { ForeignText } from "~/client/ui/foreign-text";
import { downloadMailAttachment, type MailAttachment, type WholeMail } from "../mail-api";
import { mailFileKind } from "./mail-looks";

/** The files of a mail, apart from the pictures that stand in its text. */
export function MailAttachments({ mail: { attachments, body_html } }: { mail: WholeMail }) {
  // A mail without HTML is searched as empty text.
  const shown = cidReferences(body_html ?? "");
  // No text can refer to a file without a content ID, so such a file keeps its button. With the
  // IDs a and b, of which the HTML names a alone, b is kept.
  return attachments
    .filter(({ content_id }) => !content_id || !shown.has(content_id))
    .map((attachment) => <AttachmentButton key={attachment.id} attachment={attachment} />);
}

function AttachmentButton({ attachment }: { attachment: MailAttachment }) {
  const { t } = useTranslation("mail");
  const { downloadFrom } = useMediaDownload();
  const { id, filename, size_bytes } = attachment;
  // The icon follows from the MIME type and the name together.
  const Icon = fileKindIcons[mailFileKind(attachment)];
  return (
    <Button
      variant="outline"
      size="sm"
      className="min-w-0 max-w-full border-border-subtle"
      aria-label={t("reader.download", { name: filename })}
      onClick={() => void downloadFrom({ filename, load: () => downloadMailAttachment(id) })}
    >
      <Icon aria-hidden strokeWidth={1.75} />
      <ForeignText>{filename}</ForeignText>
      <span className="font-normal text-muted text-xs">
        <FileSize bytes={size_bytes} />
      </span>
      <Download aria-hidden className="size-3.5 text-muted" />
    </Button>
  );
}
