/**
 * Turns a call's arguments into pairs of name and text, with whom or what it is aimed at on top.
 * Leading names come first in the order of this list, then names that contain a target word, then
 * the rest. The sort is stable, so equal ranks keep the order they came in.
 */
const leadingNames = ["chat_name", "email_to", "email_subject", "email_body"];

/** Words that say whom or what a call is aimed at. */
// biome-ignore format: reads best as a list
const targetWords = new Set([
  "to", "cc", "bcc", "recipient", "recipients", "forward", "reply", "chat", "peer", "user", "username", "contact", "phone", "number", "email", "address", "attendee", "attendees", "invitee", "invitees", "share", "url", "link", "path", "folder", "file", "target", "destination", "dest", "receiver", "channel", "group", "webhook", "endpoint", "host", "amount", "price", "iban", "account",
]);

/** A call's arguments, those first that say whom it is aimed at. */
export function orderArguments(args: Readonly<Record<string, unknown>>): [name: string, text: string][] {
  // Lower comes first: email_to is 1, ccList 4 and note 5.
  const rank = (name: string) => {
    const place = leadingNames.indexOf(name);
    if (place !== -1) return place;
    return leadingNames.length + (isTargetArgument(name) ? 0 : 1);
  };
  // A null is dropped only under a leading name; elsewhere it stays and reads "null".
  return Object.entries(args)
    .filter(([name, value]) => value !== null || !leadingNames.includes(name))
    .toSorted(([one], [other]) => rank(one) - rank(other))
    .map(([name, value]) => [name, argumentText(value)]);
}

function isTargetArgument(name: string): boolean {
  // Camel case is split before lowercasing, which would erase the boundary: ccList becomes
  // cc_List, then cc and list.
  const words = name
    .replace(/([\p{Ll}\p{N}])(\p{Lu})/gu, "$1_$2")
    .toLowerCase()
    .split(/[\s_.-]+/);
  return words.flatMap(singulars).some((word) => targetWords.has(word));
}

/**
 * Tries all endings instead of choosing one: addresses gives address and also addresse, which
 * simply matches nothing.
 */
const singulars = (word: string): string[] => [
  word,
  word.replace(/ies$/, "y"),
  word.replace(/es$/, ""),
  word.replace(/s$/, ""),
];

/**
 * JSON.stringify returns undefined for undefined or a function, and String then supplies a text.
 */
const argumentText = (value: unknown): string =>
  typeof value === "string" ? value : (JSON.stringify(value) ?? String(value));
