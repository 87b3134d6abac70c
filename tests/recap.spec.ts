/*
 * Plays the monthly story and checks the page around it, its picture for sharing and its banner in
 * the feed. Which slide is showing is read from the story's live region through `said` and
 * compared with `september`, whose positions serve as slide numbers. Slides move on by the test's
 * clock, by keys or by presses, so a test has to know where the story stands before it takes the
 * next step. Failures are arranged at the service just before the action they are meant for.
 */
import { readFile } from "node:fs/promises";
import { type Download, expect, type Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { keepChoices } from "./browser";
import { alert, button, enterAs, enterAsMaya, expectInOrder, heading, test } from "./journey";

const story = (page: Page) => page.getByRole("dialog", { name: "Your Month. Wrapped" });

/** What the story says of itself: its slide in a sentence, or that it is paused. */
const said = (page: Page) => story(page).locator("[aria-live]");

/**
 * The order is that of the slides: 0 is the title, 6 the tip and 7 the end. The closing sum is
 * made of slides 1 to 4: 42 + 186 + 7 + 23 = 258. The messages read and the cards put away aren't
 * part of it.
 */
const september = [
  "Your September. Wrapped",
  "42 cards you acted on",
  "186 things ORVIK handled on its own",
  "7 deadlines caught early",
  "23 replies chased",
  "4,318 messages read for you",
  "12 «Follow-ups» cards put away. Show fewer?",
  "258 things ORVIK took care of. See you in October",
];

test("a month's story plays to its end, again, and no more once it is closed", async ({
  page,
  service,
  clock,
}) => {
  await enterAsMaya(page, service);
  await page.goto("/feed");
  await page.getByRole("link", { name: "Your month" }).click();
  for (const slide of september) {
    await expect(said(page)).toHaveText(slide);
    // A little more than one slide lasts, so each round moves on by exactly one. The round for the
    // last slide runs the clock too, and the check after the loop shows that the story stays
    // there.
    await clock.runFor(5100);
  }
  await expect(said(page)).toHaveText(september.at(-1) ?? "");
  await button(page, "Watch again").click();
  await expect(said(page)).toHaveText("Your September. Wrapped");
  // There is nothing before the first slide, so going back stays on it.
  await page.keyboard.press("ArrowLeft");
  await expect(said(page)).toHaveText("Your September. Wrapped");
  await page.keyboard.press("Escape");
  await expect(story(page)).toBeHidden();
  await expect(heading(page, "Your month")).toBeVisible();

  await page.reload();
  // The page behind the story shows its figures as buttons. Seeing one first makes sure that the
  // page is drawn, so that a missing story isn't just a late one.
  await expect(button(page, /42/)).toBeVisible();
  await page.getByRole("link", { name: "Feed", exact: true }).click();
  await expect(heading(page, "Feed")).toBeVisible();
  await expect(page.getByText("Your September is ready")).toBeHidden();
  await page.goBack();
  await expect(button(page, /42/)).toBeVisible();
  await expect(story(page)).toBeHidden();

  // Choosing another month does start that month's story, although September's no longer plays by
  // itself.
  await page.getByRole("combobox", { name: "Month" }).click();
  await page.getByRole("option", { name: "May 2026" }).click();
  await expect(said(page)).toHaveText("Your May. Wrapped");
});

test("the story waits while it is held, hidden, covered or paused by key, and goes on from there", async ({
  page,
  service,
  clock,
}) => {
  await enterAsMaya(page, service);
  await page.goto("/recap");
  await expect(said(page)).toHaveText(september[0] ?? "");
  const setHidden = (isHidden: boolean) =>
    page.evaluate((hidden) => {
      // Shadows the browser's own property. It has to be configurable, because it is defined a
      // second time when the page is shown again. The event must follow, as changing the value
      // alone tells nobody.
      Object.defineProperty(document, "hidden", { configurable: true, value: hidden });
      document.dispatchEvent(new Event("visibilitychange"));
    }, isHidden);
  // Pairs of what begins a pause and what ends it. The loop below relies on their number: every
  // pair moves the story on by one slide.
  const pauses: [begin: () => Promise<unknown>, end: () => Promise<unknown>][] = [
    [() => page.keyboard.press("Space"), () => page.keyboard.press("Space")],
    [() => setHidden(true), () => setHidden(false)],
    [() => page.keyboard.press("ControlOrMeta+k"), () => page.keyboard.press("Escape")],
    [
      async () => {
        await page.mouse.move(900, 300);
        await page.mouse.down();
        // Holding has to last a while before it counts as a pause and not as a short press.
        await clock.runFor(300);
      },
      () => page.mouse.up(),
    ],
  ];
  for (const [place, [begin, end]] of pauses.entries()) {
    await begin();
    await expect(said(page)).toHaveText("Paused");
    // Far longer than a slide lasts, so a clock still running behind the pause would show.
    // Afterwards the same slide must be there, and 5.1 seconds later the next one: the pause at
    // place 2 is left on slide 2 and followed by slide 3.
    await clock.runFor(20_000);
    await end();
    await expect(said(page)).toHaveText(september[place] ?? "");
    await clock.runFor(5100);
    await expect(said(page)).toHaveText(september[place + 1] ?? "");
  }
  // A short press moves it, forwards nearly everywhere.
  await page.mouse.click(900, 300);
  // Four pauses have led to slide 4. A press on the right goes to 5, and one near the left edge
  // back to 4.
  await expect(said(page)).toHaveText(september[5] ?? "");
  await page.mouse.click(100, 300);
  await expect(said(page)).toHaveText(september[4] ?? "");
});

/** The same check as everywhere. It can't judge the foil, which reaches over its letters, nor what is drawn behind texts. */
async function expectLegible(page: Page) {
  // Gives foil letters a plain colour and the main button a plain ground, and hides the
  // decoration, so that the check has solid colours to compare. It needs `!important` to win over
  // the story's own styles.
  const content = `
    .recap-foil, [data-wrapped-foil] { background: none !important; color: inherit !important; padding: 0 !important; margin: 0 !important }
    [data-wrapped-button=primary] { background: var(--color-wrapped-gold) !important }
    [data-wrapped-ground], [data-wrapped-dust], [data-wrapped-kit], [data-wrapped-halo] { display: none !important }`;
  await page.addStyleTag({ content });
  // Puts the pointer in the corner, so that no button in the middle is judged in its hovered
  // state.
  await page.mouse.move(0, 0);
  await expectInOrder(page);
}

test("a phone that is turned shows the same slide", async ({ page, service, clock }) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await enterAsMaya(page, service);
  await page.goto("/recap");
  await page.keyboard.press("ArrowRight");
  await expect(said(page)).toHaveText("42 cards you acted on");
  await page.setViewportSize({ width: 844, height: 390 });
  // Turning swaps the layout. Waiting for the new one keeps the next check from being met by the
  // old one, which showed the same text.
  await expect(page.locator("[data-wrapped-layout=landscape]")).toBeVisible();
  await expect(said(page)).toHaveText("42 cards you acted on");
  await clock.runFor(5100);
  await expect(said(page)).toHaveText("186 things ORVIK handled on its own");
});

test("everybody can read the story and use its buttons", async ({ page, service }) => {
  await enterAsMaya(page, service);
  await page.goto("/recap");
  // `toTip` is declared further down as a constant. That works because this body runs only after
  // the whole module has been read.
  await toTip(page);
  await expectLegible(page);
});

const toTip = async (page: Page) => {
  // Keys pressed before the story is there would be lost, so the title is awaited. Six presses
  // then lead from slide 0 to slide 6.
  await expect(said(page)).toHaveText(september[0] ?? "");
  for (let slide = 0; slide < 6; slide++) await page.keyboard.press("ArrowRight");
  await expect(said(page)).toHaveText(september[6] ?? "");
};

test("a tip is kept or followed from within the story", async ({ page, service }) => {
  await enterAsMaya(page, service);
  await page.goto("/recap");
  await toTip(page);
  await button(page, "Change").click();
  await expect(page.getByRole("dialog", { name: "Settings" })).toBeVisible();
  // Closes the settings alone: the story stays beneath them, still on the tip.
  await page.keyboard.press("Escape");
  const tip = page.getByText("12 «Follow-ups» cards put away. Show fewer?");
  await expect(tip).toBeVisible();

  // The answer to the tip is saved under this path. When that is refused, the tip has to stay, so
  // that it can be answered again.
  service.controls.fail({ path: "/v1/recap/2026-09/seen", how: { kind: "refuse", status: 503 } });
  await button(page, "Keep as is").click();
  await expect(page.getByText("Service unavailable")).toBeVisible();
  await expect(tip).toBeVisible();

  await page.goto("/recap");
  await toTip(page);
  await button(page, "Keep").click();
  await expect(said(page)).toHaveText(september[7] ?? "");
  // More than one button can carry this name at this point, and the last one is taken.
  await button(page, "Close").last().click();
  await expect(button(page, /258|42/).first()).toBeVisible();
  await expect(tip).toBeHidden();
});

for (const language of ["en", "ar"] as const) {
  test(`the month is shared as a picture, ${language}`, async ({ page, service }) => {
    const headers = { Authorization: `Bearer ${await enterAsMaya(page, service)}` };
    await page.request.patch(`${service.url}/v1/me`, { headers, data: { language } });
    // The language is set at the service and in the browser before the story is opened, so that
    // both agree on it.
    await keepChoices(page, { language });
    await page.goto("/recap");
    const share = page.locator("[data-wrapped-slide=in] [data-wrapped-button=primary]");
    await page.getByRole("dialog").waitFor();
    for (let slide = 0; slide < 7; slide++) {
      // Arabic runs from right to left, so the left arrow leads forwards. Seven presses reach the
      // last slide, the one with the button for sharing.
      await page.keyboard.press(language === "en" ? "ArrowRight" : "ArrowLeft");
    }
    const downloads: Download[] = [];
    page.on("download", (download) => downloads.push(download));
    // The waiting starts together with the double click, so the download can't slip by. Two clicks
    // must still make a single picture, which the list filled by the listener shows.
    const [download] = await Promise.all([page.waitForEvent("download"), share.dblclick()]);
    expect(download.suggestedFilename()).toBe("orvik-wrapped-2026-09.png");
    expect(downloads).toHaveLength(1);
    const picture = await readFile(await download.path());
    // `shrink` is sent to the page as text and runs there, so it can't use anything declared
    // outside its own body.
    const { size, quarter } = await page.evaluate(shrink, picture.toString("base64"));
    expect(size).toEqual([1080, 1920]);
    // The quarter measures 270 by 480, which is 129,600 pixels. One in a hundred may differ, so up
    // to 1,296.
    expect(Buffer.from(quarter, "base64")).toMatchSnapshot(`recap-${language}.png`, {
      maxDiffPixelRatio: 0.01,
    });
  });
}

/** Scales a picture down to a quarter, in which it doesn't matter how a machine smooths its edges. */
async function shrink(png: string) {
  const picture = new Image();
  picture.src = `data:image/png;base64,${png}`;
  // Width and height are known only once the picture has been decoded.
  await picture.decode();
  const { width, height } = picture;
  const canvas = Object.assign(document.createElement("canvas"), { width: width / 4, height: height / 4 });
  const context = canvas.getContext("2d");
  if (context) context.imageSmoothingQuality = "high";
  context?.drawImage(picture, 0, 0, width / 4, height / 4);
  // Drops the part of the data address before the comma, so that plain base64 goes back to the
  // test.
  return { size: [width, height], quarter: canvas.toDataURL("image/png").split(",")[1] ?? "" };
}

test("a phone offers its own sheet for the picture, and a failure says so", async ({ page, service }) => {
  await page.addInitScript(() => {
    const { matchMedia } = globalThis;
    // Makes a query for a coarse pointer hold everywhere, so that the page takes this browser for
    // a phone. Other queries pass through unchanged.
    globalThis.matchMedia = (query) => matchMedia(query.replace("(pointer: coarse)", "all"));
    const shared: string[] = [];
    Object.assign(globalThis, { shared });
    Object.assign(navigator, {
      canShare: () => true,
      share: async ({ files = [] }: ShareData) => {
        // The size goes in as a yes or no, since the exact number of bytes may vary between
        // machines.
        shared.push(...files.map(({ name, type, size }) => `${name} ${type} ${size > 100_000}`));
        // The list is filled before this check, so the first call passes with one entry and the
        // second fails with two.
        if (shared.length > 1) throw new TypeError("no sheet");
        // Keeps the first call pending, as an open sheet does. Its `resolve` is left in a global,
        // so the test can close the sheet when it wants to.
        await new Promise((closeSheet) => Object.assign(globalThis, { closeSheet }));
      },
    });
  });
  await enterAsMaya(page, service);
  await page.goto("/recap?month=2026-02");
  await expect(said(page)).toHaveText("Your February. Wrapped");
  for (let slide = 0; slide < 6; slide++) await page.keyboard.press("ArrowRight");
  const sharedFiles = () => page.evaluate(() => Reflect.get(globalThis, "shared"));
  await button(page, "Share").click();
  await expect.poll(sharedFiles).toHaveLength(1);
  // With the sheet still open, this press must not share again: the list keeps its one entry.
  await button(page, "Share").click();
  expect(await sharedFiles()).toEqual(["orvik-wrapped-2026-02.png image/png true"]);
  await page.evaluate(() => Reflect.get(globalThis, "closeSheet")());
  // The first sheet is closed now, so this press gets through and becomes the second call, the one
  // that fails.
  await button(page, "Share").click();
  await expect(page.getByText("Couldn't make the picture.")).toBeVisible();
  await expect(story(page)).toBeVisible();
});

test("a month without a story, an empty one, one that isn't there and one that can't be loaded", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  const scripts: string[] = [];
  // Collects addresses from before the first visit. A month without a story must not load the
  // player or the italic font.
  page.on("request", (request) => scripts.push(request.url()));
  await page.goto("/recap?month=2026-07");
  await button(page, /things ORVIK handled/).click();
  // Of the 52 things, 47 are summed up as more, which leaves 5 to be listed.
  await expect(page.getByRole("dialog", { name: "52 things ORVIK handled" })).toContainText("+47 more");
  await page.keyboard.press("Escape");
  await expectLegible(page);
  expect(scripts.filter((url) => /wrapped-player|italic/.test(url))).toEqual([]);

  await page.goto("/recap?month=2026-01");
  await expect(page.getByText("things ORVIK took care of")).toBeVisible();
  // A month with nothing read leaves this figure out. The line before makes sure that the page is
  // drawn by then.
  await expect(page.getByText("messages read")).toBeHidden();

  // Both refusals must be used up by the time the alert shows, because the request made by Retry
  // has to succeed.
  service.controls.fail({ path: "/v1/recap", times: 2, how: { kind: "refuse", status: 503 } });
  await page.goto("/recap?month=2025-11");
  await expect(alert(page, "Couldn't load your month.")).toBeVisible();
  await button(page, "Retry").click();
  await story(page).press("Escape");
  await expect(page.getByText("Since November 17")).toBeVisible();

  // For a month that isn't there, the page offers the way to the latest one, whose story then
  // starts from its title.
  await page.goto("/recap?month=2024-03");
  await button(page, "Latest month").click();
  await expect(said(page)).toHaveText(september[0] ?? "");
});

test("who has no recap yet is told so, and no banner comes", async ({ page, service }) => {
  await enterAs(page, service, cast.omar);
  await page.goto("/recap");
  await expect(page.getByText("No recap for this month")).toBeVisible();
  // With no recap at all there is no latest month to lead to, so the button is missing as well.
  await expect(button(page, "Latest month")).toBeHidden();
});

test("the banner of a month goes at once, and comes back when that can't be saved", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  await page.goto("/feed");
  const banner = page.getByRole("complementary").filter({ hasText: "Your September is ready" });
  service.controls.fail({ path: "/v1/recap/2026-09/seen", how: { kind: "refuse", status: 503 } });
  await banner.getByRole("button", { name: "Close" }).click();
  // Awaited before the second click, so that the click meets the banner after it has come back and
  // not while the first save is still running.
  await expect(page.getByText("Service unavailable")).toBeVisible();
  await banner.getByRole("button", { name: "Close" }).click();
  await expect(banner).toBeHidden();
  await page.reload();
  // A banner that hasn't been drawn yet counts as hidden, too. The heading shows that the feed is
  // there before its absence is judged.
  await expect(heading(page, "Feed")).toBeVisible();
  await expect(banner).toBeHidden();
});
