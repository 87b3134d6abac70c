/*
 * Measures how smoothly a very long chat opens and scrolls up to its first message, and whether
 * rows stay in place on the way. Both sides go through readUpwards and differ only in how the list
 * is opened. The chat is opened once and left beforehand, so the measured opening is its second.
 */
import type { Page } from "@playwright/test";
import { enterAsMaya } from "../journey";
import { frameTimes, type Measurement, rest } from "../measure";

/**
 * Goes from a list's last row to its first, in leaps as with the scroll bar and with a turn of the wheel after each.
 * Resolves with the most pixels by which a row stood anywhere else than where that had to bring it.
 */
async function scrollToFirst(): Promise<number> {
  const scroller = document.querySelector("[role=log]")?.parentElement ?? document.body;
  const painted = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
  // The first entry is the distance from the end right after opening, which is 0 if the list
  // opened at its last row.
  const strays = [scroller.scrollHeight - scroller.clientHeight - scroller.scrollTop];
  for (let leaps = 50; leaps > 0; leaps--) {
    // Dividing what is left by the leaps that remain adapts to heights that change on the way, and
    // the last leap, divided by 1, lands at 0.
    scroller.scrollTop -= scroller.scrollTop / leaps;
    await painted();
    const { left, width, top, height } = scroller.getBoundingClientRect();
    const row = document.elementFromPoint(left + width / 2, top + height / 2)?.closest("[data-index]");
    const [from, before] = [scroller.scrollTop, row?.getBoundingClientRect().top ?? Number.NaN];
    scroller.scrollTop -= 100;
    // The way really gone, which near the top is less than 100: from 40 it is 40.
    const way = from - scroller.scrollTop;
    await painted();
    // A row at 300 should stand at 400 after a way of 100. If it stands at 412, it has strayed by
    // 12.
    strays.push(Math.abs((row?.getBoundingClientRect().top ?? 0) - before - way));
  }
  return Math.max(...strays);
}

async function readUpwards(page: Page, open: () => Promise<void>) {
  const opening = await frameTimes(page, async () => {
    await open();
    await page.locator("[role=log] [data-index]").first().waitFor();
  });
  // Handed out through a variable, because the recording returns only frame times.
  let stray = Number.NaN;
  const frames = await frameTimes(page, async () => {
    stray = await page.evaluate(scrollToFirst);
  });
  return {
    "longest frame while it opens (ms)": Math.max(...opening),
    "longest frame on the way up (ms)": Math.max(...frames),
    "furthest jump of a row (px)": stray,
  };
}

export default {
  title:
    "A chat of 5,000 messages, read before, opened and scrolled to its first, beside a bare virtual list",
  async ours(page, service) {
    service.controls.addLongChat(service.samplePerson.email, 5000);
    await enterAsMaya(page, service);
    await page.goto("/chat");
    const chat = page.getByRole("link", { name: "5000 messages" });
    await chat.click();
    await page.getByRole("log").waitFor({ timeout: 120_000 });
    await rest(page);
    await page.getByRole("link", { name: "New chat" }).click();
    // Rows of the old log would otherwise satisfy the wait for the first row straight away.
    await page.getByRole("log").waitFor({ state: "detached" });
    return readUpwards(page, () => chat.click());
  },
  async bare(page) {
    await page.goto("/pages/bare-list.html");
    return readUpwards(page, () => page.getByRole("button").click());
  },
  limits: {
    "longest frame while it opens (ms)": { overBare: 50 },
    "longest frame on the way up (ms)": { overBare: 50 },
    "furthest jump of a row (px)": { most: 1 },
  },
} satisfies Measurement;
