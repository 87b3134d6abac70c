/*
 * Downloads the file of an export and reports how that went. The kind of the export picks its
 * endpoints, and the mutation key ties together the callers of the hook: through it they see what
 * is pending and hold back a second download.
 */
import { useMutation, useMutationState, useQueryClient } from "@tanstack/react-query";
import { downloadExportFile, exportFileName } from "~/client/api/export-download";
import { showFailure, showNotice } from "~/client/api/notices";
import {
  type AdminExport,
  adminExportDownloadPath,
  getAdminExport,
  getLegalCaseExport,
  legalCaseDownloadPath,
} from "../endpoints/exports";

/**
 * `satisfies` makes a new kind of export a type error here until it has its endpoints.
 */
const endpoints = {
  support: { path: adminExportDownloadPath, get: getAdminExport },
  legal: { path: legalCaseDownloadPath, get: getLegalCaseExport },
} satisfies Record<AdminExport["kind"], object>;

function downloadAdminExport({ id, kind, size_bytes, ...moments }: AdminExport) {
  const { path, get } = endpoints[kind];
  return downloadExportFile({
    path: path(id),
    fileName: exportFileName(moments),
    sizeBytes: size_bytes ?? null,
    preflight: () => get(id),
  });
}

const mutationKey = ["downloadAdminExport"];

/** Saves archives, one at a time on the whole screen. */
export function useExportDownloads() {
  const queryClient = useQueryClient();
  const underWay = useMutationState<unknown>({
    filters: { mutationKey, status: "pending" },
    select: ({ state }) => state.variables,
  });
  const { mutate } = useMutation({
    mutationKey,
    mutationFn: downloadAdminExport,
    // A file that is too large comes back as an outcome, not as a thrown error, so onError
    // wouldn't report it.
    onSuccess: (outcome) => outcome === "too-large" && showNotice("error", "settings:dataExport.tooLarge"),
    onError: (error) => showFailure(error),
  });
  return {
    // Compares object references, not ids.
    isUnderWay: (one: AdminExport) => underWay.includes(one),
    download: (one: AdminExport) => {
      // Asks the query client at the moment of the press, so a download begun in another row
      // counts too.
      if (queryClient.isMutating({ mutationKey }) === 0) mutate(one);
    },
  };
}
