import { useEffect, useEffectEvent, useState } from "react";
import { useVoiceInputMode } from "~/client/api/preference-settings";
import { AuthSessionStore } from "~/client/base/session";
import { keepUserFile } from "~/client/base/user-files";
import type { UnsentSpeech } from "../chat-records";
import { ChatStore, speechOf } from "../chat-store";
import { inOneTab } from "../turn/one-tab";
import { type SpeechTakers, sendSpeech } from "./send-speech";
import { showMicrophoneFailure } from "./voice-failures";
import {
  startVoiceRecording,
  VOICE_RECORDING_LIMIT_SECONDS,
  type VoiceClip,
  type VoiceRecording,
} from "./voice-recording";

/** What can be seen of speech. At the limit, and kept from earlier, it waits for the user to send or drop it. */
export type VoicePhase = "recording" | "limit" | "kept" | "transcribing";

interface Capture {
  wish: AbortController;
  /** There once the microphone has opened. */
  recording?: VoiceRecording;
  /** Resolves when nothing more will be recorded. */
  ended?: Promise<unknown>;
}

/** Speech in a chat: recorded here, then sent as a message or turned into text. */
export function useVoiceCapture(sessionKey: string, takers: SpeechTakers) {
  const { mode } = useVoiceInputMode();
  const speech = ChatStore((state) => speechOf(state, sessionKey));
  const [capture, setCapture] = useState<Capture | null>(null);
  const [isInDialog, setInDialog] = useState(false);
  const { setSpeech } = ChatStore.getState();
  const phase = phaseOf(capture, speech);

  async function begin() {
    const { accountId } = AuthSessionStore.getState();
    const id = crypto.randomUUID();
    const wish = new AbortController();
    function keep({ blob, seconds }: VoiceClip) {
      if (AuthSessionStore.getState().accountId !== accountId) return;
      keepUserFile(id, blob);
      setSpeech(sessionKey, { id, seconds });
    }
    setInDialog(mode === "dictation");
    setCapture({ wish });
    try {
      const recording = await startVoiceRecording({ signal: wish.signal, onClip: keep });
      // Another tab may offer what was said so far: it doesn't send half of it.
      const ended = inOneTab(id, {}, () => recording.ended);
      setCapture({ wish, recording, ended });
      await ended;
    } catch (error) {
      if (!wish.signal.aborted) showMicrophoneFailure(error);
    }
    setCapture(null);
  }

  async function finish() {
    void capture?.recording?.end();
    await capture?.ended;
    const said = speechOf(ChatStore.getState(), sessionKey);
    if (said && !said.isOnItsWay) await sendSpeech(sessionKey, said, mode, takers);
  }

  function cancel() {
    capture?.wish.abort();
    setSpeech(sessionKey, undefined);
  }

  // Nobody is recorded on another screen. What they have said until then waits here.
  const leave = useEffectEvent(() => {
    if (capture?.recording) void capture.recording.end();
    else capture?.wish.abort();
  });
  useEffect(() => () => leave(), []);

  return {
    mode,
    phase,
    isInDialog,
    isOpening: capture !== null && phase === undefined,
    readSeconds: capture?.recording?.elapsedSeconds ?? (() => speech?.seconds ?? 0),
    begin,
    finish,
    cancel,
    /** Leaves what was said in the composer. */
    putAside: () => setInDialog(false),
  };
}
export type VoiceCapture = ReturnType<typeof useVoiceCapture>;

function phaseOf(capture: Capture | null, speech: UnsentSpeech | undefined): VoicePhase | undefined {
  if (capture) return capture.recording && "recording";
  if (!speech) return undefined;
  if (speech.isOnItsWay) return "transcribing";
  return speech.seconds < VOICE_RECORDING_LIMIT_SECONDS ? "kept" : "limit";
}
