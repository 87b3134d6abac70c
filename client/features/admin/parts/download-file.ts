import { fetchFile } from "~/client/api/fetch-file";
import { showFailure } from "~/client/api/notices";
import { saveBlob } from "~/client/platform/save-file";

/** Saves what lies at a path of the API, and says so where that fails. */
export async function downloadFile(path: string, name: string): Promise<void> {
  try {
    await saveBlob(await fetchFile(path), name);
  } catch (error) {
    await showFailure(error);
  }
}
