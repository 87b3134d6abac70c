import type { TextKey } from "~/client/i18n/catalogue";

const units: readonly [smallest: number, key: TextKey][] = [
  [1e9, "chat:media.size.gb"],
  [1e6, "chat:media.size.mb"],
  [1e3, "chat:media.size.kb"],
];

/** A file's size in the largest unit of which it has at least one, such as "1.4" MB or "214" KB. */
export function fileSizeParts(bytes: number): { value: string; unitKey: TextKey } {
  const size = Number.isFinite(bytes) && bytes > 0 ? bytes : 0;
  const unit = units.find(([smallest]) => size >= smallest);
  if (!unit) return { value: size.toFixed(0), unitKey: "chat:media.size.b" };
  const [smallest, unitKey] = unit;
  const amount = size / smallest;
  return { value: amount.toFixed(amount < 10 ? 1 : 0), unitKey };
}
