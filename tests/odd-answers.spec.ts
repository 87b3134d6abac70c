/*
 * Puts unknown entries and fields into the service's JSON answers on their way to the page, then
 * opens several screens and expects their familiar content still to be there.
 */
import { expect } from "@playwright/test";
import { enterAsMaya, test } from "./journey";

/** As a newer service might: each list has an entry more that this client can't read, each record a new field. */
function withNews(value: unknown): unknown {
  // Works from the inside out: `{ a: [1] }` becomes `{ a: [1, { news: true }], news: { is: "new" }
  // }`. Even an empty list gains an entry.
  if (Array.isArray(value)) return [...value.map(withNews), { news: true }];
  if (typeof value !== "object" || value === null) return value;
  const known = Object.entries(value).map(([name, one]) => [name, withNews(one)]);
  return { ...Object.fromEntries(known), news: { is: "new" } };
}

test("what a newer service adds takes away nothing that is known", async ({ page, service }) => {
  await enterAsMaya(page, service);
  await page.route("**/v1/**", async (route) => {
    const request = route.request();
    // The event stream is left alone because it stays open, and reading it to its end would hold
    // it back.
    if (request.method() !== "GET" || request.url().endsWith("/events")) return route.fallback();
    const response = await route.fetch();
    const isJson = response.ok() && response.headers()["content-type"]?.startsWith("application/json");
    // For anything but a successful JSON answer, the spread adds nothing and the response passes
    // unchanged.
    await route.fulfill({ response, ...(isJson && { json: withNews(await response.json()) }) });
  });
  for (const [screen, text] of [
    ["/feed", "Leave by"],
    ["/mail", "Samir Aziz"],
    ["/messenger", "Lina Saab"],
    ["/memory?view=list", "Omar Farouk"],
    ["/chat?settings=notifications", "Khalid Yaqoub"],
  ] as const) {
    await page.goto(screen);
    await expect(page.getByText(text).first(), screen).toBeVisible();
  }
});
