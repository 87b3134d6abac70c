import { z } from "zod";

/* What the address says of the drives. The first script of every page knows it, so that it needs nothing else. */

/** In the order in which they stand on the screen. */
export const STORAGE_PROVIDERS = ["google-drive", "onedrive"] as const;
export type StorageProvider = (typeof STORAGE_PROVIDERS)[number];

export const STORAGE_PROVIDER_ALL = "all";
export const STORAGE_PROVIDER_FILTERS = [STORAGE_PROVIDER_ALL, ...STORAGE_PROVIDERS] as const;

const words = z.string().optional().catch(undefined);

/** Everything left out is the usual: all drives at their roots, nothing searched for. */
export const storageSearchSchema = z.object({
  provider: z.enum(STORAGE_PROVIDER_FILTERS).optional().catch(undefined),
  /** The open folder of a single drive. */
  folder: words,
  q: words,
});
