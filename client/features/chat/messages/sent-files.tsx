import { MediaFileChip } from "~/client/shared/file-card";
import type { ChatAttachment } from "../chat-records";

interface SentFilesProps {
  /** The files' records, where this device still has them. */
  files: readonly ChatAttachment[] | undefined;
  ids: readonly string[] | undefined;
}

/** What the user sent along. */
export function SentFiles({ files, ids }: SentFilesProps) {
  const sent = files ?? ids?.map((id) => ({ id, filename: undefined })) ?? [];
  return (
    sent.length > 0 && (
      <ul className="flex w-80 max-w-full flex-col gap-1.5">
        {sent.map(({ id, filename }) => (
          <li key={id}>
            <MediaFileChip mediaId={id} fallbackLabel={filename} />
          </li>
        ))}
      </ul>
    )
  );
}
