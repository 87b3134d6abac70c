const quoted = /"(?:[^"\\]|\\.)*"/g;

/** The recipients of a mail as they were typed. A comma within a quoted name divides nothing. */
export function splitAddresses(text: string, separators = /,/): string[] {
  const names: string[] = [];
  const keep = (name: string) => `\0${names.push(name) - 1}\0`;
  return text
    .replaceAll("\0", "")
    .replace(quoted, keep)
    .split(separators)
    .map((part) => part.replace(/\0(\d+)\0/g, (_, place) => names[Number(place)] ?? "").trim())
    .filter(Boolean);
}

/** The address itself, without the name before it. */
export const bareAddress = (recipient: string): string =>
  (/<([^<>]*)>\s*$/.exec(recipient)?.[1] ?? recipient).trim();
