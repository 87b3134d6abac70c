import { defineConfig } from "vitest/config";

export default defineConfig({
  resolve: { tsconfigPaths: true },
  test: {
    include: ["{client,desktop,service}/**/*.test.{ts,tsx}"],
    environment: "node",
    // Loading a module anew can take seconds on a busy machine.
    testTimeout: 30_000,
    hookTimeout: 30_000,
  },
});
