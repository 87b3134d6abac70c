/*
 * Answers questions about media access from one fixed table, so no prompt appears.
 */
import { Surface } from "./surface";

type MediaAccess = "not-determined" | "granted" | "denied" | "restricted" | "unknown";

/** What the system that the preview plays lets the application use. */
class SystemPreferences extends Surface {
  readonly mediaAccess: Record<string, MediaAccess> = {
    microphone: "granted",
    camera: "granted",
    screen: "granted",
  };

  getMediaAccessStatus(device: string): MediaAccess {
    // "location", for example, has no entry and reads as "unknown", for which askForMediaAccess
    // resolves to false.
    return this.mediaAccess[device] ?? "unknown";
  }

  async askForMediaAccess(device: string): Promise<boolean> {
    return this.getMediaAccessStatus(device) === "granted";
  }
}

export const systemPreferences = new SystemPreferences();
