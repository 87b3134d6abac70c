/*
 * Lists sent files from their records, or from bare ids whose records are then looked up one by
 * one. Pictures become thumbnails, anything else a chip.
 */
import { useMediaRecord } from "~/client/api/media";
import { useTranslation } from "~/client/i18n/use-translation";
import { MediaFileChip } from "~/client/shared/file-card";
import type { ChatAttachment } from "../chat-records";
import { ImageThumb, isImage } from "./image-thumb";

interface SentFilesProps {
  /** The files' records, where this device still has them. */
  files: readonly ChatAttachment[] | undefined;
  ids: readonly string[] | undefined;
}

/** What the user sent along. */
export function SentFiles({ files, ids = [] }: SentFilesProps) {
  const { t } = useTranslation("chat");
  // Records win whenever they are given, even as an empty list; ids count only without them.
  const sent = files ?? ids.map((id) => ({ id }));
  return (
    sent.length > 0 && (
      <ul
        aria-label={t("media.sentLabel")}
        className="flex max-w-[60%] flex-wrap justify-end gap-1.5 max-md:max-w-[85%]"
      >
        {sent.map((file) => (
          <SentFile key={file.id} file={file} />
        ))}
      </ul>
    )
  );
}

function SentFile({ file }: { file: ChatAttachment | { id: string } }) {
  const known = "mime" in file ? file : undefined;
  // A file with a mime is already a record, so null is passed instead of its id, and it fills in
  // where the hook has no data. Until a looked-up record arrives, the chip stands without a
  // fallback label.
  const { data: record = known, isError } = useMediaRecord(known ? null : file.id);
  // The service doesn't have it any more.
  if (isError) return null;
  return record && isImage(record) ? (
    <li>
      <ImageThumb file={record} />
    </li>
  ) : (
    <li className="w-80 max-w-full">
      <MediaFileChip mediaId={file.id} fallbackLabel={record?.filename} />
    </li>
  );
}
