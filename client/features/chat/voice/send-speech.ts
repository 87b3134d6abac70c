import { currentCircleScope } from "~/client/api/circle-header";
import { discardMedia } from "~/client/api/upload";
import { readUserFile } from "~/client/stores/user-files";
import type { UnsentSpeech } from "../chat-records";
import { ChatStore, speechOf } from "../chat-store";
import type { SendMessage } from "../use-composer";
import { transcribeVoiceClip } from "./transcribe-voice-clip";
import { showTranscriptionFailure } from "./voice-failures";

/** What speech becomes: a message that one can listen to, or text to go on with. */
export interface SpeechTakers {
  message: SendMessage;
  dictation: (text: string) => void;
}

/**
 * Turns what was said in a chat into text and hands it over, wherever the user has gone meanwhile. What didn't reach the
 * service stays for another try.
 */
export async function sendSpeech(
  sessionKey: string,
  { id, seconds }: UnsentSpeech,
  mode: keyof SpeechTakers,
  takers: SpeechTakers,
): Promise<void> {
  const { setSpeech } = ChatStore.getState();
  const space = currentCircleScope();
  const speech: UnsentSpeech = { id, seconds, isOnItsWay: true };
  setSpeech(sessionKey, speech);
  const clip = await readUserFile(id);
  const result = clip ? await transcribeVoiceClip(clip, space) : ({ failure: "upload-failed" } as const);

  // The chat may have been deleted, and its user may have left.
  if (speechOf(ChatStore.getState(), sessionKey) !== speech) return;
  if ("failure" in result) {
    setSpeech(sessionKey, result.failure === "upload-failed" ? { id, seconds } : undefined);
    return showTranscriptionFailure(result.failure);
  }
  const { text, media } = result;
  setSpeech(sessionKey, undefined);
  if (mode === "message") return takers.message(text, [media], [], space);
  takers.dictation(text);
  discardMedia(media, { circle: space });
}
