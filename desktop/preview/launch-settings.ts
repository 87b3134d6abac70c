import { readFileSync } from "node:fs";
import { homedir, type } from "node:os";
import { dirname, join, resolve } from "node:path";
import { fileURLToPath } from "node:url";

const switches = process.argv.slice(2).filter((argument) => argument.startsWith("--"));

function switchValue(name: string): string | undefined {
  return switches.find((argument) => argument.startsWith(`--${name}=`))?.slice(name.length + 3);
}

/** The system that the preview really runs on; `process.platform` is the one it plays. */
export const realSystem = type();

const hasDisplay = realSystem !== "Linux" || Boolean(process.env.DISPLAY || process.env.WAYLAND_DISPLAY);

/** A journey drives the preview: it holds the other end of the message channel. */
export const isDriven = process.send !== undefined;

export const isHeadless = switches.includes("--headless") || !hasDisplay;

/** As with the runtime, whatever else stands on the command line is the browser's. */
export const browserSwitches = switches.filter(
  (argument) => argument !== "--headless" && !argument.startsWith("--user-data-dir="),
);

export const appFolder = join(dirname(fileURLToPath(import.meta.url)), "..");

const manifest: { name: string; version: string } = JSON.parse(
  readFileSync(join(appFolder, "package.json"), "utf8"),
);
export const { name: appName, version: appVersion } = manifest;

const appDataFolders: Record<string, string> = {
  Darwin: join(homedir(), "Library", "Application Support"),
  Windows_NT: process.env.APPDATA ?? join(homedir(), "AppData", "Roaming"),
};
export const appDataFolder =
  appDataFolders[realSystem] ?? process.env.XDG_CONFIG_HOME ?? join(homedir(), ".config");

/** Apart from the installed application's: the two keep their secrets in different ways. */
export const userDataFolder = resolve(
  switchValue("user-data-dir") ?? join(appDataFolder, `${appName}-preview`),
);
