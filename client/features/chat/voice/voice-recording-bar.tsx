/*
 * Shows speech as one row: a dot, the recorded time, a hint, and buttons to cancel or finish. The
 * bar keeps no state of its own. The phase decides how it looks, while voice brings the mode, the
 * elapsed time and the actions.
 */
import { ArrowUp, Check, X } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "~/client/ui/classes";
import { IconButton } from "~/client/ui/icon-button";
import { RecordedTime } from "./recorded-time";
import type { VoiceCapture, VoicePhase } from "./use-voice-capture";

/**
 * One text key for each phase, which the satisfies clause enforces. The hint stands in a status
 * element, so a screen reader can announce the change of phase.
 */
const hints = {
  recording: "recordingHint",
  limit: "limitHint",
  kept: "kept",
  transcribing: "transcribing",
} as const satisfies Record<VoicePhase, string>;

/**
 * Chosen by voice.mode: an arrow where the speech is sent as a message, a tick where it becomes
 * text to go on with.
 */
const finishLooks = {
  message: { icon: ArrowUp, label: "sendMessage" },
  dictation: { icon: Check, label: "orb.finish" },
} as const;

interface VoiceRecordingBarProps {
  voice: VoiceCapture;
  phase: VoicePhase;
}

/** Stands in the place of the composer's controls while there is speech to send. */
export function VoiceRecordingBar({ voice, phase }: VoiceRecordingBarProps) {
  const { t } = useTranslation("voice");
  const { icon, label } = finishLooks[voice.mode];
  // While the speech is being transcribed, the finish button is busy and cancel is marked as
  // disabled. The dot and the clock go by "recording" alone, so both are already at rest in
  // "limit" and "kept".
  const isOnItsWay = phase === "transcribing";
  // Shared by both buttons; "as const" keeps the size a literal rather than any string.
  const round = { size: "icon-md", className: "rounded-full" } as const;
  return (
    <div className="flex items-center gap-1 ps-5 pe-2 pb-2 text-subtitle">
      <span
        aria-hidden
        className={mergeClasses(
          "me-2 size-2 shrink-0 rounded-full bg-destructive",
          phase === "recording"
            ? "before:block before:size-full before:animate-ping before:rounded-full before:bg-inherit"
            : "opacity-60",
        )}
      />
      <RecordedTime readSeconds={voice.readSeconds} isRunning={phase === "recording"} />
      <p role="status" className="min-w-0 flex-1 px-2 text-muted">
        {t(hints[phase])}
      </p>
      <IconButton
        {...round}
        variant="ghost"
        icon={X}
        label={t("cancel")}
        aria-disabled={isOnItsWay}
        onClick={voice.cancel}
      />
      <IconButton
        {...round}
        data-focus-next
        icon={icon}
        label={t(label)}
        busy={isOnItsWay}
        onClick={voice.finish}
      />
    </div>
  );
}
