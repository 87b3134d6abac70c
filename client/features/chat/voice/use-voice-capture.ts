import { useEffect, useEffectEvent, useState } from "react";
import { useVoiceInputMode } from "~/client/api/preference-settings";
import { type SpeechTakers, sendSpeech } from "./send-speech";
import { showMicrophoneFailure, showUploadFailure } from "./voice-failures";
import { startVoiceRecording, VOICE_RECORDING_LIMIT_SECONDS, type VoiceRecording } from "./voice-recording";

/** What can be seen of speech. At the limit, and when it couldn't be sent, it waits for the user to send or drop it. */
export type VoicePhase = "recording" | "limit" | "kept" | "transcribing";

interface Speech {
  wish: AbortController;
  /** There once the microphone has opened. */
  recording?: VoiceRecording;
  phase?: VoicePhase;
}

/** Speech in a chat: recorded here, then sent as a message or turned into text. */
export function useVoiceCapture(takers: SpeechTakers) {
  const { mode } = useVoiceInputMode();
  const [speech, setSpeech] = useState<Speech | null>(null);
  const [isInDialog, setInDialog] = useState(false);

  async function begin() {
    const wish = new AbortController();
    setInDialog(mode === "dictation");
    setSpeech({ wish });
    try {
      const recording = await startVoiceRecording(wish.signal);
      setSpeech({ wish, recording, phase: "recording" });
      await recording.ended;
      if (wish.signal.aborted) return;
      const phase = recording.elapsedSeconds() < VOICE_RECORDING_LIMIT_SECONDS ? "kept" : "limit";
      setSpeech((now) => (now?.phase === "recording" ? { ...now, phase } : now));
    } catch (error) {
      if (wish.signal.aborted) return;
      showMicrophoneFailure(error);
      setSpeech(null);
    }
  }

  async function finish() {
    if (!speech?.recording) return;
    setSpeech({ ...speech, phase: "transcribing" });
    try {
      await sendSpeech(await speech.recording.end(), mode, takers);
      setSpeech(null);
    } catch (error) {
      showUploadFailure(error);
      setSpeech({ ...speech, phase: "kept" });
    }
  }

  function cancel() {
    speech?.wish.abort();
    setSpeech(null);
  }

  // Nobody is recorded on another screen.
  const leave = useEffectEvent(() => speech?.wish.abort());
  useEffect(() => () => leave(), []);

  return {
    mode,
    phase: speech?.phase,
    isInDialog,
    isOpening: speech !== null && speech.phase === undefined,
    readSeconds: speech?.recording?.elapsedSeconds ?? (() => 0),
    begin,
    finish,
    cancel,
    /** Leaves what was said in the composer. */
    putAside: () => setInDialog(false),
  };
}
export type VoiceCapture = ReturnType<typeof useVoiceCapture>;
