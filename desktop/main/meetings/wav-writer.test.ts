/*
 * Checks tracks byte by byte: the header, samples that are split between pieces, and the repair of
 * files that were never closed. The tests that write share one temporary file, which each of them
 * fills anew.
 */
import { mkdtempSync, readFileSync, statSync, utimesSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, test } from "vitest";
import { createWavWriter, repairWav, wavHeader } from "./wav-writer";

const path = join(mkdtempSync(join(tmpdir(), "orvik-track-")), "me.wav");

test("a track of one second has the header that players expect", () => {
  const expected =
    "52494646247d0000" + // RIFF, 36 + 32,000
    "57415645666d7420" + // WAVE, fmt
    "1000000001000100" + // 16 bytes, PCM, one channel
    "803e0000007d0000" + // 16,000 samples, 32,000 bytes a second
    "02001000" + // 2 bytes a sample, 16 bits
    "64617461007d0000"; // data, 32,000
  expect(wavHeader(32_000).toString("hex")).toBe(expected);
});

test("samples cut in two by their pieces are put together again", () => {
  const track = createWavWriter(path);
  // Nine bytes make four samples; the ninth byte waits for a partner and never reaches the file.
  for (const piece of [[1, 2, 3], [4], [], [5, 6, 7, 8, 9]]) track.append(Uint8Array.from(piece));
  // Until the track is closed, its header still tells a length of 0.
  expect(readFileSync(path)).toEqual(Buffer.concat([wavHeader(0), Buffer.from([1, 2, 3, 4, 5, 6, 7, 8])]));
  track.close();
  // After the first close, neither this piece nor another close changes the file.
  track.append(Uint8Array.of(1, 2));
  track.close();
  expect(readFileSync(path)).toEqual(Buffer.concat([wavHeader(8), Buffer.from([1, 2, 3, 4, 5, 6, 7, 8])]));
});

// Of 1,045 bytes, 44 are header and the odd last one is not counted, which leaves 1,000. The file
// of 10 bytes grows to a full header.
test.each([
  { size: 1_045, dataBytes: 1_000, holdsSound: true },
  { size: 44, dataBytes: 0, holdsSound: false },
  { size: 10, dataBytes: 0, holdsSound: false },
])("a track of $size bytes that was never closed is repaired", ({ size, dataBytes, holdsSound }) => {
  const writtenAt = new Date("2026-03-01T10:00:00Z");
  writeFileSync(path, Buffer.alloc(size));
  // A time in the past shows whether the repair puts it back after writing.
  utimesSync(path, writtenAt, writtenAt);
  expect(repairWav(path)).toBe(holdsSound);
  expect(readFileSync(path).subarray(0, 44)).toEqual(wavHeader(dataBytes));
  expect(statSync(path).mtime).toEqual(writtenAt);
});
