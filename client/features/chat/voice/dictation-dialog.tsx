/*
 * Shows dictation in a dialog that is open as long as there is a phase. The outer component
 * decides what closing means for the speech, and the panel draws title, orb, time and hint for the
 * phase. The panel is memoised so that it keeps its last look while the dialog closes, and its
 * focus handling relies on that last phase too.
 */
import { memo } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { Dialog, DialogContent, DialogDescription, DialogTitle } from "~/client/ui/dialog";
import { composerFieldId } from "../composer-controls";
import { ChatOrb } from "./chat-orb";
import { RecordedTime } from "./recorded-time";
import type { VoiceCapture, VoicePhase } from "./use-voice-capture";

/**
 * Keys of the "voice" texts for each phase. The satisfies clause makes a phase without an entry a
 * type error, while "as const" keeps the keys literal for t().
 */
const texts = {
  recording: { title: "orb.listening", hint: "orb.hint", orb: "orb.stop" },
  limit: { title: "orb.limit", hint: "orb.limitHint", orb: "orb.finish" },
  kept: { title: "kept", hint: "orb.limitHint", orb: "orb.finish" },
  transcribing: { title: "orb.transcribing", hint: "orb.wait", orb: "orb.stop" },
} as const satisfies Record<VoicePhase, object>;

interface DictationDialogProps {
  voice: VoiceCapture;
  /** Without one the dialog is closed. */
  phase: VoicePhase | undefined;
}

/** Listens to what is to be written into the composer. */
export function DictationDialog({ voice, phase }: DictationDialogProps) {
  function close() {
    // Speech that was kept is only put aside, so it isn't lost with the dialog. While recording or
    // at the limit, closing drops it. During transcribing nothing happens, and the dialog stays
    // open because its phase is still there.
    if (phase === "kept") voice.putAside();
    else if (phase !== "transcribing") voice.cancel();
  }
  return (
    <Dialog open={phase !== undefined} onOpenChange={close}>
      <DictationPanel voice={voice} phase={phase} />
    </Dialog>
  );
}

/** While it closes, it goes on showing what it showed last. */
const DictationPanel = memo(
  function DictationPanel({ voice, phase = "recording" }: DictationDialogProps) {
    const { t } = useTranslation("voice");
    // The default phase matters only until a first phase has come. After that, the comparison at
    // the end skips the render in which the phase becomes undefined, so these texts don't jump
    // back to "recording".
    const { title, hint, orb } = texts[phase];
    const isListening = phase === "recording";
    const isOnItsWay = phase === "transcribing";
    return (
      <DialogContent
        showCloseButton={false}
        className="max-w-dialog-sm"
        onCloseAutoFocus={(event) => {
          // The phase is the last one shown. Out of "recording" or "limit" the dialog's own focus
          // handling stands; out of "transcribing" or "kept" the focus goes to the composer's
          // field, where the user goes on.
          if (isListening || phase === "limit") return;
          event.preventDefault();
          document.getElementById(composerFieldId)?.focus();
        }}
      >
        <div className="flex flex-col items-center pt-2 text-center">
          <DialogTitle className="text-dialog-hero">{t(title)}</DialogTitle>
          <button
            type="button"
            aria-label={t(orb)}
            aria-disabled={isOnItsWay}
            onClick={isOnItsWay ? undefined : voice.finish}
            className={mergeClasses(
              focusRingClass,
              "group relative my-12 rounded-full transition-transform duration-slow",
              !isOnItsWay && "hover:scale-104 active:scale-100",
            )}
          >
            <ChatOrb isListening={isListening} />
          </button>
          <p className="text-lg">
            <RecordedTime readSeconds={voice.readSeconds} isRunning={isListening} />
          </p>
          <DialogDescription className="mt-1 mb-5 min-h-[2lh] text-pretty">{t(hint)}</DialogDescription>
          <p role="status" className="sr-only">
            {!isListening && t(phase === "limit" ? "orb.limitAnnouncement" : title)}
          </p>
          <Button variant="ghost" className="text-muted" aria-disabled={isOnItsWay} onClick={voice.cancel}>
            {t("cancel")}
          </Button>
        </div>
      </DialogContent>
    );
  },
  (_, { phase }) => phase === undefined,
);
