import type { QuickCapture } from "~/desktop/shared/contracts/quick-capture";
import { call, subscribe } from "./rpc";

/** The captures that this document has taken on. Each is pushed again from time to time until it is filed. */
const takenOn = new Set<string>();

/** Has the page file each capture once, and tells the main process when it needn't keep it any longer. */
export function fileCaptures(file: (capture: QuickCapture) => Promise<void>) {
  return subscribe("quick-capture:submitted", async (capture) => {
    if (takenOn.has(capture.id)) return;
    takenOn.add(capture.id);
    try {
      await file(capture);
    } catch (error) {
      takenOn.delete(capture.id);
      throw error;
    }
    await call("quick-capture:filed", { id: capture.id });
  });
}
