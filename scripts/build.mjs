/*
 * Keeps the outputs of the project's Vite builds up to date. buildStale picks the targets that
 * need work by comparing file times and recorded settings; build runs their commands side by side
 * and then records the settings for the next comparison. Run directly, the script builds all
 * targets whatever their age.
 */
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from "node:fs";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { runAll } from "./run.mjs";

/**
 * A change to the locked packages or to any script makes all targets stale.
 */
const everywhere = ["package-lock.json", "scripts"];
const desktop = ["desktop/shared", "vite.desktop.config.ts", ...everywhere];

/** What the build makes: the file that tells its age, what it is made from and the command that makes it. */
const targets = {
  client: {
    output: "dist/client/index.html",
    sources: ["client", "desktop/shared", "vite.config.ts", ...everywhere],
    command: ["vite", "build"],
  },
  pages: {
    output: "dist/tests/pages/kit.html",
    sources: [
      "tests/pages",
      "tests/show-page.tsx",
      "tests/show-page.css",
      "client",
      "desktop/shared",
      "vite.pages.config.ts",
      ...everywhere,
    ],
    command: ["vite", "build", "--config", "vite.pages.config.ts"],
  },
  service: {
    output: "out/service.js",
    sources: ["service", "vite.service.config.ts", ...everywhere],
    command: ["vite", "build", "--config", "vite.service.config.ts"],
  },
  main: {
    output: "out/main.js",
    sources: ["desktop/main", ...desktop],
    command: ["vite", "build", "--config", "vite.desktop.config.ts", "--mode", "main"],
  },
  bridge: {
    output: "out/bridge.cjs",
    sources: ["desktop/bridge", ...desktop],
    command: ["vite", "build", "--config", "vite.desktop.config.ts", "--mode", "bridge"],
  },
  preview: {
    output: "out/preview.js",
    sources: ["desktop/main", "desktop/preview", ...desktop],
    command: ["vite", "build", "--config", "desktop/preview/vite.config.ts", "--mode", "main"],
  },
  previewPage: {
    output: "out/preview-page.js",
    sources: ["desktop/preview", ...desktop],
    command: ["vite", "build", "--config", "desktop/preview/vite.config.ts", "--mode", "page"],
  },
};

/** The settings that a build takes in; the file tells which ones each target was built with. */
const settings = Object.entries(process.env)
  .filter(([name]) => name.startsWith("VITE_"))
  .sort()
  .join("\n");
const settingsFile = "out/settings.json";

/** Builds the named targets (all without a name) that are missing, older than their sources or of other settings. */
export async function buildStale(names = Object.keys(targets)) {
  // The record is read before anything is built, because build writes the current settings into
  // it.
  const built = builtSettings();
  await build(
    names.filter((name) => (built[name] ?? "") !== settings || isOlderThanSources(targets[name])),
    ["--logLevel", "warn"],
  );
}

async function build(names, options = []) {
  await runAll(names.map((name) => [...targets[name].command, ...options]));
  // Targets that weren't built this time keep their recorded settings. runAll ends the process
  // when a command fails, so a failed build records nothing.
  const built = { ...builtSettings(), ...Object.fromEntries(names.map((name) => [name, settings])) };
  mkdirSync(dirname(settingsFile), { recursive: true });
  writeFileSync(settingsFile, JSON.stringify(built));
}

function builtSettings() {
  return existsSync(settingsFile) ? JSON.parse(readFileSync(settingsFile, "utf8")) : {};
}

function isOlderThanSources({ output, sources }) {
  // A missing output counts as time 0, older than any source, so it gets built.
  const built = statSync(output, { throwIfNoEntry: false })?.mtimeMs ?? 0;
  return sources.some((source) => newestChange(source) > built);
}

function newestChange(path) {
  // statSync throws for a path that doesn't exist, so a source that is moved or removed must also
  // change in targets.
  const stat = statSync(path);
  if (!stat.isDirectory()) return stat.mtimeMs;
  // A folder's own time counts too: deleting a file changes it, though none of the files that
  // remain is newer.
  return Math.max(stat.mtimeMs, ...readdirSync(path).map((name) => newestChange(join(path, name))));
}

// True only when Node.js was started with this script; importing buildStale from another one
// builds nothing by itself.
if (process.argv[1] === fileURLToPath(import.meta.url)) {
  await build(Object.keys(targets));
}
