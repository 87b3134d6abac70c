/*
 * Checks which attachment counts as the spoken form of a message, by type and by transcript.
 */
import { expect, test } from "vitest";
import { spokenFile } from "./spoken-file";

const question = "What does she want?";

test.each([
  ["spoken", { mime: "audio/webm", transcript: ` ${question}\n` }, true],
  ["sent by a device that kept no transcript", { mime: "video/webm" }, true],
  ["written to a recording", { mime: "audio/wav", transcript: "A darker grout." }, false],
  ["written to music", { mime: "audio/mpeg", transcript: null }, false],
  ["written to a film", { mime: "video/mp4" }, false],
])("a message %s", (_, file, isSpoken) => {
  // The picture stands first, so finding "file" also shows that what isn't a recording is passed
  // over.
  const files = [
    { id: "picture", mime: "image/png" },
    { id: "file", ...file },
  ];
  expect(spokenFile(files, question)?.id).toBe(isSpoken ? "file" : undefined);
});
