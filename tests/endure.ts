/*
 * Runs `endure` from the command line against a test service and a headless browser of its own,
 * with an optional seed and number of turns. It prints how often each thing happened, then the
 * faults, and hands the outcome to the shell as exit code 0 or 1.
 */
import { chromium } from "@playwright/test";
import { findHeadlessBrowser } from "~/scripts/browser.mjs";
import { blockNotifications, browserPlace, moveDate, noteGreeting } from "./browser";
import { endure } from "./endurance";
import { enterAsMaya } from "./journey";
import { startTestService } from "./service";

const [, , wantedSeed, wantedTurns] = process.argv;
const seed = Number(wantedSeed ?? Date.now() % 1_000_000);
const turns = Number(wantedTurns ?? 1000);
console.log(`Seed ${seed}: ${turns} turns. "npm run endure -- ${seed}" has the same weather.`);

const service = await startTestService();
const browser = await chromium.launch({ executablePath: findHeadlessBrowser() });
const context = await browser.newContext({ ...browserPlace, baseURL: service.url });
await moveDate(context, service.controls.now());
await noteGreeting(context);
await blockNotifications(context);
// This page only signs in. `endure` opens its own tabs in the same context, which share the
// session.
await enterAsMaya(await context.newPage(), service);

const begin = Date.now();
const { figures, faults } = await endure(context, service, { seed, turns, chats: 6 });
const seconds = Math.round((Date.now() - begin) / 1000);
console.log(`${turns} turns in ${seconds} s, with`);
for (const [what, times] of Object.entries(figures)) console.log(`${String(times).padStart(6)} ${what}`);
for (const fault of faults) console.error(`✗ ${fault}`);
console.log(
  faults.length === 0 ? "Each message stands once in its chat, with its answer." : `${faults.length} faults`,
);

// `process.exit` waits for nothing, so the browser and the service are closed before it.
await browser.close();
await service.close();
process.exit(faults.length === 0 ? 0 : 1);
