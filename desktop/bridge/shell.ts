/*
 * Leaves opening links and paths, reading an image and downloading an export to the main process,
 * once the request fits its schema.
 */
import type { Platform } from "~/desktop/shared/platform";
import { call } from "./rpc";

export function createShellBridge(): Platform["shell"] {
  return {
    openExternal: (request) => call("shell:open-external", request),
    openLocalPath: (request) => call("shell:open-local-path", request),
    readLocalImage: (request) => call("shell:read-local-image", request),
    downloadExport: (request) => call("shell:download-export", request),
  };
}
