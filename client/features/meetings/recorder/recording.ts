import { requirePlatformBridge } from "~/client/platform/bridge";
import { acquireMicrophone, stopMediaTracks } from "~/client/platform/microphone";
import { reportError } from "~/client/platform/report-error";
import type { MeetingContext } from "~/desktop/shared/contracts/meetings";
import { forgetRecording, recordingOwner } from "./local-recordings";
import { MEETING_MIC_CONSTRAINTS, startPcmCapture } from "./pcm-capture";
import { failAs } from "./recorder-error";

/** Which side is heard. */
interface Heard {
  /** The other side. */
  systemAudio: boolean;
  microphone: boolean;
}

/** A recording that is being made, and what was heard when it began. */
export interface Recording extends Heard {
  recordingId: string;
  startedAt: string;
  /** Resolves when both sides are on the disk. It never fails: what can't be ended any more has ended. */
  stop: () => Promise<void>;
}

interface RecordingRequest {
  context: MeetingContext;
  pids: number[];
  /** Gives the start up. */
  signal: AbortSignal;
  onHeard: (change: Partial<Heard>) => void;
  /** Told once, when the Mac takes no more sound. */
  onCutOff: (cause: unknown) => void;
}

/** Opens the microphone and has the Mac record both sides. Whatever fails, nothing goes on listening or is left. */
export async function startRecording({
  context,
  pids,
  signal,
  onHeard,
  onCutOff,
}: RecordingRequest): Promise<Recording> {
  const { meetings } = requirePlatformBridge();
  const microphone = await acquireMicrophone({ audio: MEETING_MIC_CONSTRAINTS, signal });
  // The Mac may take seconds to begin, and what nobody wants any more ends at once.
  signal.addEventListener("abort", () => stopMediaTracks(microphone));
  const starting = new AbortController();
  signal.addEventListener("abort", () => void discardStart().catch(reportError), { signal: starting.signal });
  const isMicrophoneHeard = () =>
    microphone.getAudioTracks().every(({ readyState, muted }) => readyState === "live" && !muted);
  const watching = new AbortController();
  for (const change of ["ended", "mute", "unmute"]) {
    const tell = () => onHeard({ microphone: isMicrophoneHeard() });
    for (const track of microphone.getAudioTracks()) {
      track.addEventListener(change, tell, { signal: watching.signal });
    }
  }
  // The other side may fall silent before the recording has an identifier.
  let hasOtherSideEnded = false;
  const stopListening = meetings.onCaptureEnded(() => {
    hasOtherSideEnded = true;
    onHeard({ systemAudio: false });
  });
  watching.signal.addEventListener("abort", () => stopListening());

  try {
    const { recordingId, startedAt, systemAudio } = await meetings
      .start({ context, pids, ...recordingOwner() })
      .catch(failAs("start"))
      .finally(() => starting.abort());
    const endOnMac = () => meetings.stop({ recordingId }).then(() => undefined, reportError);
    function refused(cause: unknown) {
      if (!watching.signal.aborted) onCutOff(cause);
    }
    const sound = await startPcmCapture(microphone, (pcm) => {
      meetings.appendMic({ recordingId, pcm }).catch(refused);
    }).catch(async (error: unknown) => {
      await endOnMac();
      await forgetRecording(recordingId).catch(reportError);
      return failAs("microphoneBusy")(error);
    });
    return {
      recordingId,
      startedAt,
      systemAudio: systemAudio && !hasOtherSideEnded,
      microphone: isMicrophoneHeard(),
      async stop() {
        watching.abort();
        await sound.stop().catch(reportError);
        await endOnMac();
      },
    };
  } catch (error) {
    watching.abort();
    stopMediaTracks(microphone);
    throw error;
  }
}

/** Ends a recording that the Mac hasn't told of yet, and keeps nothing of it. */
async function discardStart(): Promise<void> {
  const { meetings } = requirePlatformBridge();
  const { recording } = await meetings.status();
  if (!recording) return;
  const { recordingId } = recording;
  await meetings.stop({ recordingId });
  await forgetRecording(recordingId);
}
