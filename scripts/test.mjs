import "./node-version.mjs";
import { existsSync } from "node:fs";
import { findHeadlessBrowser } from "./browser.mjs";
import { run } from "./run.mjs";

/** Everything that is checked, in this order; the first failure ends the run and names itself. */
const steps = {
  types: ["node", "scripts/types.mjs"],
  lint: ["biome", "check", "."],
  "unit tests": ["vitest", "run"],
  build: ["node", "scripts/build.mjs"],
  journeys: ["playwright", "test"],
};

async function step(name, command) {
  const started = Date.now();
  const code = await run(command);
  const seconds = Math.round((Date.now() - started) / 1000);
  console.log(`\n${code === 0 ? "✓" : "✗"} ${name} (${seconds} s)\n`);
  if (code !== 0) process.exit(code);
}

/** The journeys need a browser: an installed one, else Debian's package or the test runner's own. */
async function ensureBrowser() {
  if (findHeadlessBrowser()) return;
  const debianAsRoot = process.getuid?.() === 0 && existsSync("/usr/bin/apt-get");
  if (debianAsRoot) {
    await step("package list", ["apt-get", "update", "-qq"]);
    await step("browser", ["apt-get", "install", "-y", "-qq", "chromium-headless-shell"]);
  } else {
    await step("browser", ["playwright", "install", "chromium"]);
  }
}

await ensureBrowser();
for (const [name, command] of Object.entries(steps)) await step(name, command);
