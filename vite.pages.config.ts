import tailwindcss from "@tailwindcss/vite";
import react from "@vitejs/plugin-react";
import { defineConfig } from "vite";
import { testPageDocuments, testPages } from "./scripts/vite-test-pages.ts";

/** The pages that only tests and pictures need, apart from the product. */
export default defineConfig({
  plugins: [react(), tailwindcss(), testPageDocuments()],
  resolve: { tsconfigPaths: true },
  publicDir: "client/public",
  build: {
    outDir: "dist/tests",
    emptyOutDir: true,
    assetsDir: "pages/assets",
    copyPublicDir: false,
    chunkSizeWarningLimit: 2000,
    rolldownOptions: { input: testPages },
  },
});
