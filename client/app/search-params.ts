/** What somebody typed to search for stands in the address as it is, also where it looks like another value. */
const typedKey = "q";

/**
 * The address's search as a record. Only true, false, lists and records are read as such; everything else stays
 * text, so that "007" and "1e5" arrive as they were typed.
 */
export function parseSearch(search: string): Record<string, unknown> {
  return Object.fromEntries(
    Array.from(new URLSearchParams(search), ([key, text]) => [
      key,
      key === typedKey ? text : parseValue(text),
    ]),
  );
}

export function stringifySearch(search: Record<string, unknown>): string {
  const parameters = new URLSearchParams();
  for (const [key, value] of Object.entries(search)) {
    if (value !== undefined) parameters.append(key, key === typedKey ? String(value) : writeValue(value));
  }
  return parameters.size > 0 ? `?${parameters}` : "";
}

function parseValue(text: string): unknown {
  if (!/^(true|false|null|["[{])/.test(text)) return text;
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

/** A text that would be read as another value is written in quotes. */
function writeValue(value: unknown): string {
  if (typeof value !== "string") return JSON.stringify(value);
  return parseValue(value) === value ? value : JSON.stringify(value);
}
