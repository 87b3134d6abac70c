/*
 * Checks how samples are scaled and held in range, and how batches are joined into base64.
 */
import { expect, test } from "vitest";
import { floatToPcm16, pcm16ToBase64 } from "./pcm";

test("samples are held within 16 bits, and loud ones don't turn over", () => {
  const samples = Float32Array.of(-1, -0.5, 0, 0.5, 1, -1.5, 3);
  expect([...floatToPcm16(samples)]).toEqual([-32_768, -16_384, 0, 16_384, 32_767, -32_768, 32_767]);
});

test("batches become one piece, also when it is long", () => {
  const long = new Int16Array(20_000).fill(-2);
  // 258 is 0x0102, so its bytes come as 2 and 1; the 40,004 bytes in all take two slices of
  // 32,768.
  const bytes = Buffer.from(pcm16ToBase64([Int16Array.of(1, 258), long]), "base64");
  expect([...bytes.subarray(0, 6)]).toEqual([1, 0, 2, 1, 0xfe, 0xff]);
  expect(bytes.length).toBe(40_004);
});
