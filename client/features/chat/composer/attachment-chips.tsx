/*
 * Shows the files of an attachment queue as a row of chips, each with its name, its state and its
 * buttons. A chip keeps no state: it derives its looks from the entry's `media` and `errorKey`,
 * and its buttons call `retry` and `remove` on the queue, whose next entries redraw the row.
 */
import { FileText, RotateCw, X } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { isImageMedia } from "~/client/shared/media/file-kind";
import { ChatImageThumb } from "~/client/shared/media/image-thumb";
import { mergeClasses } from "~/client/ui/classes";
import { fileSizeParts } from "~/client/ui/file-size";
import { ForeignText } from "~/client/ui/foreign-text";
import { IconButton } from "~/client/ui/icon-button";
import { Spinner } from "~/client/ui/spinner";
import type { AttachmentEntry, useAttachmentQueue } from "./attachment-queue";

interface AttachmentChipsProps {
  queue: ReturnType<typeof useAttachmentQueue>;
}

/**
 * An empty queue yields `false`, which React renders as nothing, so no empty list is left in the
 * page.
 */
export function AttachmentChips({ queue }: AttachmentChipsProps) {
  const { t } = useTranslation("chat");
  return (
    queue.entries.length > 0 && (
      <ul aria-label={t("media.listLabel")} aria-live="polite" className="flex flex-wrap gap-1.5 px-3 pb-1">
        {queue.entries.map((entry) => (
          <AttachmentChip key={entry.id} entry={entry} queue={queue} />
        ))}
      </ul>
    )
  );
}

function AttachmentChip({ entry, queue }: AttachmentChipsProps & { entry: AttachmentEntry }) {
  const { t } = useTranslation("chat");
  // These fields decide the icon: an uploaded image gets a thumbnail, another uploaded file or a
  // failed one the file icon, and an entry with neither `media` nor `errorKey` a spinner.
  // `canRetry` stays true during a second attempt, so the retry button asks for `errorKey` too and
  // goes away while that runs.
  const { file, media, errorKey, canRetry } = entry;
  // The size comes as a number and a unit key, since the unit is translated by itself before it
  // goes into the label. An error text takes the place of the size.
  const { value, unitKey } = fileSizeParts(file.size);
  const control = { variant: "ghost", size: "icon-sm", className: "size-7 text-muted" } as const;
  return (
    <li
      title={file.name}
      className={mergeClasses(
        "flex h-10 max-w-72 items-center gap-2 rounded-lg border border-border-default bg-surface-inset ps-2.5 pe-1 text-subtitle",
        errorKey && "border-danger/60",
      )}
    >
      {media && isImageMedia(media) ? (
        <ChatImageThumb media={media} size="chip" />
      ) : media || errorKey ? (
        <FileText
          aria-hidden
          className={mergeClasses("size-4 shrink-0", errorKey ? "text-danger-text" : "text-muted")}
        />
      ) : (
        <Spinner className="shrink-0 text-muted" />
      )}
      <ForeignText className="min-w-0 font-medium">{file.name}</ForeignText>
      <span className={mergeClasses("shrink-0 text-xs", errorKey ? "text-danger-text" : "text-faint")}>
        {errorKey ? t(errorKey) : t("media.sizeLabel", { value, unit: t(unitKey) })}
      </span>
      {canRetry && errorKey && (
        <IconButton
          {...control}
          icon={RotateCw}
          label={t("media.retry", { name: file.name })}
          onClick={() => queue.retry(entry)}
        />
      )}
      <IconButton
        {...control}
        icon={X}
        label={t("media.remove", { name: file.name })}
        onClick={() => queue.remove(entry)}
      />
    </li>
  );
}
