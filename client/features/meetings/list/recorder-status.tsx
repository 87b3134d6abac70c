/*
 * Tells what the recorder is doing and lists what is wrong, or draws nothing when there is
 * neither. Both are worked out from the recorder's state at each render: faultsOf returns text
 * keys, and the component translates them.
 */
import type { KeyIn } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { Spinner } from "~/client/ui/spinner";
import type { RecorderPhase, RecorderState } from "../recorder/phases";
import { useMeetingRecorder } from "../recorder/use-meeting-recorder";

type Text = KeyIn<"meetings">;

/** What is under way; the rest speaks for itself in the lists below. */
const underWay: Partial<Record<RecorderPhase, Text>> = {
  arming: "pill.arming",
  recording: "pill.recording",
  transcribing: "pill.transcribe",
  uploading: "pill.uploading",
};

/** Where the recorder stands, and whatever is wrong with the recording. */
export function RecorderStatus() {
  const { t } = useTranslation("meetings");
  const recorder = useMeetingRecorder();
  const { phase, progress } = recorder;
  // Progress names the exact stage, so it goes before the phase. A phase missing from underWay
  // gives undefined, and so no line.
  const news = progress ? (`pill.${progress.stage}` as const) : underWay[phase];
  const faults = faultsOf(recorder);
  if (!news && faults.length === 0) return null;
  return (
    <div className="mb-6 flex flex-col gap-1.5">
      {news && (
        <p role="status" className="flex items-center gap-2 text-sm">
          <Spinner />
          {t(news, { percent: progress?.percent ?? 0 })}
        </p>
      )}
      {faults.map((fault) => (
        <FormAlert key={fault} message={t(fault)} />
      ))}
    </div>
  );
}

/**
 * Faults can hold together, and each gets its own alert in this order. The sound checks count only
 * while recording; a cut-off or an error shows in any phase.
 */
function faultsOf({ phase, offer, systemAudio, microphone, cutOff, error }: RecorderState): Text[] {
  const faults: Text[] = [];
  // Without system audio, the text depends on whether the offer named any processes: no offer and
  // an empty list both give "pill.yourSide".
  if (phase === "recording" && !systemAudio)
    faults.push(offer?.pids.length ? "pill.micOnly" : "pill.yourSide");
  if (phase === "recording" && !microphone) faults.push("pill.microphoneSilent");
  if (cutOff) faults.push(`cutOff.${cutOff}`);
  if (error) faults.push(`errors.${error}`);
  return faults;
}
