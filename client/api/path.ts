import { ApiError } from "./errors";

/**
 * Builds an API path. Each value becomes one segment of it, so no identifier can name another endpoint; a value
 * that cannot be a segment names nothing.
 */
export function apiPath(texts: TemplateStringsArray, ...values: (string | number)[]): string {
  return texts.reduce((path, text, index) => path + segment(values[index - 1]) + text);
}

function segment(value: string | number | undefined): string {
  const text = String(value ?? "");
  if (text === "" || text === "." || text === "..") throw new ApiError(404, "Not Found", null);
  return encodeURIComponent(text);
}

export type QueryParameters = Readonly<Record<string, string | number | boolean | null | undefined>>;

/** The path with its query string. An absent parameter is left out, null is sent as its text. */
export function withParameters(path: string, parameters: QueryParameters = {}): string {
  const query = new URLSearchParams();
  for (const [name, value] of Object.entries(parameters)) {
    if (value !== undefined) query.append(name, String(value));
  }
  return query.size > 0 ? `${path}?${query}` : path;
}
