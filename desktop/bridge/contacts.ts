/*
 * Asks the main process for a vCard export, with an empty request.
 */
import type { Platform } from "~/desktop/shared/platform";
import { call } from "./rpc";

export function createContactsBridge(): Platform["contacts"] {
  return {
    exportVcards: () => call("contacts:export-vcards", {}),
  };
}
