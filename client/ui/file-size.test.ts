/*
 * Checks the value and unit of fileSizeParts for invalid sizes, thresholds and rounding.
 */
import { expect, it } from "vitest";
import { fileSizeParts } from "./file-size";

it.each([
  [Number.NaN, "0", "b"],
  [-5, "0", "b"],
  [999, "999", "b"],
  [1000, "1.0", "kb"],
  [1_500_000, "1.5", "mb"],
  [214_300, "214", "kb"],
  [5e12, "5000", "gb"],
  [1_048_575, "1024", "kb", 1024],
  [20_971_519, "20", "mb", 1024],
] as const)("%d bytes are %s %s", (bytes, value, unit, step?) => {
  // Rows without a step pass undefined, so the default of 1000 applies.
  expect(fileSizeParts(bytes, step)).toEqual({ value, unitKey: `chat:media.size.${unit}` });
});
