import { defineConfig } from "vite";

/** Builds the main process (`--mode main`) and the bridge script (`--mode bridge`), each into one file. */
export default defineConfig(({ mode }) => ({
  resolve: { tsconfigPaths: true },
  publicDir: false,
  define: { "process.env.NODE_ENV": JSON.stringify("production") },
  ssr: { noExternal: true, external: ["electron"] },
  build: {
    ssr: mode === "bridge" ? "desktop/bridge/index.ts" : "desktop/main/index.ts",
    outDir: "out",
    emptyOutDir: false,
    target: "node20",
    minify: false,
    rolldownOptions: {
      output:
        mode === "bridge"
          ? { format: "cjs", entryFileNames: "bridge.cjs", codeSplitting: false }
          : { format: "es", entryFileNames: "main.js", codeSplitting: false },
    },
  },
}));
