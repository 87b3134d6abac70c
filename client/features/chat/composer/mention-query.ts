/** The name that is being typed after an "@" at the caret, and where that begins. */
export function mentionQueryAt(text: string, caret: number): { query: string; start: number } | null {
  const match = /(?:^|\s)@([^\s@]*)$/.exec(text.slice(0, caret));
  if (!match) return null;
  const [, query = ""] = match;
  return { query, start: caret - query.length - 1 };
}
