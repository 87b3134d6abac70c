type LinePlace = "text" | "opens" | "code" | "closes";

/** Tells for each line of a markdown text how it stands to fenced code. A block that never ends goes to the last line. */
export function placeLines(lines: readonly string[]): LinePlace[] {
  let fence: string | undefined;
  return lines.map((line) => {
    if (fence === undefined) {
      fence = /^(?:`{3,}|~{3,})/.exec(line)?.[0];
      return fence === undefined ? "text" : "opens";
    }
    const isEnd = line.startsWith(fence) && /^(?:`+|~+)\s*$/.test(line);
    if (isEnd) fence = undefined;
    return isEnd ? "closes" : "code";
  });
}
