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
    const bareValue = bare[name];
    const times = bareValue === undefined ? "" : `${(value / bareValue).toFixed(2).padStart(5)} × bare`;
    const limit = limits[name];
    const most = limit && mostOf(limit, bareValue ?? 0);
    const isOver = most !== undefined && value > most;
    if (isOver) process.exitCode = 1;
    const figures = `${value.toFixed(0).padStart(6)}   ${times.padEnd(12)}`;
    console.log(
      `${isOver ? "✗" : " "} ${name.padEnd(34)}${figures}   ${most === undefined ? "" : `at most ${most.toFixed(0)}`}`,
    );
  }
}
await browser.close();
if (process.exitCode) console.error("\n✗ is over its limit. A busy machine stretches times, not sizes.");

function mostOf(limit: Measurement["limits"][string], bare: number): number {
  if ("most" in limit) return limit.most;
  return "timesBare" in limit ? limit.timesBare * bare : bare + limit.overBare;
}
