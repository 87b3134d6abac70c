import { apiMutator } from "./request";
import type { ScopedRequestOptions } from "./request-options";

/** A large file on a slow line takes longer than any other answer. */
const downloadTimeoutMs = 10 * 60_000;

/** The bytes at a path of the API. */
export async function fetchFile(path: string, options?: ScopedRequestOptions): Promise<Blob> {
  const file = await apiMutator(path, { timeoutMs: downloadTimeoutMs, ...options, responseType: "blob" });
  return file ?? new Blob();
}
