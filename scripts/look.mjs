/*
 * Photographs one page of the client in eight variants and lays them out on a single sheet. It
 * starts its own development server and a headless browser, signs in where the address calls for
 * it, and then reuses one page for the variants. Each picture is kept in memory until writeSheet
 * shows them all in a second page and takes the final screenshot of that.
 */
import "./node-version.mjs";
import { parseArgs } from "node:util";
import { chromium } from "playwright-core";
import { createServer } from "vite";
import { findHeadlessBrowser } from "./browser.mjs";

const usage = `npm run look -- /address [--accent blue] [--out test-results/look.png]

Writes one picture of a page of the client: both themes, English and Arabic, narrow and wide.
Pages outside /auth are opened as the local service's sample person.`;

const { values: options, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    accent: { type: "string", default: "gold" },
    out: { type: "string", default: "test-results/look.png" },
  },
});
const [address] = positionals;
if (!address?.startsWith("/")) {
  console.error(usage);
  process.exit(2);
}

const widths = [390, 1280];
const height = 820;
/**
 * The width changes fastest, then the language, then the theme, so the sheet's four columns put
 * one theme in each row.
 */
const views = ["dark", "light"].flatMap((theme) =>
  ["en", "ar"].flatMap((language) => widths.map((width) => ({ theme, language, width }))),
);

/**
 * Port 0 lets the system pick a free one, so this can run beside another server; the number is
 * known only after listening.
 */
const server = await createServer({ server: { port: 0, host: "127.0.0.1" }, logLevel: "error" });
await server.listen();
const origin = `http://localhost:${server.httpServer.address().port}`;
const browser = await chromium.launch({ executablePath: findHeadlessBrowser() });

try {
  const context = await browser.newContext({ baseURL: origin });
  const page = await context.newPage();
  if (!/^\/(auth|pages)/.test(address)) await signIn(page);
  const pictures = [];
  // The views share one page and each changes its size and stored preferences, so they must be
  // taken one after another.
  for (const view of views) pictures.push({ ...view, picture: await photograph(page, view) });
  await writeSheet(await browser.newPage({ deviceScaleFactor: 0.5 }), pictures);
  console.log(`${address} → ${options.out}`);
} finally {
  // Closed on failure too, since an open browser or server would keep the process from ending.
  await browser.close();
  await server.close();
}

async function signIn(page) {
  const { samplePerson } = await server.ssrLoadModule("/service/sample/person.ts");
  await page.goto("/auth/login");
  await page.locator("input[type=email]").fill(samplePerson.email);
  await page.locator("input[type=password]").fill(samplePerson.password);
  await page.keyboard.press("Enter");
  await page.waitForURL((url) => url.pathname !== "/auth/login");
  await page.evaluate(settled);
}

async function photograph(page, { theme, language, width }) {
  await page.setViewportSize({ width, height });
  // The script runs before the page's own ones when it next loads, so theme, accent and language
  // are already stored when the client starts. It has to be added before goto.
  await page.addInitScript(
    ([preferences, chosenLanguage]) => {
      localStorage.setItem("orvik-ui", JSON.stringify({ state: preferences, version: 6 }));
      localStorage.setItem(
        "orvik-language",
        JSON.stringify({ state: { language: chosenLanguage }, version: 0 }),
      );
    },
    [{ themePreference: theme, accentPreference: options.accent, motionPreference: "reduced" }, language],
  );
  await page.goto(address);
  // The first visit may load twice: the development server prepares packages as it meets them.
  await page.evaluate(settled).catch(() => page.evaluate(settled));
  return await page.screenshot({ fullPage: true });
}

/** Runs in the page: resolves once its fonts are there and nothing has changed for a moment. */
async function settled() {
  // Each change to the document starts the 900 ms wait again, and a page that never rests is let
  // through after 10 seconds. That last timer may call finish a second time, which does nothing
  // more: the promise is already resolved.
  await new Promise((resolve) => {
    const finish = () => {
      observer.disconnect();
      resolve();
    };
    let quiet = setTimeout(finish, 900);
    const observer = new MutationObserver(() => {
      clearTimeout(quiet);
      quiet = setTimeout(finish, 900);
    });
    observer.observe(document, { childList: true, subtree: true, characterData: true });
    setTimeout(finish, 10_000);
  });
  await document.fonts.ready;
}

async function writeSheet(page, pictures) {
  const figures = pictures.map(
    ({ theme, language, width, picture }) => `<figure>
      <figcaption>${theme}, ${language}, ${width}</figcaption>
      <img width="${width}" src="data:image/png;base64,${picture.toString("base64")}">
    </figure>`,
  );
  // Room for four columns: 2 × (390 + 1280) = 3340, plus 200 for two paddings and three gaps of
  // 40. At half scale the sheet is 1770 pixels wide; fullPage lets it grow in height.
  await page.setViewportSize({ width: 2 * (widths[0] + widths[1]) + 200, height: 400 });
  await page.setContent(`<style>
    body { margin: 0; padding: 40px; display: grid; grid-template-columns: repeat(4, auto); gap: 40px; justify-content: start; align-items: start; background: #767676; }
    figure { margin: 0 }
    figcaption { font: 26px sans-serif; color: #fff; margin-bottom: 10px }
    img { display: block }
  </style>${figures.join("")}`);
  await page.screenshot({ path: options.out, fullPage: true });
}
