import type { MeetingContext } from "~/desktop/shared/contracts/meetings";

/** A meeting that the user may have notes of. */
export interface RecorderOffer {
  context: MeetingContext;
  /** The processes whose sound is the other side; without any, the microphone alone is recorded. */
  pids: number[];
  origin: "manual" | "watcher";
}

export type RecorderFailure =
  | "microphone"
  | "microphoneRetry"
  | "microphoneNotFound"
  | "microphoneBusy"
  | "start"
  | "model"
  | "transcribe"
  | "upload";

interface RecorderProgress {
  stage: "model" | "transcribe";
  percent: number;
}

interface RecorderFacts {
  /** The last one that was made. */
  offer: RecorderOffer | null;
  /** The recording that is being made or worked on. */
  recordingId: string | null;
  startedAt: string | null;
  /** Whether the other side is recorded, and whether the microphone hears anything. */
  systemAudio: boolean;
  microphone: boolean;
  /** Why the recording ended without being told to. */
  cutOff: "diskFull" | "unknown" | null;
  notes: string;
  progress: RecorderProgress | null;
  error: RecorderFailure | null;
  /** What came of the last upload. */
  meetingId: string | null;
}

/** What can happen, and what it says. */
type RecorderEvents = {
  proposed: Pick<RecorderFacts, "offer">;
  /** Everybody in the call knows, says the user. */
  confirmed: object;
  dismissed: object;
  started: Pick<RecorderFacts, "recordingId" | "startedAt" | "systemAudio" | "microphone">;
  heard: Partial<Pick<RecorderFacts, "systemAudio" | "microphone">>;
  noted: Pick<RecorderFacts, "notes">;
  cutOff: Pick<RecorderFacts, "cutOff">;
  stopped: object;
  retried: Pick<RecorderFacts, "recordingId">;
  progressed: Pick<RecorderFacts, "progress">;
  transcribed: object;
  uploaded: Pick<RecorderFacts, "meetingId">;
  failed: Pick<RecorderFacts, "error">;
};
export type RecorderEvent = {
  [Type in keyof RecorderEvents]: { type: Type } & RecorderEvents[Type];
}[keyof RecorderEvents];

const whenFree = { proposed: "consent", retried: "transcribing", dismissed: "idle" } as const;

/** What can happen in each phase, and the phase that follows. Whatever isn't drawn here changes nothing. */
const drawing = {
  idle: whenFree,
  consent: { confirmed: "arming", dismissed: "idle" },
  arming: { started: "recording", failed: "failed", dismissed: "idle" },
  // Nothing leads out of here but a stop: what is being recorded can't be dismissed.
  recording: {
    heard: "recording",
    noted: "recording",
    cutOff: "recording",
    stopped: "transcribing",
    failed: "failed",
  },
  transcribing: { progressed: "transcribing", transcribed: "uploading", failed: "failed" },
  uploading: { uploaded: "saved", failed: "failed" },
  saved: whenFree,
  failed: whenFree,
} as const satisfies Record<string, Partial<Record<RecorderEvent["type"], string>>>;

export type RecorderPhase = keyof typeof drawing;

const phaseAfter: Record<RecorderPhase, Partial<Record<RecorderEvent["type"], RecorderPhase>>> = drawing;

export interface RecorderState extends RecorderFacts {
  phase: RecorderPhase;
}

export const idleRecorder: RecorderState = {
  phase: "idle",
  offer: null,
  recordingId: null,
  startedAt: null,
  systemAudio: false,
  microphone: true,
  cutOff: null,
  notes: "",
  progress: null,
  error: null,
  meetingId: null,
};

/** With these something new begins, and what was known before is forgotten. */
const beginnings: readonly string[] = ["proposed", "retried", "dismissed"] satisfies RecorderEvent["type"][];

/** The state after an event; the same one when it can't happen now. */
export function recorderAfter(state: RecorderState, { type, ...news }: RecorderEvent): RecorderState {
  const phase = phaseAfter[state.phase][type];
  if (!phase) return state;
  const known = beginnings.includes(type) ? idleRecorder : state;
  return { ...known, progress: null, ...news, phase };
}

/** Whether a recording can be proposed, or an earlier one taken up. */
export const isRecorderFree = ({ phase }: RecorderState): boolean => "proposed" in drawing[phase];
