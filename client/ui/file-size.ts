import type { TextKey } from "~/client/i18n/catalogue";

const units: readonly [steps: number, key: TextKey][] = [
  [3, "chat:media.size.gb"],
  [2, "chat:media.size.mb"],
  [1, "chat:media.size.kb"],
];

/** A file's size in the largest unit of which it has at least one, such as "1.4" MB or "214" KB. */
export function fileSizeParts(bytes: number, step: 1000 | 1024 = 1000): { value: string; unitKey: TextKey } {
  const size = Number.isFinite(bytes) && bytes > 0 ? bytes : 0;
  const unit = units.find(([steps]) => size >= step ** steps);
  if (!unit) return { value: size.toFixed(0), unitKey: "chat:media.size.b" };
  const [steps, unitKey] = unit;
  const amount = size / step ** steps;
  return { value: amount.toFixed(amount < 10 ? 1 : 0), unitKey };
}
