import { useEffect, useEffectEvent } from "react";
import { create } from "zustand";
import { showFailure } from "~/client/api/notices";
import { useSettingsAddress } from "~/client/shared/settings/use-settings-address";
import { clearExportConfirmId, EXPORT_CONFIRM_SECTION, takeExportConfirmId } from "./export-link";

/** Whoever came for their export is taken to it, wherever it stands in its section. */
export const SoughtExportStore = create(() => ({ isSought: false }));

/** Starts the export whose mailed link opened this page, and shows where it stands. */
export function useExportConfirmation(): void {
  const { openSection } = useSettingsAddress();
  const showExport = useEffectEvent(() => openSection(EXPORT_CONFIRM_SECTION));
  useEffect(() => {
    const id = takeExportConfirmId();
    if (id === null) return;
    clearExportConfirmId();
    SoughtExportStore.setState({ isSought: true });
    import("./data/export/confirm-export")
      .then(({ confirmExport }) => confirmExport(id))
      .catch((error: unknown) => showFailure(error))
      .finally(() => showExport());
  }, []);
}
