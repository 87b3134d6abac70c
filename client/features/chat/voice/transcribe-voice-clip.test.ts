/*
 * Checks that a recording's file name takes its ending from the bare MIME type, without codec
 * parameters, and falls back to webm.
 */
import { expect, it } from "vitest";
import { voiceFileName } from "./transcribe-voice-clip";

it.each([
  ["audio/webm;codecs=opus", "voice-7.webm"],
  ["audio/mp4", "voice-7.m4a"],
  ["audio/ogg ;codecs=opus", "voice-7.ogg"],
  ["audio/x-other", "voice-7.webm"],
])("names a recording of type %s %s", (type, name) => {
  expect(voiceFileName(type, 7)).toBe(name);
});
