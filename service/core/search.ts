/** Finds texts with every word of a query, whatever their letter case and accents. */
export function createSearch(query: string) {
  const words = plain(query).split(/\s+/).filter(Boolean);
  return {
    finds(...texts: string[]): boolean {
      const whole = plain(texts.join("\n"));
      return words.every((word) => whole.includes(word));
    },
    /** The beginning of a text, or what it says from the first line with one of the words on. */
    excerpt(text: string): string {
      const lines = text.split(/\n+/);
      const first = lines.findIndex((line) => words.some((word) => plain(line).includes(word)));
      return excerptOf(lines.slice(Math.max(first, 0)).join("\n"));
    },
  };
}

const excerptLength = 160;

/** A text's beginning on one line. */
export function excerptOf(text: string): string {
  const line = text.replaceAll(/\s+/g, " ").trim();
  return line.length > excerptLength ? `${line.slice(0, excerptLength)}…` : line;
}

const plain = (text: string) => text.normalize("NFD").replaceAll(/\p{M}/gu, "").toLowerCase();
