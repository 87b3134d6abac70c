/*
 * Lists the files of the mail being written as chips, beside the button that adds more. It keeps
 * nothing itself: the lists live in the compose object, and each removal hands a shortened list to
 * its change function. While that object is busy, neither adding nor removing is possible.
 */
import { Paperclip, X } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { fileKindIcons } from "~/client/shared/media/file-looks";
import { FileSize } from "~/client/shared/media/file-size";
import { FileButton } from "~/client/ui/file-button";
import { ForeignText } from "~/client/ui/foreign-text";
import { IconButton } from "~/client/ui/icon-button";
import { mailFileKind } from "../reader/mail-looks";
import type { useCompose } from "./use-compose";

/** What goes along: first what came with a forwarded mail, then what was picked. Many files leave the mail its room. */
export function ComposeAttachments({ compose }: { compose: ReturnType<typeof useCompose> }) {
  const { t } = useTranslation("mail");
  // Forwarded attachments and picked files are two separate lists, and change gets only the one
  // that differs. Both removals build a new array and leave the present one untouched.
  const { mail, change, addFiles, isBusy } = compose;
  // Forwarded attachments have an id and are removed by it. Picked files have none, so their place
  // counts: taking place 2 out of [a, b, a] leaves [a, b], where a search by name would hit the
  // first a as well. Places can serve as keys because a chip keeps no state that could end up on
  // its neighbour.
  return (
    <div
      tabIndex={-1}
      className="-mx-3 -mt-1 -mb-4 flex max-h-[min(9.25rem,25dvh)] min-w-0 flex-wrap items-center gap-1.5 overflow-y-auto overscroll-contain px-3 pt-1 pb-4 outline-none mask-b-from-[calc(100%-1rem)]"
    >
      <FileButton
        icon={Paperclip}
        label={t("compose.attach")}
        isLabelShown
        multiple
        variant="ghost"
        size="sm"
        className="-ms-3 px-3 text-muted"
        disabled={isBusy}
        onFiles={(files) => addFiles([...files])}
      />
      {mail.forwardAttachments.map(({ id, filename, mime, size_bytes }) => (
        <FileChip
          key={id}
          name={filename}
          type={mime}
          bytes={size_bytes}
          isFixed={isBusy}
          onRemove={() =>
            change({ forwardAttachments: mail.forwardAttachments.filter((file) => file.id !== id) })
          }
        />
      ))}
      {mail.files.map((file, place) => (
        <FileChip
          // biome-ignore lint/suspicious/noArrayIndexKey: the same file may be there twice
          key={place}
          name={file.name}
          type={file.type}
          bytes={file.size}
          isFixed={isBusy}
          onRemove={() => change({ files: mail.files.toSpliced(place, 1) })}
        />
      ))}
    </div>
  );
}

interface FileChipProps {
  name: string;
  /**
   * The MIME type. For a picked file it comes from the browser, which gives an empty string when
   * it can't tell.
   */
  type: string;
  bytes: number;
  /**
   * Set while the mail is busy; it disables the remove button but leaves the chip readable.
   */
  isFixed: boolean;
  /**
   * The chip doesn't know which of the two lists it stands for, so the caller binds the right
   * removal.
   */
  onRemove: () => void;
}

function FileChip({ name, type, bytes, isFixed, onRemove }: FileChipProps) {
  const { t } = useTranslation("mail");
  // Both kinds of file are brought to one shape, name and type, so they get their icons by the
  // same rule.
  const Icon = fileKindIcons[mailFileKind({ filename: name, mime: type })];
  return (
    <span className="flex h-8.5 min-w-0 max-w-full items-center gap-2 rounded-lg bg-surface-elevated ps-2.5 pe-0.5 text-subtitle">
      <Icon aria-hidden className="size-4 shrink-0 text-muted" strokeWidth={1.75} />
      <ForeignText className="font-medium">{name}</ForeignText>
      <span className="shrink-0 text-muted text-xs tabular-nums">
        <FileSize bytes={bytes} />
      </span>
      <IconButton
        icon={X}
        label={t("compose.removeFile", { name })}
        variant="ghost"
        size="icon-sm"
        className="size-7 text-muted"
        iconClassName="size-3.5"
        disabled={isFixed}
        onClick={onRemove}
      />
    </span>
  );
}
