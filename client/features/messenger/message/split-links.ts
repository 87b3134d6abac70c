type TextSegment = { kind: "text"; value: string } | { kind: "link"; value: string; href: string };

/** Quotes and angle brackets enclose an address, and it ends before the signs that end a sentence or a bracket. */
const address = /(?:https?:\/\/|www\.)[^\s<>"'«»]*[^\s<>"'«».,;:!?)\]]/gi;

/** Cuts a text where it names an address. */
export function splitLinks(text: string): TextSegment[] {
  const segments: TextSegment[] = [];
  let from = 0;
  for (const { 0: value, index } of text.matchAll(address)) {
    if (index > from) segments.push({ kind: "text", value: text.slice(from, index) });
    segments.push({ kind: "link", value, href: /^www\./i.test(value) ? `https://${value}` : value });
    from = index + value.length;
  }
  if (from < text.length) segments.push({ kind: "text", value: text.slice(from) });
  return segments;
}
