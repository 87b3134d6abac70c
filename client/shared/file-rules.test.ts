import { expect, it } from "vitest";
import { fileProblem } from "./file-rules";

const rules = { maxBytes: 5_242_880, extensions: [".png", ".jpg"] };

it.each([
  ["Photo.PNG", 5_242_880, undefined],
  ["photo.png", 5_242_881, "too-large"],
  ["notes.txt", 0, "empty"],
  ["notes.txt", 1, "wrong-type"],
  [".png", 1, "wrong-type"],
  ["photo", 1, "wrong-type"],
])("%s of %i bytes: %s", (name, size, problem) => {
  expect(fileProblem({ name, size }, rules)).toBe(problem);
});
