/*
 * Runs the measurements of the bench folder one after another in one browser, each for our page
 * and a bare one, and prints a row for each figure. A figure over its limit turns the exit code to
 * 1, but the run goes on to the end. Reasons for large multiples are collected on the way and
 * printed last.
 */
import { chromium } from "@playwright/test";
import { findHeadlessBrowser } from "~/scripts/browser.mjs";
import { type Measurement, measureBoth } from "./measure";

/**
 * The glob gives functions that load a module when called, so a measurement that wasn't chosen is
 * never loaded.
 */
const files = import.meta.glob<Measurement>("./bench/*.ts", { import: "default" });
const [, , wanted] = process.argv;
const chosen = Object.entries(files).filter(([file]) => !wanted || file === `./bench/${wanted}.ts`);
if (chosen.length === 0) {
  const names = Object.keys(files).map((file) => file.slice("./bench/".length, -".ts".length));
  console.error(`There is no measurement "${wanted}", only ${names.join(", ")}.`);
  process.exit(2);
}

const row = (mark: string, name: string, ...cells: (string | undefined)[]) =>
  console.log(`${mark} ${name.padEnd(48)}${cells.map((cell = "") => cell.padStart(9)).join("")}`);
const rounded = (value: number | undefined) => value?.toFixed(0);

/** Why a figure without a reason of its own is held to an amount above the bare page's instead of a multiple. */
const unseen =
  "Frames: a few more milliseconds than next to nothing are many times as much, and nobody sees them.";
/**
 * A set, so that a reason shared by several figures is printed once.
 */
const reasons = new Set<string>();
row(" ", "", "ours", "bare", "times", "at most");

const browser = await chromium.launch({ executablePath: findHeadlessBrowser() });
for (const [, load] of chosen) {
  const { title, limits, explained = {}, ...sides } = await load();
  const { ours, bare } = await measureBoth(browser, sides);
  console.log(`\n${title}`);
  for (const [name, value] of Object.entries(ours)) {
    const bareValue = bare[name];
    // A bare value of 0 or none leaves the multiple empty instead of infinite.
    const times = bareValue ? value / bareValue : undefined;
    const limit = limits[name];
    const most = limit && mostOf(limit, bareValue ?? 0);
    // Compares what the row prints: against 300, a value of 300.4 passes and 300.6 fails as 301.
    const isOver = most !== undefined && Math.round(value) > Math.round(most);
    if (isOver) process.exitCode = 1;
    row(isOver ? "✗" : " ", name, rounded(value), rounded(bareValue), times?.toFixed(1), rounded(most));
    if (times && times > 2) reasons.add(explained[name] ? `${name}: ${explained[name]}` : unseen);
  }
}
await browser.close();

if (reasons.size > 0) console.log(`\nMore than twice the bare page's:\n${[...reasons].join("\n")}`);
if (process.exitCode) console.error("\n✗ is over its limit. A busy machine stretches times, not sizes.");

/**
 * For a bare value of 20, timesBare 2 allows 40 and overBare 50 allows 70, while most ignores the
 * bare value.
 */
function mostOf(limit: Measurement["limits"][string], bare: number): number {
  if ("most" in limit) return limit.most;
  return "timesBare" in limit ? limit.timesBare * bare : bare + limit.overBare;
}
