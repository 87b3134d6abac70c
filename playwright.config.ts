import { defineConfig } from "@playwright/test";
import { findHeadlessBrowser } from "./scripts/browser.mjs";

export default defineConfig({
  testDir: "tests",
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  retries: process.env.CI ? 1 : 0,
  reporter: "list",
  timeout: 60_000,
  expect: { timeout: 10_000 },
  use: {
    launchOptions: {
      executablePath: findHeadlessBrowser(),
      args: ["--disable-quic", "--disable-background-networking"],
    },
    trace: "retain-on-failure",
  },
  projects: [
    { name: "web", testMatch: "*.spec.ts", testIgnore: "tests/desktop/**" },
    { name: "desktop", testMatch: "desktop/*.spec.ts" },
  ],
});
