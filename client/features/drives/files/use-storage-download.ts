import { create } from "zustand";
import { isAbortError } from "~/client/api/errors";
import { toast } from "~/client/base/toast";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { saveBlob } from "~/client/platform/save-file";
import { useOpenLink } from "~/client/shared/use-open-link";
import { fetchStorageFile, type StorageFile, storageFileKey } from "../storage-api";
import { storageFailureReason, withBusyRetry } from "./busy-retry";

/** The files that are on their way to the user, wherever in the application that was asked for. */
const RunningDownloads = create<{ files: readonly string[] }>(() => ({ files: [] }));

export const useIsDownloading = (file: StorageFile): boolean =>
  RunningDownloads(({ files }) => files.includes(storageFileKey(file)));

const failureTexts = {
  tooLarge: "list.tooLarge",
  busy: "list.busy",
  failed: "list.downloadFailed",
} as const;

/** Saves files for the user. One that is on its way already isn't asked for again. */
export function useStorageDownload() {
  const { t } = useTranslation("storage");
  const openLink = useOpenLink();

  function tellFailure({ name, provider, web_url }: StorageFile, error: unknown) {
    if (isAbortError(error)) return;
    const reason = storageFailureReason(error);
    const action = reason === "tooLarge" &&
      web_url !== null && {
        label: t("list.openLink", { provider: t(`providers.${provider}`) }),
        onClick: () => openLink(web_url),
      };
    toast.error(t(failureTexts[reason], { name: isolated(name) }), action ? { action } : undefined);
  }

  return async (file: StorageFile): Promise<void> => {
    const key = storageFileKey(file);
    if (RunningDownloads.getState().files.includes(key)) return;
    RunningDownloads.setState(({ files }) => ({ files: [...files, key] }));
    try {
      await downloadStorageFile(file);
    } catch (error) {
      tellFailure(file, error);
    } finally {
      RunningDownloads.setState(({ files }) => ({ files: files.filter((running) => running !== key) }));
    }
  };
}

async function downloadStorageFile(file: StorageFile): Promise<void> {
  // The user may enter a circle meanwhile, where there are no drives.
  await saveBlob(await withBusyRetry(() => fetchStorageFile(file, { circle: "own" })), file.name);
}
