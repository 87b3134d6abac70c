/*
 * Bundles the service with its npm dependencies into a single ES module, `out/service.js`.
 */
import { defineConfig } from "vite";

/**
 * `out` is not emptied, because the desktop build writes there too.
 */
export default defineConfig({
  resolve: { tsconfigPaths: true },
  publicDir: false,
  ssr: { noExternal: true },
  build: {
    ssr: "service/main.ts",
    outDir: "out",
    emptyOutDir: false,
    target: "node20",
    rolldownOptions: { output: { format: "es", entryFileNames: "service.js", codeSplitting: false } },
  },
});
