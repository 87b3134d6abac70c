import type { RequestOptions } from "./request-options";

/** A large file on a slow line takes longer than any other request. */
export const fileFormRequest = { timeoutMs: 10 * 60_000 } satisfies RequestOptions;

/** A form of the fields that are there. */
export function formOf(fields: Record<string, string | File | null>): FormData {
  const form = new FormData();
  for (const [name, value] of Object.entries(fields)) if (value !== null) form.set(name, value);
  return form;
}
