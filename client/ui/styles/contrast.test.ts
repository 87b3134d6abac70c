/*
 * Computes contrast ratios from the style sheets themselves and fails where a pair of tokens falls
 * below its minimum in one of the four themes. The sheets are read once, on loading, and merged
 * into one table of tokens per theme. For a pair, `contrast` has `paint` stack the layers, which
 * resolves tokens through `colour` to OKLab and turns them into sRGB, and then compares
 * luminances. A name that a theme doesn't define throws, so a misspelt pair can't pass unnoticed.
 */
import { readFileSync } from "node:fs";
import { describe, expect, it } from "vitest";

type Tokens = Record<string, string>;
type Rgb = number[];
/** Lightness, a, b and alpha. */
type Oklab = [number, number, number, number];

const read = (file: string) => readFileSync(new URL(file, import.meta.url), "utf8");

/** The tokens of the rule that begins with `start`, colours by their short names. */
function tokensOf(css: string, start: string): Tokens {
  const from = css.indexOf(start);
  if (from < 0) throw new Error(`no rule "${start}"`);
  // The rule ends at the next closing brace indented by two spaces, and only where none follows at
  // one in the first column.
  const rule = css.slice(
    from,
    css.indexOf("\n  }", from) < 0 ? css.indexOf("\n}", from) : css.indexOf("\n  }", from),
  );
  // `--color-muted: black;` gives `muted` the value `black`. Where a name comes twice in a rule,
  // the last value counts, as in the cascade.
  return Object.fromEntries(
    [...rule.matchAll(/--(?:color-)?([\w-]+): ([^;]+);/g)].map(([, name, value]) => [name, value]),
  );
}

/**
 * Braces indented by two spaces are taken out first: one that closes a nested block would
 * otherwise end the theme early, and the tokens after it would be lost.
 */
const base = tokensOf(read("./tokens.css").replaceAll("\n  }", ""), "@theme static");
const light = tokensOf(read("./theme-light.css"), ':root[data-theme="light"]');
const goldSheet = read("./accent-gold.css");
const goldDark = tokensOf(goldSheet, ':root[data-accent="gold"]:not');
const goldLight = tokensOf(goldSheet, ':root[data-accent="gold"][data-theme="light"]');

/**
 * Later spreads win, and merging comes before references are followed: a base token written as
 * `var(--color-primary)` takes the primary of the theme at hand.
 */
const themes: Record<string, Tokens> = {
  "dark, blue": base,
  "dark, gold": { ...base, ...goldDark },
  "light, blue": { ...base, ...light },
  "light, gold": { ...base, ...light, ...goldLight },
};

/** Reads a colour as the sheets write them: a token, an OKLCH value, or two of either mixed. */
function colour(tokens: Tokens, value: string): Oklab {
  const reference = /^var\(--(?:color-)?([\w-]+)\)$/.exec(value)?.[1];
  // An unknown token becomes an empty text, which matches no form below and so throws.
  if (reference) return colour(tokens, tokens[reference] ?? "");
  if (value === "transparent") return [0, 0, 0, 0];
  if (value === "black") return [0, 0, 0, 1];
  // A share left out means half. `color-mix(in oklab, var(--color-a) 30%, black)` gives a share of
  // 0.3 to the token and 0.7 to black. Neither operand may contain a space, so an `oklch()` value
  // can be mixed only by way of a token.
  const [, one = "", share = 50, other = ""] =
    /^color-mix\(in oklab, ([^ ]+)(?: ([\d.]+)%)?, ([^ ]+)\)$/.exec(value) ?? [];
  if (one) return mix(colour(tokens, one), colour(tokens, other), Number(share) / 100);
  const parts = /^oklch\(([\d.]+) ([\d.]+) ([\d.]+)(?: \/ ([\d.]+))?\)$/.exec(value);
  if (!parts) throw new Error(`no colour: ${value}`);
  const [lightness = 0, chroma = 0, hue = 0, alpha = 1] = parts
    .slice(1)
    .map((part) => (part ? Number(part) : undefined));
  const angle = (hue * Math.PI) / 180;
  return [lightness, chroma * Math.cos(angle), chroma * Math.sin(angle), alpha];
}

function mix(one: Oklab, other: Oklab, share: number): Oklab {
  const alpha = one[3] * share + other[3] * (1 - share);
  // Channels are weighted by alpha, so that `transparent` thins a colour without darkening it: an
  // opaque lightness of 0.6 at 15 % gives alpha 0.15 and 0.6 × 0.15 / 0.15 = 0.6.
  const channel = (at: 0 | 1 | 2) => (one[at] * one[3] * share + other[at] * other[3] * (1 - share)) / alpha;
  return [channel(0), channel(1), channel(2), alpha];
}

/**
 * Leaves alpha to the caller. A grey has a and b of 0, and each row's factors sum to 1, so
 * lightness 0.5 gives 0.5³ = 0.125 in all three channels. Vivid colours may land outside 0 to 1,
 * which `toSrgb` cuts off.
 */
function oklabToLinear([lightness, a, b]: Oklab): Rgb {
  const l = (lightness + 0.3963377774 * a + 0.2158037573 * b) ** 3;
  const m = (lightness - 0.1055613458 * a - 0.0638541728 * b) ** 3;
  const s = (lightness - 0.0894841775 * a - 1.291485548 * b) ** 3;
  return [
    4.0767416621 * l - 3.3077115913 * m + 0.2309699292 * s,
    -1.2684380046 * l + 2.6097574011 * m - 0.3413193965 * s,
    -0.0041960863 * l - 0.7034186147 * m + 1.707614701 * s,
  ];
}

function toSrgb(linear: number): number {
  const value = Math.min(Math.max(linear, 0), 1);
  return value <= 0.0031308 ? 12.92 * value : 1.055 * value ** (1 / 2.4) - 0.055;
}

/**
 * Takes encoded sRGB, as `paint` returns it, and undoes the encoding first, since the weights hold
 * for linear light.
 */
function luminance(rgb: Rgb): number {
  const [r = 0, g = 0, b = 0] = rgb.map((value) =>
    value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4,
  );
  return 0.2126 * r + 0.7152 * g + 0.0722 * b;
}

/** Paints the layers over one another, the first at the bottom. "event-work/15" is a tint of 15 %. */
function paint(tokens: Tokens, layers: string[]): Rgb {
  return layers.reduce<Rgb>(
    (below, layer) => {
      const [name = "", percent = 100] = layer.split("/");
      const painted = colour(tokens, `var(--color-${name})`);
      // The token's own alpha and the tint multiply: alpha 0.5 at `/15` covers 7.5 %.
      const alpha = (painted[3] * Number(percent)) / 100;
      // Layers blend as encoded values, as browsers do by default, so `toSrgb` must come before
      // the mix. The stack starts from black, which shows through where the first layer isn't
      // opaque.
      return oklabToLinear(painted).map(
        (value, channel) => toSrgb(value) * alpha + (below[channel] ?? 0) * (1 - alpha),
      );
    },
    [0, 0, 0],
  );
}

function contrast(tokens: Tokens, front: string, ground: string): number {
  const layers = ground.split(" + ");
  // The front is painted over the ground too, so translucent text counts by the colour it ends up
  // with. Sorting keeps the ratio between 1 and 1.05 / 0.05 = 21, whichever of the two is lighter.
  const [dark = 0, bright = 0] = [paint(tokens, [...layers, front]), paint(tokens, layers)]
    .map(luminance)
    .sort((one, other) => one - other);
  return (bright + 0.05) / (dark + 0.05);
}

const pages = ["surface-app", "surface-sidebar", "surface-raised", "surface-inset", "surface-sunken"];
const everywhere = [
  ...pages,
  "surface-elevated",
  "popover",
  "surface-raised + surface-hover",
  "surface-app + surface-hover",
];

/** What is written or drawn, and the grounds on which the kit puts it. */
const textPairs: Record<string, string[]> = {
  foreground: [
    ...everywhere,
    "surface-raised + surface-active",
    "chat-user",
    "surface-assistant",
    "secondary-hover",
    "secondary-press",
  ],
  muted: [...everywhere, "surface-raised + surface-active"],
  faint: [
    ...pages,
    ...["surface-app", "surface-raised"].flatMap((page) => [
      `${page} + surface-hover`,
      `${page} + surface-active`,
    ]),
  ],
  primary: everywhere,
  "primary-hover": everywhere,
  accent: [...pages, "surface-app + accent/15", "surface-raised + accent/15"],
  "danger-text": [...everywhere],
  "primary-foreground": ["primary", "primary-hover", "primary-solid", "primary-solid-hover", "primary-press"],
  "danger-foreground": ["danger", "danger-hover", "danger-press"],
  "nav-active-text": [
    "surface-sidebar + nav-active-bg",
    "surface-raised + nav-active-bg",
    "surface-app + nav-active-bg",
  ],
  ...Object.fromEntries(
    ["done", "running", "awaiting", "failed"].map((state) => [
      `feed-status-${state}-text`,
      [`surface-raised + feed-status-${state}-bg`, `surface-app + feed-status-${state}-bg`],
    ]),
  ),
  ...Object.fromEntries(
    ["personal", "contact", "preference", "project", "general"].map((kind) => [
      `memory-${kind}`,
      ["surface-app", "surface-raised"],
    ]),
  ),
  ...Object.fromEntries(
    ["birthday", "travel", "health", "food", "meeting", "work", "personal", "reminder", "other"].map(
      (kind) => [
        `event-${kind}`,
        ["surface-app", "surface-raised"].flatMap((ground) => [
          `${ground} + event-${kind}/15`,
          `${ground} + event-${kind}/24`,
        ]),
      ],
    ),
  ),
  ...Object.fromEntries(
    ["payments", "unanswered", "promises"].map((kind) => [
      `cat-${kind}`,
      [`surface-inset + cat-${kind}/13`, `surface-raised + cat-${kind}/13`],
    ]),
  ),
  ...Object.fromEntries(
    ["renewal", "bill", "subscription", "unanswered", "promise"].map((kind) => [
      `find-${kind}`,
      [`surface-raised + find-${kind}/13`],
    ]),
  ),
};

const controlPairs: Record<string, string[]> = {
  "border-control": ["field"],
  "ring-focus": everywhere,
  "border-focus": pages,
  destructive: pages,
  primary: ["surface-app", "surface-raised"],
  "feed-status-done": ["surface-raised + feed-status-done-bg"],
  "feed-status-running": ["surface-raised + feed-status-running-bg"],
  "feed-status-awaiting": ["surface-raised + feed-status-awaiting-bg"],
  "brand-mark": ["surface-app", "surface-sidebar", "surface-raised"],
  ...Object.fromEntries(
    ["telegram", "whatsapp", "gmail", "outlook"].map((source) => [
      `source-${source}`,
      ["surface-app", "surface-raised", "surface-app + surface-active"],
    ]),
  ),
};

describe.each(Object.entries(themes))("contrast in %s", (_, tokens) => {
  // Collects the failing pairs instead of stopping at the first, so that one run names them all.
  // Ratios are compared unrounded: 4.496 fails at 4.5, though it is printed as 4.50.
  const tooLow = (pairs: Record<string, string[]>, least: number) =>
    Object.entries(pairs).flatMap(([front, grounds]) =>
      grounds
        .map((ground) => ({ pair: `${front} on ${ground}`, ratio: contrast(tokens, front, ground) }))
        .filter(({ ratio }) => ratio < least)
        .map(({ pair, ratio }) => `${pair}: ${ratio.toFixed(2)}`),
    );

  it("is 4.5 to 1 for text", () => expect(tooLow(textPairs, 4.5)).toEqual([]));
  it("is 3 to 1 for controls", () => expect(tooLow(controlPairs, 3)).toEqual([]));
});
