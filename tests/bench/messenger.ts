/*
 * Measures the longest frames while a long chat opens, is scrolled up to its first message and is
 * written in, with the same steps on a bare list. readAndWrite takes the three figures in that
 * order, each step needing the chat that the one before has left open. Around it, `ours` also
 * counts the object URLs that are still held once the chat has been left. The counter lives in the
 * page, so the way out has to be a link within the app and not a new load.
 */
import type { Page } from "@playwright/test";
import { enterAsMaya } from "../journey";
import { frameTimes, type Measurement, rest } from "../measure";

/** Goes up in leaps, as with the scroll bar, and asks for what is older until there is nothing. */
async function scrollToFirst(): Promise<void> {
  const scroller = document.querySelector("[role=log]")?.parentElement ?? document.body;
  const painted = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
  const older = () =>
    [...scroller.querySelectorAll("button")].find(({ textContent }) => textContent === "Show earlier");
  // At the top alone it isn't over: older messages may put new height above, and then the way up
  // goes on.
  while (scroller.scrollTop > 0 || older()) {
    // The browser stops at 0 by itself: from 1,500 a leap of 2,000 ends at 0, which the next line
    // relies on.
    scroller.scrollTop -= 2000;
    if (scroller.scrollTop === 0) older()?.click();
    await painted();
  }
}

async function readAndWrite(page: Page, open: () => Promise<void>) {
  // Of all frames during a step only the slowest counts.
  const longest = async (act: () => Promise<unknown>) => Math.max(...(await frameTimes(page, act)));
  const field = page.getByLabel("Message", { exact: true });
  return {
    "longest frame while it opens (ms)": await longest(async () => {
      await open();
      // The opening lasts until a first message is there and the page has come to rest, so late
      // drawing counts too.
      await page.locator("[role=log] [data-index]").first().waitFor();
      await rest(page);
    }),
    "longest frame on the way up (ms)": await longest(() => page.evaluate(scrollToFirst)),
    "longest frame while typing (ms)": await longest(() =>
      field.pressSequentially("Could you ask Samir whether he holds the smoked oak?"),
    ),
  };
}

/** Counts the files that the page gives an address and doesn't take it back. */
function countAddresses() {
  // The page must go on working while it is counted, so the replacements call these originals,
  // with URL as their `this`.
  const { createObjectURL, revokeObjectURL } = URL;
  const held = new Set<string>();
  URL.createObjectURL = (file) => {
    const url = createObjectURL.call(URL, file);
    held.add(url);
    return url;
  };
  URL.revokeObjectURL = (url) => {
    held.delete(url);
    revokeObjectURL.call(URL, url);
  };
  // The function stays in the page, and evaluateHandle gives the test a handle by which to ask it
  // later.
  return () => held.size;
}

export default {
  title: "A messenger's chat of 5,000 messages, read to its first and written in, beside a bare virtual list",
  async ours(page, service) {
    await enterAsMaya(page, service);
    await page.goto("/messenger");
    const chat = page.getByRole("button", { name: "Warehouse 14" }).first();
    await chat.waitFor();
    await rest(page);
    // Has to be in place before the chat opens, or the addresses made for its first pictures would
    // be missed.
    const addresses = await page.evaluateHandle(countAddresses);
    const frames = await readAndWrite(page, () => chat.click());
    await page.getByRole("link", { name: "Mail", exact: true }).click();
    // Counting waits until the chat has left the document, since its addresses may be held until
    // then.
    await page.getByRole("log").waitFor({ state: "detached" });
    return { ...frames, "pictures still held after leaving": await addresses.evaluate((count) => count()) };
  },
  async bare(page) {
    await page.goto("/pages/bare-list.html");
    const frames = await readAndWrite(page, () => page.getByRole("button").click());
    return { ...frames, "pictures still held after leaving": 0 };
  },
  limits: {
    "longest frame while it opens (ms)": { overBare: 50 },
    "longest frame on the way up (ms)": { overBare: 50 },
    "longest frame while typing (ms)": { overBare: 50 },
    "pictures still held after leaving": { most: 0 },
  },
} satisfies Measurement;
