/*
 * Registers the calls through which a page reaches the system's shell and the files it may name,
 * checking each address or path before it is used.
 */
import { shell } from "electron";
import { downloadExport } from "~/desktop/main/files/export-download";
import { handle } from "~/desktop/main/ipc/serve";
import { isAllowedExternal } from "~/desktop/main/security/external-addresses";
import { realPathInAppFolders } from "./app-folders";
import { readLocalImage } from "./local-image";

export function registerShellHandlers() {
  handle("shell:open-external", ({ url }) => {
    // Refusal throws here, so the calling page can learn of it, whereas the navigation guards drop
    // such an address silently.
    if (!isAllowedExternal(url)) {
      throw new Error(`not allowed for shell.openExternal (scheme or private host): ${url}`);
    }
    return shell.openExternal(url);
  });
  handle("shell:open-local-path", async ({ path }) => {
    // Shown in its folder, never opened: a page must not be able to launch a file.
    shell.showItemInFolder(await realPathInAppFolders(path));
  });
  handle("shell:read-local-image", async ({ path }) => ({ dataUrl: await readLocalImage(path) }));
  handle("shell:download-export", ({ path, bearer }, { page }) => downloadExport(page, path, bearer));
}
