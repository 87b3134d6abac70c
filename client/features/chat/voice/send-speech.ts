import { type CircleScope, currentCircleScope } from "~/client/api/circle-header";
import { discardMedia } from "~/client/api/upload";
import { readUserFile } from "~/client/base/user-files";
import type { UnsentSpeech } from "../chat-records";
import { ChatStore, speechOf } from "../chat-store";
import { inOneTab, settleMs } from "../turn/one-tab";
import type { SendMessage } from "../use-composer";
import { transcribeVoiceClip } from "./transcribe-voice-clip";
import { showTranscriptionFailure, showUploadFailure } from "./voice-failures";

/** What speech becomes: a message that one can listen to, or text to go on with. */
export interface SpeechTakers {
  message: SendMessage;
  dictation: (text: string) => void;
}

/**
 * Turns what was said in a chat into text and hands it over, wherever the user has gone meanwhile. What didn't reach the
 * service stays for another try. When two tabs are told to send the same recording, the second one does only if the
 * first one couldn't.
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
  // The chat may have been deleted, its user may have left, and another tab may have been quicker.
  const isWanted = () => speechOf(ChatStore.getState(), sessionKey) === speech;

  async function send(): Promise<void> {
    if (!isWanted()) return;
    const result = await transcribe(id, space);
    if (!isWanted()) return;
    setSpeech(sessionKey, undefined);
    if ("failure" in result) return showTranscriptionFailure(result.failure);
    const { text, media } = result;
    if (mode === "message") return takers.message(text, [media], [], space);
    takers.dictation(text);
    discardMedia(media, { circle: space });
  }

  setSpeech(sessionKey, speech);
  try {
    const wasFree = await inOneTab(id, { ifAvailable: true }, async (isHeld) => {
      if (isHeld) await send();
      return isHeld;
    });
    if (wasFree) return;
    await inOneTab(id, {}, async () => {
      await new Promise((resolve) => setTimeout(resolve, settleMs));
      await send();
    });
  } catch (error) {
    if (!isWanted()) return;
    setSpeech(sessionKey, { id, seconds });
    showUploadFailure(error);
  }
}

async function transcribe(id: string, space: CircleScope) {
  const clip = await readUserFile(id);
  if (!clip) throw new Error("The recording is gone");
  return transcribeVoiceClip(clip, space);
}
