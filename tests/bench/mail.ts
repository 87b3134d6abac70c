/*
 * Measures the mail list while 10,000 threads are scrolled, and how soon a letter that was read
 * before stands at its full height again. The letter comes first, with the service's own list;
 * only then is the list's request answered with the made-up threads and the page opened anew. The
 * bare side puts the same letter into a plain frame and scrolls a plain list.
 */
import type { Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { enterAsMaya } from "../journey";
import { frameTimes, type Measurement, rest } from "../measure";

/**
 * Remainders mix the rows: thread 0 is from outlook, unread and has an attachment, thread 1 is
 * none of these. Each thread is an hour older than the one before, so the newest comes first.
 */
const threads = Array.from({ length: 10_000 }, (_, number) => ({
  id: `mail-${number}`,
  thread_id: `thread-${number}`,
  source: number % 3 === 0 ? "outlook" : "gmail",
  sender_name: Object.values(cast)[number % 20]?.name ?? "",
  sender_email: "somebody@example.com",
  subject: `Drawing ${number}, and what became of it`,
  snippet: "It is 20 mm longer than the wall, which the wall will have to accept.",
  date: new Date(Date.UTC(2026, 9, 13) - number * 3_600_000).toISOString(),
  unread: number % 9 === 0,
  attachment_count: number % 4 === 0 ? 1 : 0,
}));

/**
 * Nothing may follow the paragraphs, because standLetter takes p:last-child for the letter's end.
 */
const letter = `<h1>Every tile we have</h1>${Array.from(
  { length: 300 },
  (_, number) =>
    `<p style="color: hsl(${number} 40% 30%)">Number ${number}. ${"Cut by hand, fired twice. ".repeat(4)}</p>`,
).join("")}`;

/** Turns a list's wheel quickly, and takes it to places far away as with the scroll bar. */
async function scrollAbout(): Promise<void> {
  let scroller = document.querySelector("[data-index]")?.parentElement;
  // Climbs from a row's parent to the nearest ancestor that scrolls.
  while (scroller && !/auto|scroll/.test(getComputedStyle(scroller).overflowY))
    scroller = scroller.parentElement;
  if (!scroller) throw new Error("Nothing scrolls.");
  const painted = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
  // Each place is a share of the whole height, followed by 40 turns of 120 pixels, 4,800 in all.
  // Going from 0.9 to 0.6 also leaps backwards.
  for (const start of [0, 0.3, 0.9, 0.6]) {
    scroller.scrollTop = start * scroller.scrollHeight;
    for (let turn = 0; turn < 40; turn++) {
      await painted();
      scroller.scrollTop += 120;
    }
  }
}

async function scrolling(page: Page) {
  await rest(page);
  const frames = await frameTimes(page, () => page.evaluate(scrollAbout));
  return { "longest frame while scrolling (ms)": Math.max(...frames) };
}

/**
 * How long it takes until a letter is there from its first line to its last: in the mail when its row is pressed, or in
 * the barest frame that is as high as what it holds.
 */
async function standLetter(bareLetter: string | null): Promise<number> {
  const start = performance.now();
  // Null stands for the mail itself, where the letter's row is pressed; a string is the letter to
  // put into a frame of its own.
  if (bareLetter === null) {
    const rows = document.querySelectorAll<HTMLElement>("[data-slot=list-row-control]");
    [...rows].find(({ textContent }) => textContent.includes("Every tile"))?.click();
  } else {
    const bare = document.createElement("iframe");
    // With allow-same-origin the frame's document can be read from here, while scripts in it still
    // don't run.
    bare.setAttribute("sandbox", "allow-same-origin");
    bare.style.width = "600px";
    bare.srcdoc = bareLetter;
    // The height is only known once the letter has loaded. Until it is set, the last paragraph
    // ends below the frame and the loop below goes on.
    bare.onload = () => {
      bare.style.height = `${bare.contentDocument?.documentElement.scrollHeight}px`;
    };
    document.body.append(bare);
  }
  for (;;) {
    await new Promise(requestAnimationFrame);
    // Looked up anew in each frame, since the mail's frame may not be there yet.
    const frame = document.querySelector("iframe");
    const mail = frame?.contentDocument;
    // To measure what is still being read would lay it out twice.
    const last = mail?.readyState === "loading" ? null : mail?.querySelector("p:last-child");
    // Both numbers are in the frame's own pixels: a last paragraph that ends at 15,000 isn't there
    // yet in a frame 600 high.
    if (frame && last && last.getBoundingClientRect().bottom <= frame.clientHeight) {
      return performance.now() - start;
    }
  }
}

const reading = async (page: Page, bareLetter: string | null) => ({
  "cached letter at its full height (ms)": await page.evaluate(standLetter, bareLetter),
});

export default {
  title: "10,000 threads scrolled, beside a bare virtual list, and a letter read again, beside a bare frame",
  async ours(page, service) {
    service.controls.receiveMail(service.samplePerson.email, {
      from: cast.sahl,
      subject: "Every tile",
      text: "",
      html: letter,
    });
    await enterAsMaya(page, service);
    await page.goto("/mail");
    const rows = page.getByRole("list", { name: "Messages", exact: true }).getByRole("button");
    // Opening a second mail after the first takes the first off the screen, so that pressing its
    // row again has something to bring back.
    for (const place of [0, 1]) {
      await rows.nth(place).click();
      await rest(page);
    }
    const read = await reading(page, null);
    // Set up only after the letter has been read, as its row isn't among these threads. The null
    // cursor says that no further page follows.
    await page.route("**/v1/mail/messages?*", (route) =>
      route.fulfill({ json: { items: threads, next_cursor: null } }),
    );
    await page.goto("/mail");
    await page.getByRole("button", { name: "Drawing 0," }).waitFor();
    return { ...(await scrolling(page)), ...read };
  },
  async bare(page) {
    await page.goto("/pages/bare-list.html");
    const read = await reading(page, letter);
    await page.getByRole("button").click();
    return { ...(await scrolling(page)), ...read };
  },
  limits: {
    "longest frame while scrolling (ms)": { overBare: 50 },
    "cached letter at its full height (ms)": { timesBare: 2 },
  },
} satisfies Measurement;
