import type { CircleScope } from "~/client/api/circle-header";
import type { MediaRecord } from "~/client/api/media";
import { discardMedia, uploadMedia } from "~/client/api/upload";

/** What the service has made out; it keeps the recording then. */
type Transcription = { media: MediaRecord; text: string } | { failure: "unavailable" | "no-speech" };
export type TranscriptionFailure = Extract<Transcription, { failure: unknown }>["failure"];

/** The user waits, and the clip stays for another try. */
const uploadTimeoutMs = 2 * 60_000;

/** Fails when the clip didn't reach the service, or wasn't taken there. */
export async function transcribeVoiceClip(clip: Blob, circle: CircleScope): Promise<Transcription> {
  const file = new File([clip], voiceFileName(clip.type, Date.now()), { type: baseMimeType(clip.type) });
  const request = { circle, timeoutMs: uploadTimeoutMs };
  const media = await uploadMedia({ file }, request);
  const text = media.transcript?.trim();
  if (text) return { media, text };
  discardMedia(media, { circle });
  return { failure: media.status_reason?.includes("not configured") ? "unavailable" : "no-speech" };
}

const VOICE_FILE_EXTENSIONS = new Map([
  ["audio/webm", "webm"],
  ["audio/mp4", "m4a"],
  ["audio/ogg", "ogg"],
]);

export const voiceFileName = (mimeType: string, now: number): string =>
  `voice-${now}.${VOICE_FILE_EXTENSIONS.get(baseMimeType(mimeType)) ?? "webm"}`;

const baseMimeType = (mimeType: string): string => mimeType.replace(/;.*/, "").trim();
