import { fileURLToPath } from "node:url";
import runtime from "electron/package.json" with { type: "json" };
import { defineConfig, type UserConfig } from "vite";

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url));

/**
 * The main process asks at once which system and which runtime it runs on, so what the preview plays is set before any
 * of its code; the browser's driver has loaded by then, for the real ones.
 */
const playRuntime = `Object.defineProperty(process, "platform", {
  value: process.env.ORVIK_PREVIEW_PLATFORM || process.platform,
});
Object.defineProperty(process.versions, "electron", { value: "${runtime.version}" });`;

const common: UserConfig = {
  root: here("../.."),
  publicDir: false,
  define: { "process.env.NODE_ENV": JSON.stringify("production") },
};
const output = { outDir: "out", emptyOutDir: false, minify: false };

const mainProcess: UserConfig = {
  ...common,
  resolve: { tsconfigPaths: true, alias: { electron: here("electron.ts") } },
  ssr: { noExternal: true, external: ["playwright-core"] },
  build: {
    ...output,
    ssr: "desktop/main/index.ts",
    target: "node20",
    rolldownOptions: {
      output: { format: "es", entryFileNames: "preview.js", codeSplitting: false, banner: playRuntime },
    },
  },
};

const pageSide: UserConfig = {
  ...common,
  build: {
    ...output,
    lib: {
      entry: here("page/start.ts"),
      formats: ["iife"],
      name: "previewPage",
      fileName: () => "preview-page.js",
    },
  },
};

/**
 * Builds the main process on the preview instead of the desktop runtime (`--mode main`), and the preview's side of a
 * page (`--mode page`).
 */
export default defineConfig(({ mode }) => (mode === "page" ? pageSide : mainProcess));
