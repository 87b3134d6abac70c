import { currentCircleScope } from "~/client/api/circle-header";
import { discardMedia } from "~/client/api/upload";
import type { UnsentSpeech } from "../chat-records";
import { ChatStore, draftOf } from "../chat-store";
import type { SendMessage } from "../use-composer";
import { transcribeVoiceClip } from "./transcribe-voice-clip";
import { showTranscriptionFailure } from "./voice-failures";
import type { VoiceClip } from "./voice-recording";

/** What speech becomes: a message that one can listen to, or text to go on with. */
export interface SpeechTakers {
  message: SendMessage;
  dictation: (text: string) => void;
}

/**
 * Turns what was said in a chat into text and hands it over, wherever the user has gone meanwhile. A clip that didn't
 * reach the service stays for another try.
 */
export async function sendSpeech(
  sessionKey: string,
  clip: VoiceClip,
  mode: keyof SpeechTakers,
  takers: SpeechTakers,
): Promise<void> {
  const { setDraftSpeech } = ChatStore.getState();
  const space = currentCircleScope();
  const speech: UnsentSpeech = { clip, isOnItsWay: true };
  setDraftSpeech(sessionKey, speech);
  const result = await transcribeVoiceClip(clip, space);

  // The chat may have been deleted, and its user may have left.
  if (draftOf(ChatStore.getState(), sessionKey).speech !== speech) return;
  if ("failure" in result) {
    setDraftSpeech(sessionKey, result.failure === "upload-failed" ? { clip, isOnItsWay: false } : undefined);
    return showTranscriptionFailure(result.failure);
  }
  const { text, media } = result;
  setDraftSpeech(sessionKey, undefined);
  if (mode === "message") return takers.message(text, [media], [], space);
  takers.dictation(text);
  discardMedia(media, { circle: space });
}
