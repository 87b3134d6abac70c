/*
 * Offers download and removal of a finished archive as two mutations and reports their outcome in
 * notices. Progress is read by mutation key from the shared query client, so a row that is mounted
 * again still shows what an earlier one started.
 */
import { useIsMutating, useMutation } from "@tanstack/react-query";
import { deleteExport } from "~/client/api/account-data";
import { downloadDataExport } from "~/client/api/export-download";
import { showFailure, showNotice } from "~/client/api/notices";
import { refreshQueries } from "~/client/base/query-cache";
import type { DataExportView } from "./export-view";
import { exportFailureKey, sendAndMakeSure } from "./lost-answer";

/**
 * Only a ready view has an id and a file name, so callers have to narrow the kind first.
 */
type ReadyExport = Extract<DataExportView, { kind: "ready" }>;

const downloadKey = ["downloadExport"];
const removalKey = ["removeExport"];

/** What can be done with an archive that is ready. Both go on when the settings are closed meanwhile. */
export function useExportArchive() {
  const { mutate: download } = useMutation({
    mutationKey: downloadKey,
    mutationFn: (archive: ReadyExport) => downloadDataExport(archive.exportId, archive),
    // An outcome other than these two passes without a notice.
    onSuccess(outcome) {
      if (outcome === "saved") void showNotice("success", "settings:dataExport.saved");
      if (outcome === "too-large") void showNotice("error", "settings:dataExport.tooLarge");
    },
    // The status is fetched anew, so the row shows what the service now says of the archive.
    onError(error) {
      void showFailure(error);
      refreshQueries("/v1/me/exports");
    },
  });
  const { mutate: remove } = useMutation({
    mutationKey: removalKey,
    // If the answer to the removal is lost, any state other than "ready" counts as proof that it
    // worked.
    mutationFn: ({ exportId }: ReadyExport) =>
      sendAndMakeSure(
        () => deleteExport({ exportId }),
        ({ state }) => state !== "ready",
      ),
    onSuccess: () => showNotice("success", "settings:dataExport.removed"),
    onError: (error) => showFailure(error, exportFailureKey(error)),
  });
  return {
    download,
    isDownloading: useIsMutating({ mutationKey: downloadKey }) > 0,
    remove,
    isRemoving: useIsMutating({ mutationKey: removalKey }) > 0,
  };
}
