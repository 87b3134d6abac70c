/*
 * Opens a microphone stream and turns each kind of failure into a `MicrophoneError` with a reason.
 * With a bridge present the system is asked first, then the page's own `getUserMedia`. An abort is
 * reported by the signal's own reason, not by a `MicrophoneError`.
 */
import type { Platform } from "~/desktop/shared/platform";
import { getPlatformBridge } from "./bridge";

export type MicrophoneErrorReason =
  "unsupported" | "os-denied" | "session-denied" | "browser-denied" | "not-found" | "busy";

export class MicrophoneError extends Error {
  override readonly name = "MicrophoneError";

  constructor(
    readonly reason: MicrophoneErrorReason,
    options?: ErrorOptions,
  ) {
    super(`microphone unavailable: ${reason}`, options);
  }
}

interface MicrophoneWish {
  audio?: MediaTrackConstraints | true;
  /** Also releases a microphone that opens too late. */
  signal?: AbortSignal;
}

/** Opens the microphone, for which the desktop application asks the system first. The caller stops its tracks. */
export async function acquireMicrophone({ audio = true, signal }: MicrophoneWish = {}): Promise<MediaStream> {
  // A page that came without encryption has no devices.
  const devices: MediaDevices | undefined = navigator.mediaDevices;
  if (!devices) throw new MicrophoneError("unsupported");
  const desktop = getPlatformBridge();
  if (desktop) await askSystem(desktop.system);
  // The user may give up while the system's question is open; without this check the microphone
  // would still be opened.
  signal?.throwIfAborted();
  const stream = await devices.getUserMedia({ audio }).catch((error: unknown) => {
    // After an abort its reason wins over whatever the browser reports.
    signal?.throwIfAborted();
    throw new MicrophoneError(microphoneErrorReason(error, desktop !== undefined), { cause: error });
  });
  // `getUserMedia` takes no signal, so a stream can arrive after the abort. The caller never
  // receives it and couldn't stop it.
  if (signal?.aborted) {
    stopMediaTracks(stream);
    throw signal.reason;
  }
  return stream;
}

/**
 * The method is taken off its object and called without a receiver, so it can't rely on `this`.
 */
async function askSystem({ requestMicPermission }: Platform["system"]): Promise<void> {
  const { granted } = await requestMicPermission().catch((cause: unknown) => {
    throw new MicrophoneError("session-denied", { cause });
  });
  if (!granted) throw new MicrophoneError("os-denied");
}

/** Why the browser gave no microphone stream. */
function microphoneErrorReason(error: unknown, inDesktopShell: boolean): MicrophoneErrorReason {
  const name = typeof error === "object" && error !== null && "name" in error ? error.name : "";
  switch (name) {
    case "NotAllowedError":
    case "SecurityError":
      return inDesktopShell ? "session-denied" : "browser-denied";
    case "NotFoundError":
    case "OverconstrainedError":
      return "not-found";
    // Also takes in errors without a name and names not listed above.
    default:
      return "busy";
  }
}

export function stopMediaTracks(stream: MediaStream): void {
  for (const track of stream.getTracks()) track.stop();
}
