import { confirmDataExport, type DataExportStatus, getDataExportStatus } from "~/client/api/account-data";
import { isApiError } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import { exportFailureKey, sendAndMakeSure } from "./lost-answer";

const isUnderWay = ({ state }: DataExportStatus) => state === "building" || state === "ready";

/** Starts the export that a mailed link is about, and says why where that fails. */
export async function confirmExport(token: string): Promise<void> {
  try {
    await sendAndMakeSure(() => confirmDataExport({ token }), isUnderWay);
  } catch (error) {
    if (!(await hasDoneItsWork(error))) await showFailure(error, exportFailureKey(error));
  }
}

/** A link works once. Whoever follows it again sees how far the export has got. */
const hasDoneItsWork = async (error: unknown): Promise<boolean> =>
  isApiError(error) &&
  error.code === "data_export_confirm_invalid" &&
  getDataExportStatus().then(isUnderWay, () => false);
