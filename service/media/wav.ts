const sampleRate = 8000;
const loudest = 0.7 * 0x7fff;

/** How long a letter, a space and the end of a phrase last, in seconds. */
const letterSeconds = 0.055;
const spaceSeconds = 0.05;
const pauseSeconds = 0.3;

/** A recording in which somebody seems to say a text: its words, its pauses and its loudness, though no language. */
export function createSpeech(text: string): Uint8Array<ArrayBuffer> {
  const sounds = [...text].map((letter, index) => soundOf(letter, index / text.length));
  const samples = sounds.flatMap(({ seconds, loudness, pitch }) => {
    const length = Math.round(seconds * sampleRate);
    return Array.from({ length }, (_, at) => {
      const swell = Math.sin((Math.PI * (at + 1)) / (length + 1));
      return loudest * loudness * swell * voice(pitch, at / sampleRate);
    });
  });
  return wavOf(samples);
}

/** Vowels are loud, other letters are not, and a sentence sinks towards its end. */
function soundOf(letter: string, progress: number) {
  if (/[.,;:?!،؟]/.test(letter)) return { seconds: pauseSeconds, loudness: 0, pitch: 0 };
  if (/\s/.test(letter)) return { seconds: spaceSeconds, loudness: 0, pitch: 0 };
  const isVowel = /[aeiouyاويаеиоуыэюя]/i.test(letter);
  const stress = 0.75 + 0.25 * Math.sin(letter.charCodeAt(0) + 9 * progress);
  return {
    seconds: letterSeconds * (isVowel ? 1.5 : 1),
    loudness: stress * (isVowel ? 1 : 0.35) * (1 - 0.35 * progress),
    pitch: 215 - 45 * progress,
  };
}

const overtones = [0.5, 0.28, 0.14, 0.08];
const voice = (pitch: number, second: number) =>
  overtones.reduce(
    (sum, strength, index) => sum + strength * Math.sin(2 * Math.PI * pitch * (index + 1) * second),
    0,
  );

/** One channel of 16 bits. */
function wavOf(samples: number[]): Uint8Array<ArrayBuffer> {
  const file = Buffer.alloc(44 + 2 * samples.length);
  file.write("RIFF", 0, "latin1");
  file.writeUInt32LE(file.length - 8, 4);
  file.write("WAVEfmt ", 8, "latin1");
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20);
  file.writeUInt16LE(1, 22);
  file.writeUInt32LE(sampleRate, 24);
  file.writeUInt32LE(2 * sampleRate, 28);
  file.writeUInt16LE(2, 32);
  file.writeUInt16LE(16, 34);
  file.write("data", 36, "latin1");
  file.writeUInt32LE(2 * samples.length, 40);
  for (const [index, sample] of samples.entries()) file.writeInt16LE(Math.round(sample), 44 + 2 * index);
  return new Uint8Array(file);
}
