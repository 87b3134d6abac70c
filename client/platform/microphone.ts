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

/** Why the browser gave no microphone stream. */
export function microphoneErrorReason(error: unknown, inDesktopShell: boolean): MicrophoneErrorReason {
  const name = typeof error === "object" && error !== null && "name" in error ? error.name : "";
  switch (name) {
    case "NotAllowedError":
    case "SecurityError":
      return inDesktopShell ? "session-denied" : "browser-denied";
    case "NotFoundError":
    case "OverconstrainedError":
      return "not-found";
    default:
      return "busy";
  }
}

export function stopMediaTracks(stream: MediaStream): void {
  for (const track of stream.getTracks()) track.stop();
}
