/** What a card was made from, shown first and under a name of its own. */
export const EVIDENCE_NAMED_FIELDS = [
  "from",
  "chat",
  "contact",
  "subject",
  "title",
  "snippet",
  "date",
  "start",
  "end",
  "with",
  "since",
] as const;

/** Of these the moment is shown. */
export const EVIDENCE_MOMENT_FIELDS: readonly string[] = ["date", "start", "end", "since"];

/** These say nothing to a reader. */
const EVIDENCE_HIDDEN_FIELDS: readonly string[] = [
  "message_id",
  "thread",
  "chat_id",
  "chat_kind",
  "event_id",
  "contact_id",
  "guests",
  "source",
  "provider",
  "channel",
];

/** The fields that are shown, in their order: the named ones, then the rest as they came. */
export function evidenceFields(evidence: Readonly<Record<string, unknown>>): string[] {
  const named = EVIDENCE_NAMED_FIELDS.filter((field) => field in evidence);
  const isOther = (field: string) =>
    !EVIDENCE_HIDDEN_FIELDS.includes(field) && !named.some((one) => one === field);
  return [...named, ...Object.keys(evidence).filter(isOther)];
}

/** A value in words; null for what has none. */
export function evidenceText(value: unknown): string | null {
  if (typeof value === "number") return String(value);
  const texts = [value].flat().filter((text) => typeof text === "string" && text.trim() !== "");
  return texts.join(", ") || null;
}
