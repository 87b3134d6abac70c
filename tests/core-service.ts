import { mkdtemp, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { type BrowserContext, test as base, type Page } from "@playwright/test";
import { build } from "vite";
import { samplePerson } from "~/service/sample/person";
import { type RunningService, startService } from "~/service/start";

/** Builds a page that shows nothing and holds the client's core as the global `core`. */
async function buildCorePage(): Promise<string> {
  const folder = await mkdtemp(join(tmpdir(), "orvik-core-"));
  await build({
    configFile: false,
    logLevel: "error",
    publicDir: false,
    resolve: { tsconfigPaths: true },
    build: {
      outDir: folder,
      rolldownOptions: { input: "tests/core-page.ts", output: { entryFileNames: "core.js" } },
    },
  });
  await writeFile(
    join(folder, "index.html"),
    '<!doctype html><script type="module" src="/core.js"></script>',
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

/** Tests of the client's core against a service of their own. */
export const test = base.extend<CoreFixtures, { corePage: string }>({
  // biome-ignore lint/correctness/noEmptyPattern: the test runner reads the names of what a fixture needs
  corePage: [async ({}, use) => use(await buildCorePage()), { scope: "worker" }],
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
