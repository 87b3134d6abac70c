import { cpSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { appFolder, appName, userDataFolder } from "./launch-settings";

/** What an installed application has beside it: its pictures, and where its updater may keep downloads. */
export function installResources() {
  const folder = join(userDataFolder, "preview-resources");
  cpSync(join(appFolder, "build-resources"), folder, { recursive: true });
  writeFileSync(join(folder, "app-update.yml"), `updaterCacheDirName: ${appName}-updater\n`);
  Object.defineProperty(process, "resourcesPath", { value: folder });
}
