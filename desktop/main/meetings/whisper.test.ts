import { expect, test, vi } from "vitest";
import { parseWhisperJson, whisperThreads } from "./whisper";

vi.mock("electron", () => import("~/desktop/main/testing/fake-electron"));

test.each([
  {
    case: "marks of what is no speech are left out",
    output: {
      result: { language: "en" },
      transcription: [
        { offsets: { from: 0, to: 900 }, text: " [BLANK_AUDIO]" },
        { offsets: { from: 900, to: 1_000 }, text: "(laughs)" },
        { offsets: { from: 1_500, to: 2_250 }, text: " (Well) let us begin. " },
        { offsets: { from: 2_250, to: 3_000 }, text: "  " },
      ],
    },
    transcript: { segments: [{ start: 1.5, end: 2.25, text: "(Well) let us begin." }], language: "en" },
  },
  { case: "nothing was heard", output: {}, transcript: { segments: [], language: "" } },
  {
    case: "a sentence without its times",
    output: { transcription: [{ text: "Hello" }] },
    transcript: { segments: [{ start: 0, end: 0, text: "Hello" }], language: "" },
  },
])("the transcriber's output is read: $case", ({ output, transcript }) => {
  expect(parseWhisperJson(JSON.stringify(output))).toEqual(transcript);
});

test("the transcriber leaves processors to the rest of the system", () => {
  expect([1, 2, 4, 8].map(whisperThreads)).toEqual([1, 1, 2, 4]);
});
