const mask = "***";
const maxDepth = 12;

const secretNames =
  "token|password|passwd|passphrase|secret|authorization|cookie|credential|bearer|api[-_]?key|private[-_]?key";
const secretKey = new RegExp(secretNames, "i");

/** What may stand between a name and its colon or equals sign: in JSON within JSON, quotes have backslashes. */
const closingQuote = String.raw`(?:\\*["']|%22)?`;

/** A quoted text to its end, or the rest of it where it was cut off; then anything up to the next separator. */
const values = [
  String.raw`"(?:[^"\\]|\\.)*"?`,
  String.raw`'(?:[^'\\]|\\.)*'?`,
  String.raw`(?<escaped>\\+["'])(?:(?!(?<!\\)\k<escaped>)[^])*(?:\k<escaped>)?`,
  String.raw`(?:(?!%26)[^\s&,;#"'})\]])+`,
].join("|");

/** Secrets inside free text, with what stands in their place. */
const secretTexts: readonly (readonly [RegExp, string])[] = [
  [/\b((?:set-)?cookie["']?\s*[:=]\s*)[^\r\n]+/gi, `$1${mask}`],
  [/\b((?:bearer|basic)\s+)[\w.~+/=-]{8,}/gi, `$1${mask}`],
  // A JSON Web Token, also one that was cut off.
  [/\beyJ[\w-]+(?:\.[\w-]*)*/g, mask],
  // The user and the password of an address.
  [/(:\/\/)[^/\s?#@]+(?=@)/g, `$1${mask}`],
  // token=…, "refreshToken": "…", password: …, also percent-encoded inside an address.
  [
    new RegExp(`((?:${secretNames})[\\w-]{0,40}${closingQuote}\\s*(?:[:=]|%3[ad])\\s*)(?:${values})`, "gi"),
    `$1${mask}`,
  ],
  [/([?&](?:code|state|otp|key|sig|signature)=)[^\s&#"']+/gi, `$1${mask}`],
  // A mail address, and not a name with its version ("orvik@0.1.0").
  [/[\w.+-]{1,64}@(?:[\w-]+\.)+[a-z][\w-]*/gi, mask],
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
    if (typeof source === "string") return secret ? mask : scrubText(source);
    if (typeof source === "number") return secret ? 0 : source;
    if (typeof source !== "object" || source === null || source instanceof Date) return source;
    if (copies.has(source)) return copies.get(source);
    if (ArrayBuffer.isView(source) || depth > maxDepth) return mask;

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
    return Array.isArray(value) ? [mask] : mask;
  }
}

function copyOfError(error: Error): Error {
  const copy = new Error(scrubText(error.message));
  copy.name = error.name;
  copy.stack = scrubText(error.stack ?? "");
  return copy;
}
