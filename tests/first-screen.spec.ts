import { expect, type Response } from "@playwright/test";
import english from "~/client/i18n/en/auth.json" with { type: "json" };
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
  await page.addInitScript(() => {
    const look = { themePreference: "light", accentPreference: "blue" };
    localStorage.setItem("orvik-ui", JSON.stringify({ state: look, version: 6 }));
    localStorage.setItem("orvik-language", JSON.stringify({ state: { language: "ar" }, version: 0 }));
    globalThis.looks = [];
    requestAnimationFrame(function note() {
      const { lang, dir, dataset } = document.documentElement;
      looks.push([dataset.theme, dataset.accent ?? "blue", lang, dir].join(" "));
      requestAnimationFrame(note);
    });
  });
  await page.goto("/auth/login");
  await expect(page.getByRole("heading", { name: "تسجيل الدخول" })).toBeVisible();
  expect(new Set(await page.evaluate(() => looks))).toEqual(new Set(["light blue ar rtl"]));
  const texts = await Promise.all(scripts.map((script) => script.text()));
  expect(texts.filter((text) => text.includes(english["login.description"]))).toEqual([]);
});

test("pages start without a complaint on a slow machine", async ({ page }) => {
  const complaints: string[] = [];
  page.on("pageerror", ({ message }) => complaints.push(message));
  page.on("console", (message) => {
    // Nobody is signed in, which the browser reports by itself.
    const isExpected = message.location().url.endsWith("/v1/auth/web/refresh");
    if (message.type() === "error" && !isExpected) complaints.push(message.text());
  });
  const browser = await page.context().newCDPSession(page);
  await browser.send("Emulation.setCPUThrottlingRate", { rate: 6 });
  for (const address of ["/auth/login", "/auth/signup?lng=ar", "/chat", "/nowhere"]) {
    await page.goto(address);
    await expect(page.getByRole("heading", { level: 1 })).toBeVisible();
  }
  expect(complaints).toEqual([]);
});
