import { openMicrophoneSettings } from "~/client/platform/desktop";
import { dismiss, propose, retry, setNotes, start, stop } from "./recorder";
import { RecorderStore } from "./recorder-store";

const operations = {
  propose,
  start,
  setNotes,
  stop,
  retry,
  dismiss,
  openMicSettings: () => void openMicrophoneSettings().catch(() => undefined),
};

/** The page's one recorder: where it stands, and what can be done with it. */
export const useMeetingRecorder = () => ({ ...RecorderStore(), ...operations });
