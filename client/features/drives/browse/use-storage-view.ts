/*
 * Holds the choice between list and tiles in component state and writes each change to the
 * device's storage, from which the next mount starts.
 */
import { useState } from "react";
import { readDeviceValue, writeDeviceValue } from "~/client/base/device-storage";

export const STORAGE_VIEWS = ["list", "tiles"] as const;
export type StorageView = (typeof STORAGE_VIEWS)[number];

const STORAGE_DEFAULT_VIEW: StorageView = "list";
const STORAGE_VIEW_KEY = "orvik.storage.view";

function readStorageView(): StorageView {
  const stored = readDeviceValue(STORAGE_VIEW_KEY);
  // A missing or unknown stored value matches no view and falls back to the list.
  return STORAGE_VIEWS.find((view) => view === stored) ?? STORAGE_DEFAULT_VIEW;
}

/** How this device shows files. */
export function useStorageView() {
  const [view, setView] = useState(readStorageView);
  return {
    view,
    onViewChange(next: StorageView) {
      setView(next);
      writeDeviceValue(STORAGE_VIEW_KEY, next);
    },
  };
}
