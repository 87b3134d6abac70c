/*
 * Measures the longest frame while a block is dragged with the mouse, in a full calendar week and
 * on a nearly empty page. Both sides end in the same drag, so the difference comes from what
 * surrounds the block.
 */
import type { Locator } from "@playwright/test";
import { fillWeek } from "../full-week";
import { enterAsMaya } from "../journey";
import { frameTimes, type Measurement, rest } from "../measure";

/** Takes a block to and fro, a few pixels in each step. */
async function dragAbout(block: Locator) {
  await block.waitFor();
  const page = block.page();
  await rest(page);
  // Playwright gives null for an element that isn't visible.
  const box = await block.boundingBox();
  if (!box) throw new Error("The block can't be seen.");
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2];
  await page.mouse.move(x, y);
  const frames = await frameTimes(page, async () => {
    // Pressing and letting go lie inside the recording, so their frames count as well.
    await page.mouse.down();
    // Every step is 3 pixels: 120 in 40 down, then 60 in 20 back up. The block is let go 60 pixels
    // below its start.
    await page.mouse.move(x, y + 120, { steps: 40 });
    await page.mouse.move(x, y + 60, { steps: 20 });
    await page.mouse.up();
  });
  return { "longest frame while dragging (ms)": Math.max(...frames) };
}

export default {
  title: "Dragging one of 300 events of a week, beside a bare block on an empty page",
  async ours(page, service) {
    fillWeek(service);
    await enterAsMaya(page, service);
    await page.goto("/calendar?view=week");
    return dragAbout(page.getByRole("button", { name: "Edit “Morning swim”, " }));
  },
  async bare(page) {
    await page.goto("/pages/bare-block.html");
    return dragAbout(page.getByRole("button"));
  },
  limits: { "longest frame while dragging (ms)": { overBare: 50 } },
} satisfies Measurement;
