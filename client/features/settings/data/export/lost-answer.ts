import { type DataExportStatus, getDataExportStatus } from "~/client/api/account-data";
import { errorMessageKey } from "~/client/api/error-texts";
import { isUnanswered } from "~/client/api/errors";
import { refreshQueries } from "~/client/base/query-cache";
import type { TextKey } from "~/client/i18n/catalogue";

/** Nobody could tell whether a request has reached the service. */
class InDoubtError extends Error {
  override readonly name = "InDoubtError";
}

/** Sends a request about the export. When its answer gets lost, the export's state says whether it was carried out. */
export async function sendAndMakeSure(
  send: () => Promise<unknown>,
  isDone: (status: DataExportStatus) => boolean,
): Promise<void> {
  try {
    await send();
  } catch (error) {
    if (!isUnanswered(error)) throw error;
    const status = await getDataExportStatus().catch((cause: unknown) => {
      throw new InDoubtError("The export's state is unknown.", { cause });
    });
    if (!isDone(status)) throw error;
    refreshQueries("/v1/me/exports");
  }
}

export const exportFailureKey = (error: unknown): TextKey =>
  error instanceof InDoubtError ? "settings:dataExport.inDoubt" : errorMessageKey(error);
