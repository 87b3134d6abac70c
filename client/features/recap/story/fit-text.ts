/** What the story writes with: its display serif for numbers, the story's name and other words, and the page's font. */
const fonts = {
  number: { weight: "600", family: "--font-wrapped-serif", tracking: -0.03 },
  word: { weight: "italic 600", family: "--font-wrapped-serif", tracking: -0.03 },
  serif: { weight: "400", family: "--font-wrapped-serif", tracking: -0.01 },
  label: { weight: "500", family: "--font-sans", tracking: 0 },
} as const;
export type StoryFont = keyof typeof fonts;

const isArabic = (text: string): boolean => /\p{Script=Arabic}/u.test(text);

/** Arabic letters are small for their size. */
const arabicGrowth: Partial<Record<StoryFont, number>> = { word: 1.35, serif: 1.25 };
const growthOf = (text: string, font: StoryFont): number => (isArabic(text) && arabicGrowth[font]) || 1;

/** In parts of the size. Arabic letters are joined, and stay so. */
export const trackingOf = (text: string, font: StoryFont): number =>
  isArabic(text) ? 0 : fonts[font].tracking;

/** A font as a canvas names it. */
export function canvasFont(font: StoryFont, size: number): string {
  const { weight, family } = fonts[font];
  return `${weight} ${size}px ${getComputedStyle(document.documentElement).getPropertyValue(family)}`;
}

const measuredAt = 100;
const widths = new Map<string, number>();
/** One for all texts: to make it takes longer than to measure them. */
const ruler = document.createElement("canvas").getContext("2d");

/** How wide a text is, in parts of its size. Its font must have been loaded. */
export function widthOf(text: string, font: StoryFont): number {
  const key = `${font} ${text}`;
  const known = widths.get(key);
  if (known !== undefined) return known;
  if (!ruler) return 0;
  ruler.font = canvasFont(font, measuredAt);
  ruler.letterSpacing = `${trackingOf(text, font) * measuredAt}px`;
  const width = ruler.measureText(text).width / measuredAt;
  widths.set(key, width);
  return width;
}

/** The size that was meant, or the largest one at which the text has room. */
export function sizeWithin(text: string, font: StoryFont, size: number, room: number): number {
  const width = widthOf(text, font);
  const meant = size * growthOf(text, font);
  return width * meant > room ? room / width : meant;
}

/** Resolves once all that these texts need can be measured and drawn. */
export async function loadStoryFonts(texts: string): Promise<void> {
  const names: StoryFont[] = ["number", "word", "serif", "label"];
  await Promise.all(names.map((font) => document.fonts.load(canvasFont(font, measuredAt), texts)));
}
