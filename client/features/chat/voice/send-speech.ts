import { currentCircleScope } from "~/client/api/circle-header";
import { discardMedia } from "~/client/api/upload";
import { noteSignIn } from "~/client/base/session";
import type { SendMessage } from "../use-composer";
import { transcribeVoiceClip } from "./transcribe-voice-clip";
import { showTranscriptionFailure } from "./voice-failures";

/** What speech becomes: a message that one can listen to, or text to go on with. */
export interface SpeechTakers {
  message: SendMessage;
  dictation: (text: string) => void;
}

/** Turns what was said in a chat into text and hands it over there, wherever the user has gone meanwhile. */
export async function sendSpeech(clip: Blob, mode: keyof SpeechTakers, takers: SpeechTakers): Promise<void> {
  if (clip.size === 0) return;
  const space = currentCircleScope();
  const isSameSignIn = noteSignIn();
  const result = await transcribeVoiceClip(clip, space);
  if (!isSameSignIn()) return;
  if ("failure" in result) return showTranscriptionFailure(result.failure);
  const { text, media } = result;
  if (mode === "message") return takers.message(text, [media], [], space);
  takers.dictation(text);
  discardMedia(media, { circle: space });
}
