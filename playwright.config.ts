import { defineConfig } from "@playwright/test";
import { findHeadlessBrowser } from "./scripts/browser.mjs";
import { browserPlace } from "./tests/browser";

export default defineConfig({
  testDir: "tests",
  outputDir: "test-results/journeys",
  snapshotPathTemplate: "tests/kept/{arg}{ext}",
  fullyParallel: true,
  // A journey waits about as long as it works.
  workers: "75%",
  forbidOnly: Boolean(process.env.CI),
  retries: process.env.CI ? 2 : 0,
  reporter: "list",
  // Journeys wait for what a user would see. Only one that hangs meets these limits, also on a busy machine.
  timeout: 180_000,
  expect: { timeout: 30_000 },
  use: {
    ...browserPlace,
    // Nothing is worth waiting for that only moves.
    contextOptions: { reducedMotion: "reduce" },
    launchOptions: {
      executablePath: findHeadlessBrowser(),
      args: ["--disable-quic", "--disable-background-networking"],
    },
    // Filming every journey costs more than walking it: only a second try is recorded.
    trace: "on-first-retry",
  },
  projects: [
    { name: "web", testMatch: "*.spec.ts", testIgnore: "tests/desktop/**" },
    { name: "desktop", testMatch: "desktop/*.spec.ts" },
  ],
});
