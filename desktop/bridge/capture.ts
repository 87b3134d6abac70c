/*
 * Turns listing windows and screens and saving a recording into checked requests to the main
 * process.
 */
import type { Platform } from "~/desktop/shared/platform";
import { call } from "./rpc";

export function createCaptureBridge(): Platform["capture"] {
  return {
    listWindows: () => call("capture:list-windows", {}),
    listScreens: () => call("capture:list-screens", {}),
    saveRecording: (request) => call("capture:save-recording", request),
  };
}
