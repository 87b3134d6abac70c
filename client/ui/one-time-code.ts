const arabicDigits = /[\u0660-\u0669\u06f0-\u06f9]/g;

/** What may be typed into a code field: digits of any keyboard, and the gaps that codes are written with. */
export const oneTimeCodePattern = "^[0-9\\u0660-\\u0669\\u06f0-\\u06f9\\s\\-]*$";

/** Brings typed characters to the plain digits of a code. */
export function normalizeTypedCode(text: string): string {
  return text.replace(arabicDigits, (digit) => String(digit.charCodeAt(0) & 0xf)).replace(/\D/g, "");
}

/** Takes the code out of pasted text, such as "123 456" or a whole message around it. */
export function normalizePastedCode(text: string): string {
  const digits = text.replace(arabicDigits, (digit) => String(digit.charCodeAt(0) & 0xf));
  const groups = digits.match(/\d+(?:[\s-]\d+)*/g) ?? [];
  const longest = groups.reduce((found, group) => (group.length > found.length ? group : found), "");
  return longest.replace(/\D/g, "");
}
