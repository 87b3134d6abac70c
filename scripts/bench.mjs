/*
 * Loads the service's sign-in page and a minimal React page in turn, compares their medians and
 * exits with 1 when the script size or the time ratio is over its limit. Stale builds are renewed
 * first, because the service runs from `out/service.js`. Both servers stay up until the process
 * exits.
 */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { createServer } from "node:http";
import { gzipSync } from "node:zlib";
import { chromium } from "@playwright/test";
import { build } from "vite";
import { findHeadlessBrowser } from "./browser.mjs";
import { buildStale } from "./build.mjs";

/**
 * The sign-in screen beside a bare page of the same renderer, in one run of the same browser: script bytes as they
 * travel compressed, and the time until the form can be used with the processor slowed down.
 */
const rounds = 9;
const slowdown = 4;
/**
 * A value equal to its limit still passes.
 */
const limits = { scriptKilobytes: 250, timeRatio: 3 };

const bareEntry = "virtual:bare-page";
const barePage = `
  import { createRoot } from "react-dom/client";
  import { createElement } from "react";
  createRoot(document.getElementById("root")).render(createElement("form", null, createElement("input")));
`;

async function startBarePage() {
  const { output } = await build({
    configFile: false,
    logLevel: "error",
    publicDir: false,
    define: { "process.env.NODE_ENV": JSON.stringify("production") },
    plugins: [
      {
        name: "bare-page",
        // By Rollup's convention the `\0` prefix marks a module as a plugin's own, so other
        // plugins leave it alone; `load` answers to the prefixed id only.
        resolveId: (id) => (id === bareEntry ? `\0${bareEntry}` : undefined),
        load: (id) => (id === `\0${bareEntry}` ? barePage : undefined),
      },
    ],
    build: { write: false, rolldownOptions: { input: bareEntry } },
  });
  // The entry's code is taken from memory, since `write: false` puts nothing on disk.
  const [{ code }] = output;
  const server = createServer((request, response) => {
    const isScript = request.url === "/bare.js";
    response.setHeader("content-type", isScript ? "text/javascript" : "text/html");
    response.end(isScript ? code : '<div id="root"></div><script type="module" src="/bare.js"></script>');
  });
  // Port 0 lets the system choose a free port, which is known only once the server is listening.
  server.listen(0, "127.0.0.1");
  await once(server, "listening");
  return `http://localhost:${server.address().port}/`;
}

async function startService() {
  const service = spawn(process.execPath, ["out/service.js"], { env: { ...process.env, PORT: "0" } });
  // The `process.exit` at the end also fires this event, so the service does not outlive the run.
  process.on("exit", () => service.kill());
  for await (const chunk of service.stdout) {
    // `exec` returns null for output without an address; the empty array then leaves `address`
    // undefined and the loop reads on.
    const [address] = /http:\/\/localhost:\d+/.exec(String(chunk)) ?? [];
    if (address) return `${address}/auth/login`;
  }
  // Reached when the service closes its output without having printed an address.
  throw new Error("the local service did not start");
}

/** Notes the moment at which the page's first text field has been painted. */
function watchForm() {
  // Runs inside the page, so it can use nothing from this module. An observer is needed because
  // the input may be added by a script later.
  new MutationObserver((_changes, observer) => {
    if (!document.querySelector("form input")) return;
    observer.disconnect();
    requestAnimationFrame(() => {
      globalThis.formReadyAt = performance.now();
    });
  }).observe(document, { childList: true, subtree: true });
}

async function measure(browser, address) {
  // A new context starts with an empty cache, so each round loads the scripts afresh.
  const context = await browser.newContext();
  const page = await context.newPage();
  const scripts = [];
  page.on("response", (response) => {
    if (response.request().resourceType() === "script") scripts.push(response.body());
  });
  // The observer and the slowdown must both be in place before `goto`, or the start of the load
  // would go unmeasured or run at full speed.
  await page.addInitScript(watchForm);
  const session = await context.newCDPSession(page);
  await session.send("Emulation.setCPUThrottlingRate", { rate: slowdown });
  await page.goto(address);
  const ready = await page.waitForFunction(() => globalThis.formReadyAt);
  const milliseconds = await ready.jsonValue();
  // The time is already taken, so this wait adds nothing to it; it lets scripts that load later be
  // counted too.
  await page.waitForLoadState("networkidle");
  // Each body is compressed here, so both pages are measured alike however their servers send
  // them.
  const bytes = (await Promise.all(scripts)).reduce((sum, body) => sum + gzipSync(body).length, 0);
  await context.close();
  return { milliseconds, kilobytes: bytes / 1000 };
}

/**
 * Nine values give index 4, the fifth in order; an even count would give the upper of the middle
 * two. `toSorted` leaves the results as they are.
 */
const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];

await buildStale(["client", "service"]);
const addresses = { bare: await startBarePage(), signIn: await startService() };
const browser = await chromium.launch({ executablePath: findHeadlessBrowser() });
const results = { bare: [], signIn: [] };
// Both pages are measured in each round, so a machine that slows down over the run affects them
// about equally.
for (let round = 0; round < rounds; round++) {
  for (const [name, address] of Object.entries(addresses))
    results[name].push(await measure(browser, address));
}
await browser.close();

const of = (name, field) => median(results[name].map((result) => result[field]));
const scriptKilobytes = of("signIn", "kilobytes");
/**
 * For example, 600 ms against 250 ms gives 2.4, which is within the limit of 3.
 */
const timeRatio = of("signIn", "milliseconds") / of("bare", "milliseconds");
console.log(`Sign-in screen beside a bare page of the same renderer (median of ${rounds}, processor ${slowdown}× slower)
  script, compressed    ${scriptKilobytes.toFixed(0)} kB    ${(scriptKilobytes / of("bare", "kilobytes")).toFixed(2)} × the bare page    (at most ${limits.scriptKilobytes} kB)
  form ready            ${of("signIn", "milliseconds").toFixed(0)} ms    ${timeRatio.toFixed(2)} × the bare page    (at most ${limits.timeRatio} ×)`);
const isOver = scriptKilobytes > limits.scriptKilobytes || timeRatio > limits.timeRatio;
if (isOver)
  console.error("\nThe sign-in screen is over its limit. A busy machine stretches the time, not the script.");
// Exits explicitly because the bare page's server is still listening and would keep the process
// alive.
process.exit(isOver ? 1 : 0);
