import type { InvokeChannel } from "~/desktop/shared/ipc-contract";
import { handle } from "./serve";

/** Channels whose service is not part of the application yet. A service takes its channels off this list. */
const UNSERVED_CHANNELS: readonly InvokeChannel[] = [
  "deep-link:ready",
  "deep-link:unready",
  "quick-capture:submit",
  "quick-capture:hide",
  "quick-capture:get-shortcut",
  "quick-capture:set-shortcut",
  "quick-capture:ready",
  "quick-capture:unready",
  "quick-capture:open-in-app",
];

/** Makes a call that nothing can answer fail with a clear reason. */
export function registerUnservedChannels() {
  for (const channel of UNSERVED_CHANNELS) {
    handle(channel, () => {
      throw new Error(`${channel} is not available in this version`);
    });
  }
}
