import { extensionOf } from "./launcher-files";

const MAX_NAME_BYTES = 255;
const FALLBACK_NAME = "download";
const RESERVED_CHARS = '<>:"/\\|?*';

/** They can show a name's end reversed, and with it another extension. */
const BIDI_CONTROLS = /[\u200e\u200f\u202a-\u202e\u2066-\u2069]/g;

const WINDOWS_DEVICE_NAME = /^(?:con|prn|aux|nul|conin\$|conout\$|(?:com|lpt)[0-9¹²³])\s*(?:\..*)?$/is;

/** A bare file name that every system takes, made from a name that came from outside. */
export function safeFileName(name: string): string {
  const plain = Array.from(name.replace(BIDI_CONTROLS, ""), plainCharacter).join("");
  const fitted = trimEnds(truncateToBytes(trimEnds(plain)));
  const safe = WINDOWS_DEVICE_NAME.test(fitted) ? trimEnds(truncateToBytes(`_${fitted}`)) : fitted;
  return safe || FALLBACK_NAME;
}

function plainCharacter(character: string): string {
  return character < " " || character === "\u007f" || RESERVED_CHARS.includes(character) ? "_" : character;
}

/** Without white space and dots at either end. */
function trimEnds(name: string): string {
  let start = 0;
  let end = name.length;
  while (start < end && isBlankOrDot(name.charAt(start))) start++;
  while (end > start && isBlankOrDot(name.charAt(end - 1))) end--;
  return name.slice(start, end);
}

function isBlankOrDot(character: string): boolean {
  return character === "." || character.trim() === "";
}

/** Cut to what a file system takes; a short extension stays whole. */
function truncateToBytes(name: string): string {
  const extension = keptExtension(name);
  return fitStem(name, extension) + extension;
}

/** The name to try as the n-th: "notes.txt", "notes (2).txt", … */
export function numberedFileName(name: string, n: number): string {
  if (n <= 1) return name;
  const suffix = ` (${n})${keptExtension(name)}`;
  return fitStem(name, suffix).trimEnd() + suffix;
}

/** The extension, unless it is so long that it is cut like the rest of the name. */
function keptExtension(name: string): string {
  const extension = extensionOf(name);
  return Buffer.byteLength(extension) < MAX_NAME_BYTES / 4 ? extension : "";
}

/** As many whole characters of the name's stem as fit in front of a suffix. */
function fitStem(name: string, suffix: string): string {
  const stem = name.slice(0, name.length - keptExtension(name).length);
  let room = MAX_NAME_BYTES - Buffer.byteLength(suffix);
  let end = 0;
  for (const character of stem) {
    room -= Buffer.byteLength(character);
    if (room < 0) break;
    end += character.length;
  }
  return stem.slice(0, end);
}
