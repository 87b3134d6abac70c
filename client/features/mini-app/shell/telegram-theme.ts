/*
 * Turns colours between Telegram and the page. Inbound, the background colour is parsed and
 * weighed to tell dark from light; outbound, a CSS colour is painted on a canvas and read back as
 * hex.
 */
import type { ThemePreference } from "~/client/base/ui-preferences";
import type { ThemeParams } from "../session/launch-params";

type Rgb = [red: number, green: number, blue: number];

/** Reads the notations that Telegram's clients use: "#" with 3 or 6 digits, and rgb() or rgba(). */
export function parseCssColor(text: string): Rgb | null {
  const color = text.trim();
  const [, digits] = /^#([\da-f]{3}|[\da-f]{6})$/i.exec(color) ?? [];
  if (digits) {
    // Doubles each digit of the short form: "fff" becomes "ffffff", and "1a2" becomes "11aa22".
    const pairs = digits.length === 3 ? digits.replace(/./g, "$&$&") : digits;
    const value = Number.parseInt(pairs, 16);
    // Takes the number apart byte by byte: 0x17212b gives 23, 33 and 43.
    return [value >> 16, (value >> 8) & 255, value & 255];
  }
  const channel = String.raw`(\d{1,3})`;
  const gap = String.raw`[\s,]+`;
  // Alpha may follow a comma or a slash, and isn't captured: the result ignores it.
  const alpha = String.raw`(?:\s*[,/]\s*\d*\.?\d+%?)?`;
  const call = new RegExp(
    String.raw`^rgba?\(\s*${channel}${gap}${channel}${gap}${channel}${alpha}\s*\)$`,
    "i",
  );
  const [, red, green, blue] = call.exec(color) ?? [];
  // Without a match the three are undefined and become NaN, which fails the comparison below, so
  // text that is no colour gives null just as 256 does.
  const rgb: Rgb = [Number(red), Number(green), Number(blue)];
  return rgb.every((value) => value <= 255) ? rgb : null;
}

const DARK_LUMA_THRESHOLD = 120;
const LUMA_WEIGHTS = [0.299, 0.587, 0.114] as const;

/** Whether Telegram looks dark or light; null when its colours don't tell. */
export function themeFromParams({ bg_color }: ThemeParams): ThemePreference | null {
  const rgb = parseCssColor(bg_color ?? "");
  if (!rgb) return null;
  const [red, green, blue] = LUMA_WEIGHTS;
  // The weights add up to 1, so the result stays between 0 and 255. For #17212b it is about 32,
  // hence dark; for white it is 255, hence light.
  const luma = Math.sqrt(red * rgb[0] ** 2 + green * rgb[1] ** 2 + blue * rgb[2] ** 2);
  return luma < DARK_LUMA_THRESHOLD ? "dark" : "light";
}

/** A colour in any notation of CSS as Telegram takes it. */
export function toHexColor(color: string): string | null {
  const pen = document.createElement("canvas").getContext("2d");
  // A canvas ignores a fillStyle it can't read and would stay black, so unknown colours are turned
  // away first.
  if (!pen || !CSS.supports("color", color)) return null;
  pen.fillStyle = color;
  pen.fillRect(0, 0, 1, 1);
  const [red = 0, green = 0, blue = 0] = pen.getImageData(0, 0, 1, 1).data;
  return `#${[red, green, blue].map((value) => value.toString(16).padStart(2, "0")).join("")}`;
}
