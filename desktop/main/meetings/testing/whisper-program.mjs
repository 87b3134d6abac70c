// Stands in for the transcriber. It "hears" a sentence in each track; the language "xx" makes it fail, "yy" hang.

import { openSync, readSync, writeFileSync } from "node:fs";
import { basename } from "node:path";

/**
 * Gives the argument after the name. An absent name is found at -1 and so gives the first entry,
 * the runtime's own path.
 */
const option = (name) => process.argv[process.argv.indexOf(name) + 1];
const track = option("-f");
const language = option("-l");

const header = Buffer.alloc(44);
readSync(openSync(track), header);
/**
 * Byte 40 holds the length of the data; at 32,000 bytes a second, 64,000 make 2 seconds.
 */
const seconds = header.readUInt32LE(40) / 32_000;

if (language === "xx") {
  process.stderr.write("failed to read the model\n");
  process.exitCode = 3;
} else if (language === "yy") {
  process.stderr.write("progress =   5%\n");
  // Keeps the process alive until somebody ends it.
  setInterval(() => {}, 1_000);
} else {
  process.stderr.write("progress =  50%\nprogress = 100%\n");
  const text = basename(track) === "me.wav" ? " I will send the report. " : " Thank you all for coming. ";
  const item = (from, to, text) => ({ offsets: { from, to }, text });
  // Offsets are in milliseconds; the sentence lasts until the track ends.
  const transcription = [item(0, 500, " [MUSIC]"), item(500, seconds * 1000, text)];
  const result = { language: language === "auto" ? "en" : language };
  writeFileSync(`${option("-of")}.json`, JSON.stringify({ transcription, result }));
}
