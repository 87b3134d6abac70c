/** Sound from -1 to 1 as signed 16-bit samples. */
export const floatToPcm16 = (samples: Float32Array): Int16Array<ArrayBuffer> =>
  Int16Array.from(samples, (sample) => {
    const held = Math.min(Math.max(sample, -1), 1);
    return Math.round(held * (held < 0 ? 32_768 : 32_767));
  });

/** More bytes at once would overflow the stack of a call. */
const sliceBytes = 32_768;

/** Batches of samples, one after another, as base64 of their bytes, the lower one first. */
export function pcm16ToBase64(batches: readonly Int16Array<ArrayBuffer>[]): string {
  const bytes = new Uint8Array(2 * batches.reduce((sum, { length }) => sum + length, 0));
  const view = new DataView(bytes.buffer);
  let offset = 0;
  for (const batch of batches) {
    for (const sample of batch) {
      view.setInt16(offset, sample, true);
      offset += 2;
    }
  }
  let characters = "";
  for (let start = 0; start < bytes.length; start += sliceBytes) {
    characters += String.fromCharCode(...bytes.subarray(start, start + sliceBytes));
  }
  return btoa(characters);
}
