/** The story's colours, by the end of the name of their style variables. */
const names = [
  "ink",
  "cream",
  "gold",
  "amber",
  "light",
  "pale",
  "deep",
  "antique",
  "umber",
  "shine",
  "white",
  "glyph",
] as const;
export type StoryColour = (typeof names)[number];
export type StoryPalette = (colour: StoryColour, alpha?: number) => string;

/** Gives the page's colours, with any alpha. `normalize` writes a colour as "#rrggbb". */
export function readWrappedColours(
  read: (variable: string) => string,
  normalize: (colour: string) => string,
): StoryPalette {
  const colours = new Map(
    names.map((name) => [name, normalize(read(`--color-wrapped-${name}`).trim())] as const),
  );
  return (name, alpha = 1) => withAlpha(colours.get(name) ?? "", alpha);
}

/** Of a colour such as "#c79a5b"; any other stays as it is. */
export function withAlpha(colour: string, alpha: number): string {
  if (!/^#[\da-f]{6}$/i.test(colour)) return colour;
  const byte = Math.round(Math.min(1, Math.max(0, alpha)) * 255);
  return colour + byte.toString(16).padStart(2, "0");
}
