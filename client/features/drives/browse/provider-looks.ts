import type { IntegrationProviderId } from "~/client/features/connections/providers";
import type { StorageProvider } from "../storage-params";

/** The drives share the colours of their mail services. */
export const STORAGE_PROVIDER_COLOURS: Record<StorageProvider, string> = {
  "google-drive": "bg-source-gmail",
  onedrive: "bg-source-outlook",
};

/** The account that opens each drive. */
export const storageAccounts: Record<StorageProvider, IntegrationProviderId> = {
  "google-drive": "google",
  onedrive: "outlook",
};
