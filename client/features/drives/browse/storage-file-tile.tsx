/*
 * Draws one file or folder as a tile: a picture area, the name, and below it a date or the word
 * for a folder. It takes the same props as the row and likewise hands a press to onOpen. The icon
 * is drawn for every kind and a thumbnail is added after it in the same frame, so a tile without a
 * thumbnail still shows something.
 */
import { formatPastDate } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { FileThumbnail } from "~/client/shared/media/file-thumbnail";
import { focusRingInsideClass, mergeClasses } from "~/client/ui/classes";
import { ForeignText } from "~/client/ui/foreign-text";
import { singlePress } from "~/client/ui/stray-presses";
import { withBusyRetry } from "../files/busy-retry";
import { isTooLargeToDownload } from "../files/file-limits";
import { fetchStorageFile, versionOf } from "../storage-api";
import { storageFileIcons, storageFileKind } from "./storage-file-kind";
import type { StorageItemProps } from "./storage-file-row";

export function StorageFileTile({ file, onOpen }: StorageItemProps) {
  const { t } = useTranslation("storage");
  const { name, modified_at } = file;
  // Only an image that isn't too large to download gets a thumbnail, because it is loaded with
  // fetchStorageFile from the file itself. The abort signal goes to the retry as well as to the
  // request, so that both can be called off.
  const kind = storageFileKind(file);
  const isFolder = kind === "folder";
  const Icon = storageFileIcons[kind];
  // The data-stop attribute marks the tile for the arrow keys of the grid around it, and a
  // tabIndex of -1 keeps each tile from being a Tab stop of its own.
  return (
    <button
      type="button"
      data-stop
      tabIndex={-1}
      title={name}
      aria-label={t(isFolder ? "list.open" : "preview.open", { name })}
      onClick={singlePress(() => onOpen(file))}
      className={mergeClasses(
        focusRingInsideClass,
        "flex w-full min-w-0 flex-col rounded-2xl p-1.5 text-start transition-colors duration-fast hover:bg-surface-hover active:bg-surface-active",
      )}
    >
      <span className="relative flex aspect-4/3 w-full items-center justify-center overflow-hidden rounded-xl bg-surface-raised after:absolute after:inset-0 after:rounded-xl after:ring-1 after:ring-border-subtle after:ring-inset">
        <Icon
          aria-hidden
          className={mergeClasses("size-9 text-faint", isFolder && "fill-current/12 text-muted")}
          strokeWidth={1.25}
        />
        {kind === "image" && !isTooLargeToDownload(file) && (
          <FileThumbnail
            name={versionOf(file)}
            load={(signal) => withBusyRetry(() => fetchStorageFile(file, { signal }), signal)}
          />
        )}
      </span>
      <ForeignText className="mt-2 font-medium text-subtitle">{name}</ForeignText>
      <span className="text-faint text-xs">
        {isFolder ? t("list.folder") : formatPastDate(modified_at ?? "")}
      </span>
    </button>
  );
}
