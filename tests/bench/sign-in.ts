/*
 * Measures a form's script weight, the time until it is painted and the slowest frame while an
 * address is typed, for the sign-in screen and a bare form alike. watchForm runs inside the page
 * and leaves its result in a global, for which the test then waits.
 */
import { frameTimes, type Measure, type Measurement, weighScripts } from "../measure";

/**
 * Undefined until the form has been painted, then milliseconds since the page began to load.
 */
declare global {
  var formReadyAt: number | undefined;
}

/** Notes the moment at which the page's first text field has been painted. */
function watchForm() {
  new MutationObserver((_changes, observer) => {
    if (!document.querySelector("form input")) return;
    // Only the first appearance counts. Later changes to the page must not overwrite the time.
    observer.disconnect();
    requestAnimationFrame(() => {
      globalThis.formReadyAt = performance.now();
    });
  }).observe(document, { childList: true, subtree: true });
}

const measureForm =
  (address: string): Measure =>
  async (page) => {
    const weight = weighScripts(page);
    // Has to be registered before the page is opened, as it runs ahead of the page's own scripts.
    await page.addInitScript(watchForm);
    await page.goto(address);
    const ready = await page.waitForFunction(() => globalThis.formReadyAt);
    const field = page.locator("input").first();
    const frames = await frameTimes(page, () => field.pressSequentially("maya.haddad@example.com"));
    // Weighed last, so scripts that come while someone types count too.
    return {
      "script, compressed (kB)": await weight(),
      "form ready (ms)": Number(await ready.jsonValue()),
      "slowest frame while typing (ms)": Math.max(...frames),
    };
  };

export default {
  title: "The sign-in screen beside a bare form of the same renderer",
  ours: measureForm("/auth/login"),
  bare: measureForm("/pages/bare-form.html"),
  limits: { "script, compressed (kB)": { most: 250 }, "form ready (ms)": { timesBare: 4 } },
  explained: {
    "script, compressed (kB)":
      "Router, cache, session and the rules of every address come with the first screen, so that the next ones are there at once.",
    "form ready (ms)": "That script has to be read and run first.",
  },
} satisfies Measurement;
