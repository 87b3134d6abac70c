import tailwindcss from "@tailwindcss/vite";
import react from "@vitejs/plugin-react";
import { defineConfig } from "vite";
import { compressedCopies } from "./scripts/vite-compress.ts";
import { filesInOrder } from "./scripts/vite-file-order.ts";
import { localService } from "./scripts/vite-local-service.ts";
import { orvikPage, pageInput } from "./scripts/vite-page.ts";
import { testPageDocuments } from "./scripts/vite-test-pages.ts";

/** What the forms of the first screens share with cards, which the mini app begins with. */
const controls = [
  "/client/(ui/(alert|labelled-text-field)\\.tsx|base/time-zones\\.ts)$",
  "/@radix-ui/(utils/dist/(dom|react/)|react-(context|presence|use-[a-z-]+)/)",
  "/icons/(arrow-left|check|eye|eye-off|users)\\.mjs$",
];

export default defineConfig({
  plugins: [
    react(),
    tailwindcss(),
    localService(),
    orvikPage(),
    testPageDocuments(),
    filesInOrder(),
    compressedCopies(),
  ],
  appType: "custom",
  resolve: { tsconfigPaths: true },
  publicDir: "client/public",
  build: {
    outDir: "dist/client",
    emptyOutDir: true,
    // The main script holds what every screen needs; `npm run bench` watches its weight.
    chunkSizeWarningLimit: 700,
    rolldownOptions: {
      input: pageInput,
      output: {
        // A screen's code comes in few files: each request costs a slow start more than a little code it doesn't need.
        codeSplitting: {
          groups: [
            { name: "start", tags: ["$initial"], test: (id) => !id.endsWith(".css"), priority: 1 },
            { name: "controls", test: new RegExp(controls.join("|")), priority: 1 },
            // What the first screens need is theirs, however many others share it.
            { name: "sign-in", test: /\/sign-(in|up)-screen\.tsx$/, priority: 1 },
            { name: "layers", test: /\/client\/ui\/(dropdown-menu|popover)\.tsx$/, priority: 1 },
            { name: "shared", minShareCount: 2, entriesAware: true },
          ],
        },
      },
    },
  },
});
