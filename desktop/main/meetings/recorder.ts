import { errorFields, log } from "~/desktop/main/observability/log";
import type { CallAnswer } from "~/desktop/shared/channel-contracts";
import type {
  LocalRecording,
  MeetingContext,
  MeetingsCaptureEnded,
  MeetingsStatus,
} from "~/desktop/shared/contracts/meetings";
import { mergeTracks, type RawSegment } from "./merge";
import {
  createRecording,
  listRecordings,
  readRecording,
  removeRecording,
  type Track,
  trackPath,
  updateRecording,
} from "./recording-store";
import { type SystemAudioCapture, startSystemAudioCapture } from "./system-audio";
import { createWavWriter, repairWav, type WavWriter } from "./wav-writer";
import { transcribeWav } from "./whisper";

interface Session {
  recording: LocalRecording;
  mic: WavWriter;
  /** The capture of the other side; null when none was asked for or it did not start. */
  capture: Promise<SystemAudioCapture | null>;
  /** Whether the other side is being captured right now. */
  systemAudio: boolean;
}

type StopAnswer = CallAnswer<"meetings:stop">;
type Transcript = CallAnswer<"meetings:transcribe">;

/** Records one meeting at a time and keeps the recordings until the page has no more use for them. */
export function createMeetingRecorder(onCaptureEnded: (end: MeetingsCaptureEnded) => void) {
  /** The recording that takes sound. */
  let current: Session | null = null;
  /** Every recording from its creation until its stop has finished: nothing else may touch its files. */
  const inProgress = new Set<string>();
  const transcribing = new Map<string, Promise<Transcript>>();
  /** The last recording that ended without a stop, for the page that still sends it sound or asks for the stop. */
  let endedByItself: { recordingId: string; cause: string; answer: Promise<StopAnswer> } | null = null;

  /** Without process identifiers, the microphone alone is recorded. */
  async function start(
    context: MeetingContext,
    pids: readonly number[],
    account: string | null = null,
  ): Promise<CallAnswer<"meetings:start">> {
    if (current) throw new Error("a meeting is already being recorded");
    const session = openSession(context, account);
    const { recordingId, startedAt } = session.recording;
    current = session;
    inProgress.add(recordingId);

    let systemAudioError: string | null = null;
    if (pids.length > 0) {
      session.capture = captureOtherSide(session, pids).catch((error: unknown) => {
        systemAudioError = errorFields(error).message;
        log.warn("meeting capture did not start; recording the mic only", { systemAudioError });
        return null;
      });
      await session.capture;
      if (current !== session) throw new Error("the recording ended while it was starting");
    }
    return { recordingId, startedAt, systemAudio: session.systemAudio, systemAudioError };
  }

  async function captureOtherSide(session: Session, pids: readonly number[]): Promise<SystemAudioCapture> {
    const { recordingId } = session.recording;
    const capture = await startSystemAudioCapture(pids, trackPath(recordingId, "them"), {
      onEnd(end) {
        session.systemAudio = false;
        onCaptureEnded({ recordingId, ...end });
      },
      onTrackLost(cause) {
        if (current === session) end(errorFields(cause).message);
      },
    });
    session.systemAudio = true;
    return capture;
  }

  /** Takes the microphone's samples as Base64; those that come after a stop are dropped. */
  function appendMic(recordingId: string, pcm: string) {
    if (endedByItself?.recordingId === recordingId) throw new Error(endedByItself.cause);
    if (current?.recording.recordingId !== recordingId) return;
    try {
      current.mic.append(Buffer.from(pcm, "base64"));
    } catch (error) {
      end(errorFields(error).message);
      throw error;
    }
  }

  async function stop(recordingId: string): Promise<StopAnswer> {
    if (current?.recording.recordingId === recordingId) return finish(current);
    if (endedByItself?.recordingId === recordingId) return endedByItself.answer;
    throw new Error("not recording");
  }

  /** Ends the running recording, if there is one, as a stop does. */
  function end(cause: string) {
    if (!current) return;
    const { recordingId } = current.recording;
    log.warn("meeting recording ended without a stop", { recordingId, cause });
    endedByItself = { recordingId, cause, answer: finish(current) };
  }

  async function finish({ recording, mic, capture }: Session): Promise<StopAnswer> {
    const { recordingId, startedAt } = recording;
    current = null;
    mic.close();
    await (await capture)?.stop();
    const endedAt = new Date();
    try {
      updateRecording(recordingId, { stage: "recorded", endedAt: endedAt.toISOString() });
    } catch (error) {
      // The disk may be full. The audio is safe, and the next listing finishes the record.
      log.warn("meeting record could not be finished", { recordingId, ...errorFields(error) });
    }
    inProgress.delete(recordingId);
    const durationS = Math.max(0, (endedAt.getTime() - Date.parse(startedAt)) / 1000);
    return { recordingId, endedAt: endedAt.toISOString(), durationS };
  }

  /**
   * Transcribes both tracks on this device. Without a language, the one spoken on the other side counts. Asked again
   * meanwhile, as by a page that was reloaded, it gives the transcript that is being made.
   */
  async function transcribe(
    recordingId: string,
    language: string,
    onPercent: (percent: number) => void,
  ): Promise<Transcript> {
    if (!readRecording(recordingId)) throw new Error("recording not found");
    if (inProgress.has(recordingId)) throw new Error("still recording");
    const transcript =
      transcribing.get(recordingId) ??
      transcribeTracks(recordingId, language, onPercent).finally(() => transcribing.delete(recordingId));
    transcribing.set(recordingId, transcript);
    return transcript;
  }

  return {
    start,
    appendMic,
    stop,
    end,
    transcribe,
    /** What an account may know of: its own recordings, and those that name nobody. */
    pending: (account: string | null = null) =>
      listRecordings(inProgress).filter(({ account: owner = account }) => owner === account),
    saveNotes(recordingId: string, userNotes: string) {
      updateRecording(recordingId, { userNotes });
    },
    forget(recordingId: string) {
      if (inProgress.has(recordingId)) throw new Error("still recording");
      removeRecording(recordingId);
    },
    isBusy: () => inProgress.size > 0,
    current(): MeetingsStatus["recording"] {
      if (!current) return null;
      const { recordingId, context, startedAt } = current.recording;
      return { recordingId, source: context.source, startedAt, systemAudio: current.systemAudio };
    },
  };
}

async function transcribeTracks(
  recordingId: string,
  language: string,
  onPercent: (percent: number) => void,
): Promise<Transcript> {
  const tracks = (["them", "me"] as const).filter((track) => repairWav(trackPath(recordingId, track)));
  const said: Record<Track, RawSegment[]> = { me: [], them: [] };
  let spoken = language;
  for (const [position, track] of tracks.entries()) {
    const result = await transcribeWav(trackPath(recordingId, track), spoken, (percent) =>
      onPercent(Math.round(((position + percent / 100) / tracks.length) * 100)),
    );
    said[track] = result.segments;
    spoken ||= result.language;
  }
  const segments = mergeTracks(said.me, said.them);
  updateRecording(recordingId, { stage: "transcribed", segments, language: spoken });
  onPercent(100);
  return { segments, language: spoken };
}

function openSession(context: MeetingContext, account: string | null): Session {
  const recording = createRecording(context, new Date().toISOString(), account);
  try {
    const mic = createWavWriter(trackPath(recording.recordingId, "me"));
    return { recording, mic, capture: Promise.resolve(null), systemAudio: false };
  } catch (error) {
    // Nothing was recorded yet.
    removeRecording(recording.recordingId);
    throw error;
  }
}
