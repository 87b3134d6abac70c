import { safeStorage } from "electron";
import { isLinux } from "~/desktop/main/system/os";

const INSECURE_LINUX_STORAGE_BACKENDS = ["basic_text", "unknown"];

/** Whether the system's encryption deserves the name. That may change while the application runs. */
export function isEncryptionAvailable(): boolean {
  // Of the runtime's two sets of calls only this one says whether Linux holds a secret key at all.
  if (!safeStorage.isEncryptionAvailable()) return false;
  return !isLinux || !INSECURE_LINUX_STORAGE_BACKENDS.includes(safeStorage.getSelectedStorageBackend());
}
