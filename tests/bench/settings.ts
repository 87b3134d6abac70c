/*
 * Times how long the settings take to open, on one test page in two variants that differ by the
 * query in the address. The clock runs inside the page, so the way between test and browser isn't
 * part of the figure.
 */
import { enterAsMaya } from "../journey";
import { type Measure, type Measurement, rest } from "../measure";

/** Resolves with the time from the press until the profile's panel has been painted. */
function timeOpening(): Promise<number> {
  const start = performance.now();
  document.querySelector("a")?.click();
  return new Promise((resolve) => {
    // Looks once per frame. When the field is there, the timeout lets that frame be painted before
    // the clock stops.
    requestAnimationFrame(function look() {
      if (document.querySelector("[role=dialog] form input"))
        setTimeout(() => resolve(performance.now() - start));
      else requestAnimationFrame(look);
    });
  });
}

const measureOpening =
  (address: string): Measure =>
  async (page, service) => {
    await enterAsMaya(page, service);
    await page.goto(address);
    await page.getByRole("link", { name: "Settings" }).waitFor();
    // Work left over from loading would otherwise slow down the opening.
    await rest(page);
    return { "until the panel shows (ms)": await page.evaluate(timeOpening) };
  };

export default {
  title: "Opening the settings, beside the same with the shown panel alone",
  ours: measureOpening("/pages/settings.html"),
  bare: measureOpening("/pages/settings.html?alone"),
  limits: { "until the panel shows (ms)": { timesBare: 1.5 } },
} satisfies Measurement;
