/*
 * Holds a page to its start: what its first frames look like, which scripts it fetches, and how it
 * gets along when scripts are refused or the processor is slow. Choices, init scripts, listeners
 * and routes are set before `page.goto`, because they must be there when the document is first
 * asked for. The two tests about lost answers then lift their routes and expect the page to
 * recover without a reload by the test.
 */
import { expect, type Response } from "@playwright/test";
import english from "~/client/i18n/en/auth.json" with { type: "json" };
import { keepChoices, noteComplaints } from "./browser";
import { test } from "./journey";

declare global {
  /** What the document looked like in each frame. */
  var looks: string[];
}

test("the page starts in the user's look and language and loads no other", async ({ page }) => {
  const scripts: Response[] = [];
  page.on("response", (response) => {
    if (response.request().resourceType() === "script") scripts.push(response);
  });
  await keepChoices(page, { themePreference: "light", accentPreference: "blue", language: "ar" });
  await page.addInitScript(() => {
    globalThis.looks = [];
    // Starts before the page's own scripts and books itself again in each frame, so that a wrong
    // look is recorded even if it is soon put right.
    requestAnimationFrame(function note() {
      const { lang, dir, dataset } = document.documentElement;
      looks.push([dataset.theme, dataset.accent ?? "blue", lang, dir].join(" "));
      requestAnimationFrame(note);
    });
  });
  await page.goto("/auth/login");
  await expect(page.getByRole("heading", { name: "تسجيل الدخول" })).toBeVisible();
  // A set drops repeats, so sixty equal frames make one entry, while a single frame in another
  // theme or direction adds a second and fails.
  expect(new Set(await page.evaluate(() => looks))).toEqual(new Set(["light blue ar rtl"]));
  const texts = await Promise.all(scripts.map((script) => script.text()));
  expect(texts.filter((text) => text.includes(english["login.description"]))).toEqual([]);
});

test("English stands in for texts that can't be had, until they come by themselves", async ({ page }) => {
  let starts = 0;
  page.on("load", () => {
    starts += 1;
  });
  await keepChoices(page, { language: "ru" });
  await page.route("**/assets/*.js", async (route) => {
    const response = await route.fetch();
    // Nine Cyrillic letters in a row mark a script with Russian texts; a lone “Русский”, with
    // seven, would not.
    const isRussian = /\p{Script=Cyrillic}{9}/u.test(await response.text());
    await route.fulfill(isRussian ? { status: 404 } : { response });
  });
  await page.goto("/auth/login");
  await expect(page.getByRole("heading", { name: "Sign in" })).toBeVisible();
  await expect(page.locator("html")).toHaveAttribute("lang", "en");
  await page.unrouteAll({ behavior: "wait" });
  await expect(page.getByRole("heading", { name: "Вход" })).toBeVisible();
  await expect(page.locator("html")).toHaveAttribute("lang", "ru");
  expect(starts).toBe(1);
});

for (const [name, file] of [
  ["its own code", "main"],
  ["its first texts", "common"],
] as const) {
  test(`a page that loses the service before it has ${name} starts when there are answers again`, async ({
    page,
  }) => {
    const refused: string[] = [];
    await page.route("**", (route) => {
      const address = route.request().url();
      // Lets requests pass until the first one for the named file. From then on whatever is asked
      // for is refused, as with a lost connection.
      if (refused.length === 0 && !address.includes(`/assets/${file}-`)) return route.fallback();
      refused.push(address);
      return route.abort();
    });
    await page.goto("/auth/login");
    // Counts the refusals of the address that was refused last, so more than 2 means that one
    // address was asked for at least three times.
    const timesTried = () => refused.filter((address) => address === refused.at(-1)).length;
    await expect.poll(timesTried).toBeGreaterThan(2);
    await page.unrouteAll({ behavior: "wait" });
    await expect(page.getByRole("heading", { name: "Sign in" })).toBeVisible();
  });
}

test("pages start without a complaint on a slow machine", async ({ page }) => {
  const complaints = noteComplaints(page.context());
  const browser = await page.context().newCDPSession(page);
  await browser.send("Emulation.setCPUThrottlingRate", { rate: 6 });
  for (const address of ["/auth/login", "/auth/signup?lng=ar", "/chat", "/nowhere"]) {
    await page.goto(address);
    await expect(page.getByRole("heading", { level: 1 })).toBeVisible();
  }
  expect(complaints).toEqual([]);
});
