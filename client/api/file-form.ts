import type { RequestOptions } from "./request-options";

/** A large file on a slow line takes longer than any other request. */
export const fileFormRequest = { timeoutMs: 10 * 60_000 } satisfies RequestOptions;

/** A form of the fields that are there. Several files stand in it one after another under their name. */
export function formOf(fields: Record<string, string | File | readonly File[] | null | undefined>): FormData {
  const form = new FormData();
  for (const [name, values] of Object.entries(fields)) {
    for (const value of [values ?? []].flat()) form.append(name, value);
  }
  return form;
}
