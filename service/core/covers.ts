/** Whether a path stands at a pattern or below it; "*" stands for one segment. */
export function covers(pattern: string, path: string): boolean {
  const segments = path.split("/");
  return pattern
    .split("/")
    .every((part, index) => part === segments[index] || (part === "*" && Boolean(segments[index])));
}
