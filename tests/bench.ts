import { chromium } from "@playwright/test";
import { findHeadlessBrowser } from "~/scripts/browser.mjs";
import { type Measurement, measureBoth } from "./measure";

const files = import.meta.glob<Measurement>("./bench/*.ts", { import: "default" });
const [, , wanted] = process.argv;
const chosen = Object.entries(files).filter(([file]) => !wanted || file === `./bench/${wanted}.ts`);
if (chosen.length === 0) {
  const names = Object.keys(files).map((file) => file.slice("./bench/".length, -".ts".length));
  console.error(`There is no measurement "${wanted}", only ${names.join(", ")}.`);
  process.exit(2);
}

const browser = await chromium.launch({ executablePath: findHeadlessBrowser() });
for (const [, load] of chosen) {
  const { title, limits, ...sides } = await load();
  const { ours, bare } = await measureBoth(browser, sides);
  console.log(`\n${title}`);
  for (const [name, value] of Object.entries(ours)) {
    const times = value / (bare[name] ?? 0);
    const limit = limits[name];
    const isOver = limit && ("most" in limit ? value > limit.most : times > limit.timesBare);
    if (isOver) process.exitCode = 1;
    const most = limit && ("most" in limit ? `at most ${limit.most}` : `at most ${limit.timesBare} × bare`);
    const figures = `${value.toFixed(0).padStart(6)}   ${times.toFixed(2).padStart(5)} × bare`;
    console.log(`${isOver ? "✗" : " "} ${name.padEnd(34)}${figures}   ${most ?? ""}`);
  }
}
await browser.close();
if (process.exitCode) console.error("\n✗ is over its limit. A busy machine stretches times, not sizes.");
