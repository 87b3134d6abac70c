/*
 * Shows what one drive has: a heading or a path, and below it the files or whatever stands in for
 * them. StorageSection cares for the heading and the focus, SectionContent turns the section's
 * state into a placeholder, a message or a list, and FileRows or FileTiles draws the files. The
 * listing comes ready from the section model, and retrying or loading more goes back to it through
 * its callbacks.
 */
import { Link } from "@tanstack/react-router";
import { memo, useEffect, useRef } from "react";
import { screenPaths } from "~/client/base/paths";
import { allIntegrationsCategory } from "~/client/features/connections/providers";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import { EmptyMessage } from "~/client/ui/empty-state";
import { ListPlaceholder } from "~/client/ui/list-placeholder";
import { LoadError } from "~/client/ui/load-error";
import { useArrowStops } from "~/client/ui/use-arrow-stops";
import { VirtualList } from "~/client/ui/virtual-list";
import { type StorageFile, storageFileKey } from "../storage-api";
import { StorageBreadcrumbs } from "./storage-breadcrumbs";
import { StorageFileRow, type StorageItemProps } from "./storage-file-row";
import { StorageFileTile } from "./storage-file-tile";
import type { StorageSectionModel } from "./use-storage-section";
import type { StorageView } from "./use-storage-view";

interface StorageSectionProps extends Pick<StorageItemProps, "onOpen"> {
  section: StorageSectionModel;
  view: StorageView;
  isSearching: boolean;
  /** Other drives may stand beside it, so that it shows no path. */
  hasHeading: boolean;
}

/** What one drive has in a folder, or for a search. */
export function StorageSection({ section, view, isSearching, hasHeading, onOpen }: StorageSectionProps) {
  const { t } = useTranslation("storage");
  const { accountLabel, breadcrumbs } = section;
  const provider = t(`providers.${section.provider}`);
  const place = useRef<HTMLElement>(null);
  // Without a dependency list this runs after every render, because the files may come in a later
  // render than the one in which the section got the focus. Once the focus is anywhere else,
  // including on the list itself, the first check ends it.
  useEffect(() => {
    if (document.activeElement !== place.current) return;
    // Whoever has opened a folder goes on among its files, which are there by the next frame. The way to it stays in view.
    const next = requestAnimationFrame(() =>
      place.current?.querySelector("ul")?.focus({ preventScroll: true }),
    );
    // A further render or an unmount calls off the frame that is still waiting, so it can't move
    // the focus late. Where there is no list yet, the optional call does nothing and the section
    // keeps the focus for the next try.
    return () => cancelAnimationFrame(next);
  });
  return (
    <section aria-label={provider} ref={place} tabIndex={-1} className="outline-none">
      {hasHeading ? (
        <h2 className="flex min-h-9 items-center text-muted text-subtitle">
          {accountLabel
            ? t("list.sectionAccount", { provider, account: isolated(accountLabel) })
            : t("list.section", { provider })}
        </h2>
      ) : (
        <StorageBreadcrumbs provider={section.provider} breadcrumbs={breadcrumbs} />
      )}
      <SectionContent section={section} view={view} isSearching={isSearching} onOpen={onOpen} />
    </section>
  );
}

function SectionContent({ section, view, isSearching, onOpen }: Omit<StorageSectionProps, "hasHeading">) {
  const { t } = useTranslation("storage");
  const { state, items, isSwitchedOff, isIncomplete, hasMore, isLoadingMore, onLoadMore, onRetry } = section;
  // The states come before the count of items, since an empty list means an empty folder, or a
  // search without matches, only once the section is ready.
  if (state === "pending") {
    return <ListPlaceholder label={t("preview.loading")} lines={1} leadingClassName="size-5" />;
  }
  if (state === "reauth") {
    return (
      <EmptyMessage
        title={t("empty.reauthTitle", { provider: t(`providers.${section.provider}`) })}
        description={t("empty.reauthBody")}
      >
        <Button asChild variant="outline" size="sm">
          <Link to={screenPaths.integrations} search={{ category: allIntegrationsCategory }}>
            {t("empty.reauth")}
          </Link>
        </Button>
      </EmptyMessage>
    );
  }
  if (state === "gone") return <EmptyMessage title={t("empty.folderNotFound")} />;
  if (state === "error") {
    return (
      <LoadError
        title={t(isSwitchedOff ? "empty.apiDisabledTitle" : "empty.errorTitle")}
        description={isSwitchedOff ? t("empty.apiDisabledBody") : undefined}
        onRetry={onRetry}
      />
    );
  }
  if (items.length === 0) {
    return (
      <p className="px-6 py-12 text-center text-muted text-sm">
        {t(isSearching ? "list.noMatches" : "list.empty")}
      </p>
    );
  }
  // Both lists take the same props, so one element below serves either view. They are different
  // components, though, so a change of view mounts the list anew.
  const Files = view === "tiles" ? FileTiles : FileRows;
  // A single button does two jobs, and isIncomplete wins: while it is set, the alert shows and the
  // button retries, even if there is more to load. Otherwise it fetches more, and without either
  // flag there is no button.
  return (
    <>
      <Files files={items} onOpen={onOpen} />
      {(hasMore || isIncomplete) && (
        <div className="flex flex-col items-center gap-3 pt-3">
          {isIncomplete && <FormAlert message={t("empty.errorTitle")} />}
          <Button
            variant="outline"
            size="sm"
            busy={isLoadingMore}
            onClick={isIncomplete ? onRetry : onLoadMore}
          >
            {t(isIncomplete ? "empty.retry" : "list.loadMore")}
          </Button>
        </div>
      )}
    </>
  );
}

interface FilesProps extends Pick<StorageItemProps, "onOpen"> {
  files: readonly StorageFile[];
}

/**
 * An estimate in pixels, the same for each file. It should be kept near the real height of a row
 * when the row's looks change.
 */
const rowPx = 40;

/**
 * The memo spares the list a render as long as files and onOpen are the same objects as before, so
 * a caller that builds either anew each time loses the gain.
 */
const FileRows = memo(function FileRows({ files, onOpen }: FilesProps) {
  const { t } = useTranslation("storage");
  return (
    <VirtualList
      hasRowKeys
      aria-label={t("list.label")}
      items={files}
      itemKey={storageFileKey}
      estimateHeight={() => rowPx}
      className="-mx-3 w-[calc(100%+1.5rem)]"
    >
      {(file) => <StorageFileRow file={file} onOpen={onOpen} />}
    </VirtualList>
  );
});

/**
 * A column is at least 172px wide, or 45% of the grid where that is less, so a narrow screen still
 * gets two: at 360px, 45% is 162px, and two of them take 324px. The tiles are keyed by the file's
 * id alone, which therefore has to be unique within a section.
 */
const FileTiles = memo(function FileTiles({ files, onOpen }: FilesProps) {
  const { t } = useTranslation("storage");
  return (
    <ul
      aria-label={t("list.label")}
      className="-mx-1.5 grid grid-cols-[repeat(auto-fill,minmax(min(172px,45%),1fr))] gap-y-1"
      {...useArrowStops()}
    >
      {files.map((file) => (
        <li key={file.id} className="min-w-0">
          <StorageFileTile file={file} onOpen={onOpen} />
        </li>
      ))}
    </ul>
  );
});
