const MASK = "***";
const MAX_DEPTH = 12;

const SECRET_NAMES =
  "token|password|passwd|passphrase|secret|authorization|cookie|credential|bearer|api[-_]?key|private[-_]?key";
const secretKey = new RegExp(SECRET_NAMES, "i");

/** What may stand between a name and its colon or equals sign: in JSON within JSON, quotes have backslashes. */
const CLOSING_QUOTE = String.raw`(?:\\*["']|%22)?`;

/** A quoted text to its end, or the rest of it where it was cut off; then anything up to the next separator. */
const VALUES = [
  String.raw`"(?:[^"\\]|\\.)*"?`,
  String.raw`'(?:[^'\\]|\\.)*'?`,
  String.raw`(?<escaped>\\+["'])(?:(?!(?<!\\)\k<escaped>)[^])*(?:\k<escaped>)?`,
  String.raw`(?:(?!%26)[^\s&,;#"'})\]])+`,
].join("|");

/** Secrets inside free text, with what stands in their place. */
const secretTexts: readonly (readonly [RegExp, string])[] = [
  [/\b((?:set-)?cookie["']?\s*[:=]\s*)[^\r\n]+/gi, `$1${MASK}`],
  [/\b((?:bearer|basic)\s+)[\w.~+/=-]{8,}/gi, `$1${MASK}`],
  // A JSON Web Token, also one that was cut off.
  [/\beyJ[\w-]+(?:\.[\w-]*)*/g, MASK],
  // The user and the password of an address.
  [/(:\/\/)[^/\s?#@]+(?=@)/g, `$1${MASK}`],
  // token=…, "refreshToken": "…", password: …, also percent-encoded inside an address.
  [
    new RegExp(`((?:${SECRET_NAMES})[\\w-]*${CLOSING_QUOTE}\\s*(?:[:=]|%3[ad])\\s*)(?:${VALUES})`, "gi"),
    `$1${MASK}`,
  ],
  [/([?&](?:code|state|otp|key|sig|signature)=)[^\s&#"']+/gi, `$1${MASK}`],
  // A mail address, and not a name with its version ("orvik@0.1.0").
  [/[\w.+-]{1,64}@(?:[\w-]+\.)+[a-z][\w-]*/gi, MASK],
];

function scrubText(text: string): string {
  return secretTexts.reduce((result, [secret, replacement]) => result.replace(secret, replacement), text);
}

/**
 * The same value with credentials and mail addresses masked, under telling names and inside free text. Keeps the
 * shape, leaves the value itself untouched and never throws.
 */
export function scrub<T>(value: T): T;
export function scrub(value: unknown): unknown {
  const copies = new Map<object, unknown>();

  /** `secret`: it stands under a telling name, so nothing of it stays but its kind. */
  function copyOf(source: unknown, secret: boolean, depth: number): unknown {
    if (typeof source === "string") return secret ? MASK : scrubText(source);
    if (typeof source === "number") return secret ? 0 : source;
    if (typeof source !== "object" || source === null || source instanceof Date) return source;
    if (copies.has(source)) return copies.get(source);
    if (ArrayBuffer.isView(source) || depth > MAX_DEPTH) return MASK;

    if (Array.isArray(source)) {
      const items: unknown[] = [];
      copies.set(source, items);
      for (const item of source) items.push(copyOf(item, secret, depth + 1));
      return items;
    }

    const copy = source instanceof Error ? copyOfError(source) : {};
    copies.set(source, copy);
    for (const [key, item] of Object.entries(source)) {
      Object.assign(copy, { [key]: copyOf(item, secret || secretKey.test(key), depth + 1) });
    }
    return copy;
  }

  try {
    return copyOf(value, false, 0);
  } catch {
    return Array.isArray(value) ? [MASK] : MASK;
  }
}

function copyOfError(error: Error): Error {
  const copy = new Error(scrubText(error.message));
  copy.name = error.name;
  copy.stack = scrubText(error.stack ?? "");
  return copy;
}
