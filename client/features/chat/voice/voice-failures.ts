import { errorMessageKey } from "~/client/api/error-texts";
import { isApiError, isUnanswered } from "~/client/api/errors";
import { showFailure, showNotice } from "~/client/api/notices";
import { toast } from "~/client/base/toast";
import type { TextKey } from "~/client/i18n/catalogue";
import { translate } from "~/client/i18n/i18n";
import { openMicrophoneSettings } from "~/client/platform/desktop";
import { MicrophoneError, type MicrophoneErrorReason } from "~/client/platform/microphone";
import type { TranscriptionFailure } from "./transcribe-voice-clip";

/** Long enough to find the way to the system's settings. */
const MIC_DENIED_TOAST_DURATION_MS = 12_000;

const microphoneTexts = {
  "os-denied": "voice:error.osDenied",
  "session-denied": "voice:error.sessionDenied",
  "browser-denied": "voice:error.denied",
  "not-found": "voice:error.notFound",
  busy: "voice:error.busy",
  unsupported: "voice:error.unsupported",
} satisfies Record<MicrophoneErrorReason, TextKey>;

const transcriptionTexts = {
  unavailable: "voice:error.unavailable",
  "no-speech": "voice:error.noSpeech",
} satisfies Record<TranscriptionFailure, TextKey>;

export function showMicrophoneFailure(error: unknown): void {
  const reason = error instanceof MicrophoneError ? error.reason : "busy";
  const text = microphoneTexts[reason];
  if (reason !== "os-denied") return void showNotice("error", text);
  toast.error(translate(text), {
    duration: MIC_DENIED_TOAST_DURATION_MS,
    action: {
      label: translate("voice:error.openSettings"),
      // Where the system has no such settings, the notice has said it all.
      onClick: () => void openMicrophoneSettings().catch(() => undefined),
    },
  });
}

export function showTranscriptionFailure(failure: TranscriptionFailure): void {
  void showNotice("error", transcriptionTexts[failure]);
}

/** Where the service has its own reason, such as a full quota, the connection isn't blamed. */
export function showUploadFailure(error: unknown): void {
  const isRefused = isApiError(error) && !isUnanswered(error);
  void showFailure(error, isRefused ? errorMessageKey(error) : "voice:error.uploadFailed");
}
