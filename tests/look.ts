import { mkdir, writeFile } from "node:fs/promises";
import { parseArgs } from "node:util";
import { chromium } from "@playwright/test";
import { supportedLocales } from "~/client/base/language";
import { findHeadlessBrowser } from "~/scripts/browser.mjs";
import { type Picture, patienceMs, photograph, type Shot, type View } from "./photograph";

const usage = `npm run look                     every picture there is, and a gallery of them
npm run look -- /address         a page as it opens
npm run look -- FEATURE          every picture of tests/pictures/FEATURE.ts
npm run look -- FEATURE/NAME     one of them

Several can be named at once. Writes a sheet for each into test-results: both themes, English and Arabic, narrow and wide.
  --accent blue          the other accent
  --language ru          this language alone
  --view dark-en-1280    this view alone, at full size`;

const { values: options, positionals } = parseArgs({
  allowPositionals: true,
  options: { accent: { type: "string" }, language: { type: "string" }, view: { type: "string" } },
});
const accent = options.accent === "blue" ? "blue" : "gold";
const languages = supportedLocales.filter((language) =>
  options.language ? language === options.language : language !== "ru",
);
const views: View[] = (["dark", "light"] as const)
  .flatMap((theme) => languages.map((language) => ({ theme, language, accent }) as const))
  .flatMap((look) => [390, 1280].map((width) => ({ ...look, width })))
  .map((view) => ({ ...view, name: `${view.theme}-${view.language}-${view.width}` }))
  .filter(({ name }) => !options.view || name === options.view);
const pictures = (await Promise.all((positionals.length > 0 ? positionals : [""]).map(findPictures))).flat();
if (pictures.length === 0 || views.length === 0) {
  console.error(usage);
  process.exit(2);
}

const browser = await chromium.launch({ executablePath: findHeadlessBrowser() });
await mkdir("test-results", { recursive: true });
/** While the pages of one picture wait, those of another work. */
const picturesAtOnce = 2;
const waiting = pictures.values();
await Promise.all(
  Array.from({ length: picturesAtOnce }, async () => {
    for (const picture of waiting) await take(picture);
  }),
);
await browser.close();
if (positionals.length === 0) await writeGallery(pictures.map(fileOf));

async function take(picture: Picture): Promise<void> {
  const shots = await Promise.all(views.map((view) => photograph(browser, picture, view)));
  const file = `test-results/${fileOf(picture)}`;
  await writeFile(file, options.view && shots[0] ? shots[0].picture : await sheetOf(shots));
  console.log(`${picture.address} → ${file}`);
  report(shots);
}

function fileOf({ name }: Picture): string {
  return `${[name, options.accent, options.language, options.view].filter(Boolean).join("-")}.png`;
}

async function findPictures(wanted: string): Promise<Picture[]> {
  if (wanted.startsWith("/"))
    return [{ name: wanted.replace(/\W+/g, "-").slice(1) || "start", address: wanted }];
  const [feature, name] = wanted.split("/");
  const tables = import.meta.glob<Picture[]>("./pictures/*.ts", { import: "default" });
  const found: Picture[] = [];
  for (const [file, load] of Object.entries(tables)) {
    const subject = file.slice("./pictures/".length, -".ts".length);
    if (feature && feature !== subject) continue;
    const chosen = (await load()).filter((picture) => !name || picture.name === name);
    found.push(...chosen.map((picture) => ({ ...picture, name: `${subject}-${picture.name}` })));
  }
  return found;
}

/** A page that shows the sheets one below the other, to be opened in a browser. */
async function writeGallery(files: string[]): Promise<void> {
  const figures = files.map(
    (file) => `<figure id="${file}"><figcaption><a href="#${file}">${file}</a></figcaption>
      <a href="${file}"><img src="${file}" loading="lazy"></a></figure>`,
  );
  await writeFile(
    "test-results/gallery.html",
    `<!doctype html><meta charset="utf-8"><title>ORVIK, screen by screen</title>
    <style>
      body { margin: 40px; background: #767676; font: 16px sans-serif }
      figure { margin: 0 0 60px }
      a { color: #fff }
      img { width: 100%; min-height: 200px }
    </style>${figures.join("")}`,
  );
  console.log("\nAll of them: test-results/gallery.html");
}

async function sheetOf(shots: Shot[]): Promise<Buffer> {
  const figures = shots.map(
    ({ view, picture }) => `<figure>
      <figcaption>${view.name}</figcaption>
      <img width="${view.width}" src="data:image/png;base64,${picture.toString("base64")}">
    </figure>`,
  );
  const page = await browser.newPage({ deviceScaleFactor: 0.5, viewport: { width: 3540, height: 400 } });
  page.setDefaultTimeout(patienceMs);
  await page.setContent(`<style>
    body { margin: 0; padding: 40px; display: grid; grid-template-columns: repeat(4, auto); gap: 40px; justify-content: start; align-items: start; background: #767676; }
    figure { margin: 0 }
    figcaption { font: 26px sans-serif; color: #fff; margin-bottom: 10px }
    img { display: block }
  </style>${figures.join("")}`);
  const sheet = await page.screenshot({ fullPage: true });
  await page.close();
  return sheet;
}

/** Prints what the pages complained about, each complaint once with the views that it came from. */
function report(shots: Shot[]): void {
  const all = new Set(shots.flatMap(({ complaints }) => complaints));
  for (const complaint of all) {
    const from = shots.filter(({ complaints }) => complaints.includes(complaint));
    console.log(
      `  ${from.length === views.length ? "all" : from.map(({ view }) => view.name).join()}: ${complaint}`,
    );
  }
}
