import { mkdtemp, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { type BrowserContext, test as base, type Page } from "@playwright/test";
import { build } from "vite";
import { samplePerson } from "~/service/sample/person";
import { type RunningService, startService } from "~/service/start";

/** Builds a page that has nothing but a script. */
async function buildPage(script: string): Promise<string> {
  const folder = await mkdtemp(join(tmpdir(), "orvik-core-"));
  await build({
    configFile: false,
    logLevel: "error",
    publicDir: false,
    resolve: { tsconfigPaths: true },
    build: {
      outDir: folder,
      rolldownOptions: { input: script, output: { entryFileNames: "page.js" } },
    },
  });
  await writeFile(
    join(folder, "index.html"),
    '<!doctype html><script type="module" src="/page.js"></script>',
  );
  return folder;
}

interface CoreFixtures {
  service: RunningService;
  /** Opens another tab of the same browser. */
  openTab: (context?: BrowserContext) => Promise<Page>;
  /** A tab in which the sample person is signed in. */
  signedIn: Page;
}

interface PageFixtures {
  /** The page's script, which holds the client's core as the global `core`. */
  pageScript: string;
  corePage: string;
}

/** Tests of the client's core against a service of their own. */
export const test = base.extend<CoreFixtures, PageFixtures>({
  pageScript: ["tests/core-page.ts", { scope: "worker", option: true }],
  corePage: [
    async ({ pageScript }, use) => {
      const folder = await buildPage(pageScript);
      await use(folder);
      await rm(folder, { recursive: true });
    },
    { scope: "worker" },
  ],
  service: async ({ corePage }, use) => {
    const service = await startService({ port: 0, clientFolder: corePage });
    await use(service);
    await service.close();
  },
  openTab: async ({ context, service }, use) => {
    await use(async (where = context) => {
      const page = await where.newPage();
      await page.goto(service.url);
      await page.waitForFunction(() => "core" in globalThis);
      return page;
    });
  },
  signedIn: async ({ openTab }, use) => {
    const page = await openTab();
    await page.evaluate((person) => core.signIn(person), samplePerson);
    await use(page);
  },
});
