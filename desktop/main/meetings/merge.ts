import type { TranscriptSegment } from "~/desktop/shared/contracts/meetings";

const ECHO_WINDOW_S = 1.5;
const ECHO_WORD_OVERLAP = 0.6;

/** What was said on one track. */
export type RawSegment = Omit<TranscriptSegment, "speaker">;

/**
 * One transcript of both tracks, in the order of time. What the microphone picked up from the loudspeaker is left
 * out: the other side's own track has it.
 */
export function mergeTracks(me: readonly RawSegment[], them: readonly RawSegment[]): TranscriptSegment[] {
  const said = them.map((segment) => ({ ...segment, words: new Set(wordsOf(segment.text)) }));

  const isEcho = (segment: RawSegment) => {
    const words = wordsOf(segment.text);
    return said.some(
      (other) =>
        segment.start < other.end + ECHO_WINDOW_S &&
        other.start < segment.end + ECHO_WINDOW_S &&
        shareOf(words, other.words) >= ECHO_WORD_OVERLAP,
    );
  };

  const transcript: TranscriptSegment[] = [
    ...them.map((segment) => ({ ...segment, speaker: "them" as const })),
    ...me.filter((segment) => !isEcho(segment)).map((segment) => ({ ...segment, speaker: "me" as const })),
  ];
  // The sort is stable, so at the same start the other side comes first.
  return transcript.sort((a, b) => a.start - b.start);
}

function wordsOf(text: string): string[] {
  return text.toLowerCase().match(/[\p{L}\p{N}]+/gu) ?? [];
}

/** How many of the words are among the others, from 0 to 1. */
function shareOf(words: readonly string[], others: ReadonlySet<string>): number {
  return words.length === 0 ? 0 : words.filter((word) => others.has(word)).length / words.length;
}
