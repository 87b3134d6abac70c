/*
 * Lists pictures of the monthly recap, with months chosen in the address for how much they hold.
 * The "story" picture is put together from many screenshots, stacked into a single page.
 */
import type { Picture } from "../photograph";

/** Every slide of a busy and of a small month in both formats, all languages and either kind of digits. */
const wholeStory: Picture["steps"] = async (page) => {
  // Four looks, two months and two formats give sixteen rows, in the order of the loops.
  const rows: string[] = [];
  for (const look of ["lng=en", "lng=ru", "lng=ar", "lng=ar&digits=arab"]) {
    for (const month of ["2026-05", "2026-02"]) {
      for (const format of ["layout=portrait&zoom=0.38", "layout=landscape&zoom=0.212"]) {
        await page.goto(`/pages/story.html?month=${month}&${format}&${look}`);
        await page.locator("[data-wrapped-slide]").last().waitFor();
        // Disabling animations keeps a row from being caught halfway through one.
        const row = await page.locator("[data-wrapped-dialog]").screenshot({ animations: "disabled" });
        rows.push(`<img src="data:image/png;base64,${row.toString("base64")}">`);
      }
    }
  }
  // Replaces the last story with the rows. Block display removes the gap that inline images leave
  // beneath them.
  await page.setContent(`<style>body { margin: 0 } img { display: block }</style>${rows.join("")}`);
};

export default [
  { name: "page", address: "/recap?view=page" },
  {
    name: "items",
    address: "/recap?view=page",
    // Counting starts at zero, so this opens the third item.
    steps: async (page) => page.locator("main li button").nth(2).click(),
  },
  { name: "first-month", address: "/recap?month=2025-11&view=page" },
  { name: "busy", address: "/recap?month=2026-05&view=page" },
  { name: "nothing", address: "/recap?month=2026-01&view=page" },
  { name: "unavailable", address: "/recap?month=2020-01" },
  { name: "story", address: "/pages/story.html", steps: wholeStory },
] satisfies Picture[];
