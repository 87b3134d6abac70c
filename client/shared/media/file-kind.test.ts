/*
 * Checks that a media type leads to the right kind and a file name to the right label, with a
 * translator that hands back its key.
 */
import { expect, test } from "vitest";
import { fileKindLabel, isAudioMedia, isImageMedia } from "./file-kind";

test.each([
  ["IMAGE/PNG; q=1", "picture"],
  ["audio/webm;codecs=opus", "recording"],
  ["video/webm", "recording"],
  ["video/mp4", "file"],
  ["", "file"],
])("%j is a %s", (mime, kind) => {
  const found = isImageMedia({ mime }) ? "picture" : isAudioMedia({ mime }) ? "recording" : "file";
  expect(found).toBe(kind);
});

// "constructor" has no dot, so the whole name counts as the extension, and it proves that
// inherited object members aren't taken for kinds.
test.each([
  ["report.PDF", "chat:media.kind.pdf"],
  ["notes.markdown", "MARKDOWN"],
  ["constructor", "CONSTRUCTOR"],
])("%s reads %s", (filename, label) => {
  expect(fileKindLabel(filename, (key) => key)).toBe(label);
});
