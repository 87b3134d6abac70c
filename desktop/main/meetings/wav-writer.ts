import { closeSync, existsSync, fstatSync, futimesSync, openSync, writeSync } from "node:fs";

const SAMPLE_RATE = 16_000;
const BYTES_PER_SAMPLE = 2;
const HEADER_BYTES = 44;
/** What the 32-bit lengths of the header can tell, in whole samples: about 37 hours. */
const maxDataBytes = 2 ** 32 - 38;

/** A track that is being written: 16 kHz, one channel, signed 16-bit little-endian samples. */
export interface WavWriter {
  /** Writes samples at once. Pieces may cut a sample in two. When it fails, the track is closed. */
  append(bytes: Uint8Array): void;
  /** Writes the final length. Nothing can be appended afterwards. */
  close(): void;
}

export function createWavWriter(path: string): WavWriter {
  const file = openSync(path, "w");
  let open = true;
  let dataBytes = 0;
  let heldBack: Uint8Array = new Uint8Array();

  function close() {
    if (!open) return;
    open = false;
    try {
      writeHeader(file, dataBytes);
    } catch {
      // A track is repaired before anybody reads it.
    }
    closeSync(file);
  }

  function append(bytes: Uint8Array) {
    if (!open || bytes.length === 0) return;
    const pending = heldBack.length > 0 ? Buffer.concat([heldBack, bytes]) : bytes;
    const wholeSamples = wholeSampleBytes(pending.length);
    heldBack = pending.subarray(wholeSamples);
    try {
      if (dataBytes + wholeSamples > maxDataBytes) throw new Error("the track has reached its full length");
      // A disk that is nearly full takes a part of a piece before it refuses the rest.
      for (let done = 0; done < wholeSamples; ) {
        const written = writeSync(file, pending, done, wholeSamples - done, HEADER_BYTES + dataBytes);
        done += written;
        dataBytes += written;
      }
    } catch (error) {
      close();
      throw error;
    }
  }

  try {
    writeHeader(file, 0);
  } catch (error) {
    closeSync(file);
    throw error;
  }
  return { append, close };
}

/**
 * Gives a track the header that fits its size, for it may never have been closed, and says whether it holds any
 * samples. The file's time stays: it tells when the recording ended.
 */
export function repairWav(path: string): boolean {
  if (!existsSync(path)) return false;
  const file = openSync(path, "r+");
  try {
    const { size, atime, mtime } = fstatSync(file);
    const dataBytes = Math.min(Math.max(size - HEADER_BYTES, 0), maxDataBytes);
    writeHeader(file, dataBytes);
    futimesSync(file, atime, mtime);
    return wholeSampleBytes(dataBytes) > 0;
  } finally {
    closeSync(file);
  }
}

export function wavHeader(dataBytes: number): Buffer {
  const header = Buffer.alloc(HEADER_BYTES);
  header.write("RIFF", 0, "ascii");
  header.writeUInt32LE(HEADER_BYTES - 8 + dataBytes, 4);
  header.write("WAVEfmt ", 8, "ascii");
  header.writeUInt32LE(16, 16); // size of the format block
  header.writeUInt16LE(1, 20); // plain PCM
  header.writeUInt16LE(1, 22); // channels
  header.writeUInt32LE(SAMPLE_RATE, 24);
  header.writeUInt32LE(SAMPLE_RATE * BYTES_PER_SAMPLE, 28);
  header.writeUInt16LE(BYTES_PER_SAMPLE, 32);
  header.writeUInt16LE(BYTES_PER_SAMPLE * 8, 34);
  header.write("data", 36, "ascii");
  header.writeUInt32LE(dataBytes, 40);
  return header;
}

function writeHeader(file: number, dataBytes: number) {
  writeSync(file, wavHeader(wholeSampleBytes(dataBytes)), 0, HEADER_BYTES, 0);
}

function wholeSampleBytes(bytes: number): number {
  return bytes - (bytes % BYTES_PER_SAMPLE);
}
