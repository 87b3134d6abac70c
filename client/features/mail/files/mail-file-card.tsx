/*
 * Shows one attachment as a tile to download, with its name, kind, size and date, a piece of its
 * text if there is any, and the subject of the mail it came with. The kind is worked out once from
 * the file and decides the icon, the label and whether a thumbnail is loaded. Pressing the tile
 * fetches the file, while pressing the subject changes the address to open the mail.
 */
import { Download } from "lucide-react";
import { useMediaDownload } from "~/client/api/media-download";
import { formatListMoment } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { fileKindIcons } from "~/client/shared/media/file-looks";
import { FileSize } from "~/client/shared/media/file-size";
import { FileThumbnail } from "~/client/shared/media/file-thumbnail";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { ForeignText } from "~/client/ui/foreign-text";
import { downloadMailAttachment, type MailFile } from "../mail-api";
import { mailFileKind } from "../reader/mail-looks";

export function MailFileCard({ file }: { file: MailFile }) {
  const { t } = useTranslation("mail");
  // The subject's button sets tab and q to undefined along with the new id, since otherwise the
  // files and their search would stay in the address of the opened mail.
  const show = useChangeAddress();
  // It is handed a function that loads the file, not its bytes, so drawing a card doesn't fetch a
  // file that is no picture. A thumbnail loads the same attachment, but with a signal by which it
  // can be called off, and goes by the id because two files may share a name.
  const { downloadFrom } = useMediaDownload();
  const { id, filename, size_bytes, message_id, message_date, message_subject, excerpt } = file;
  const kind = mailFileKind(file);
  // The capital letter matters: JSX would take a lower-case name for an HTML element. The icon is
  // drawn for pictures too, so that the tile isn't bare before the thumbnail is there. A new kind
  // needs an entry here and a text under "kinds".
  const Icon = fileKindIcons[kind];
  return (
    <div className="flex min-w-0 flex-col gap-0.5 text-subtitle">
      <button
        type="button"
        aria-label={t("files.download", { name: filename })}
        onClick={() => void downloadFrom({ filename, load: () => downloadMailAttachment(id) })}
        className={mergeClasses(
          focusRingClass,
          "group/file relative mb-2 flex aspect-4/3 items-center justify-center overflow-hidden rounded-xl bg-surface-raised text-faint hover:text-muted",
        )}
      >
        <Icon aria-hidden className="size-9" strokeWidth={1.1} />
        {kind === "image" && (
          <FileThumbnail name={`attachment ${id}`} load={(signal) => downloadMailAttachment(id, signal)} />
        )}
        <span
          aria-hidden
          className="absolute end-2 bottom-2 flex size-8 items-center justify-center rounded-lg bg-surface-elevated text-foreground opacity-0 group-hover/file:opacity-100 group-focus-visible/file:opacity-100"
        >
          <Download className="size-4" />
        </span>
      </button>
      <span title={filename} className="flex min-w-0 font-medium text-sm">
        <ForeignText>{filename}</ForeignText>
      </span>
      {/* Where the date begins a line, the dot before it is cut off. */}
      <span className="flex flex-wrap gap-x-3 overflow-x-clip text-faint text-xs">
        <span>
          <bdi>{t(`kinds.${kind}`)}</bdi> · <FileSize bytes={size_bytes} />
        </span>
        <span className="relative before:absolute before:-start-2 before:content-['·']">
          {formatListMoment(message_date)}
        </span>
      </span>
      {excerpt && (
        <p dir="auto" className="aligned-as-around line-clamp-2 text-muted text-xs">
          {excerpt}
        </p>
      )}
      <button
        type="button"
        onClick={() => show({ id: message_id, tab: undefined, q: undefined })}
        className={mergeClasses(focusRingClass, "flex min-w-0 rounded-sm text-muted text-xs hover:underline")}
      >
        <ForeignText>{message_subject}</ForeignText>
      </button>
    </div>
  );
}
