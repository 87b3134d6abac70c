/*
 * Drives the card feedback page in a browser, against a service that the tests can also question
 * directly, to check what keys, buttons and links do to notes and their lessons. Each test signs
 * somebody in before it opens the page, and the keyboard test first fills the list by dismissing
 * cards over HTTP. Results are read from the page's text and link counts, and in one test from the
 * service's record of requests. A key acts on the note that is shown at that moment, so steps wait
 * for a note's text before the next key.
 */
import { expect } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { keepChoices } from "./browser";
import { button, enterAs, expectInOrder, test } from "./journey";
import type { TestService } from "./service";

const { amina, jonas } = cast;

test.use({ host: "admin.localhost" });

/** How the service answered each decision. */
const decisions = ({ controls }: TestService) =>
  controls.requests().flatMap(({ path, status }) => (path.endsWith("/decide") ? status : []));

/** Maya dismisses so many of her cards, and writes why. */
async function dismissCards({ url, samplePerson }: TestService, count: number) {
  // Sends one JSON request and fails the test, naming the path, if the answer isn't a success. The
  // token is left out only for the login, which is what provides it.
  async function ask(method: string, path: string, token?: string, body?: object) {
    const headers = {
      "Content-Type": "application/json",
      ...(token && { Authorization: `Bearer ${token}` }),
    };
    // Without a body this stays undefined, since fetch refuses a GET that has one.
    const answer = await fetch(url + path, { method, headers, body: body && JSON.stringify(body) });
    expect(answer.ok, path).toBe(true);
    // A 204 has no body, and parsing it as JSON would throw.
    return answer.status === 204 ? null : answer.json();
  }
  const { access_token: token } = await ask("POST", "/v1/auth/login", undefined, samplePerson);
  const cards: { id: string; state: string }[] = await ask("GET", "/v1/proposals?state=recent", token);
  // Takes at most `count` cards. With fewer new ones nothing fails here, but the caller then waits
  // in vain for its highest reason.
  const open = cards.filter(({ state }) => state === "new").slice(0, count);
  // Dismissed one after another, so that "Reason 1" is the oldest note and the last reason the
  // newest, which the page shows first.
  for (const [index, { id }] of open.entries()) {
    const note = `Reason ${index + 1}`;
    await ask("POST", `/v1/proposals/${id}/dismiss`, token, { reason: "other", note });
  }
}

// In Arabic the arrows swap sides, and the counts are written in Arabic digits. The expected
// counts are the same: 14 taught and 12 denied.
for (const [language, forward, back, taught, denied] of [
  ["en", "ArrowRight", "ArrowLeft", "14", "12"],
  ["ar", "ArrowLeft", "ArrowRight", "١٤", "١٢"],
] as const) {
  test(`twenty notes are reviewed by keyboard alone, in ${language}`, async ({ page, service }) => {
    service.controls.assistant.setPace(0);
    await dismissCards(service, 20);
    const headers = { Authorization: `Bearer ${await enterAs(page, service, amina)}` };
    await page.request.patch(`${service.url}/v1/me`, { headers, data: { language } });
    await keepChoices(page, { language, arabicDigits: "arab" });
    await page.goto("/card-feedback");
    const main = page.getByRole("main");
    // Found by its shortcut and not by its label, so that one locator serves both languages.
    const approve = page.locator("button[aria-keyshortcuts=A]");
    await expect(main).toContainText("Reason 20");
    await page.keyboard.press(forward);
    await expect(main).toContainText("Reason 19");
    await page.keyboard.press(back);
    // Counts down from the newest. That also keeps the check by substring clear: "Reason 1" is
    // part of "Reason 19" too, but 10 to 19 are decided by then.
    for (let reason = 20; reason > 0; reason--) {
      await expect(main).toContainText(`Reason ${reason}`);
      // A first lesson is drafted by itself.
      await expect(approve).toBeEnabled();
      // Ten even reasons are approved and ten odd ones denied. On top of the 4 taught and 2 denied
      // notes of the sample, that makes 14 and 12.
      await page.keyboard.press(reason % 2 ? "d" : "a");
    }
    await expect(main).toContainText("Samir never writes back");
    await expect(page.locator('main a[href*="status=everyone"]')).toContainText(taught);
    await expect(page.locator('main a[href*="status=denied"]')).toContainText(denied);
    await expectInOrder(page);
  });
}

test("no key decides while it does something else", async ({ page, service }) => {
  await enterAs(page, service, amina);
  await page.goto("/card-feedback");
  const lesson = page.getByRole("textbox", { name: "Lesson" });
  await expect(lesson).toHaveValue(/^Don't ask/);
  const { keyboard } = page;

  await lesson.fill("");
  // Typed key by key, because `fill` sends no key presses. The text holds both deciding letters.
  await lesson.pressSequentially("A day");
  await expect(lesson).toHaveValue("A day");

  const kinds = page.getByRole("combobox", { name: "Card kind" });
  await kinds.focus();
  // Here the letter picks a kind in the focused list, and the address proves that the key got
  // there.
  await keyboard.press("d");
  await expect(page).toHaveURL(/kind=deadline/);
  await keyboard.press("Enter");
  // Brings back all kinds, so that the first note is the same as before when it is checked below.
  await page.getByRole("option", { name: "All card kinds" }).click();

  await button(page, "Card details").click();
  await keyboard.press("a");
  await keyboard.press("ArrowRight");
  await keyboard.press("Escape");
  await expect(page.getByRole("dialog")).toHaveCount(0);
  for (const combination of ["Alt+d", "Control+d", "Meta+a"]) await keyboard.press(combination);
  await expect(page.getByRole("main")).toContainText("Samir never writes back");
  expect(decisions(service)).toEqual([]);

  await keyboard.down("d");
  // Playwright sends a further `down` without an `up` as a repeat, as a held key does. Only the
  // first press may decide.
  for (let repeat = 0; repeat < 5; repeat++) await keyboard.down("d");
  await expect(page.getByRole("main")).toContainText("أراها كل صباح");
  // One more repeat once the next note is shown: a key that is still held mustn't deny that one
  // too.
  await keyboard.down("d");
  await keyboard.up("d");
  // Six notes were pending, and one is decided.
  await expect(page.getByRole("main")).toContainText("1 / 5");
  expect(decisions(service)).toEqual([204]);
});

test("who decides second learns that the note has moved, and it isn't taken away from under them", async ({
  page,
  elsewhere,
  service,
}) => {
  const address = `${service.url.replace("localhost", "admin.localhost")}/card-feedback`;
  await enterAs(page, service, amina);
  await enterAs(elsewhere, service, jonas);
  await page.goto(address);
  await elsewhere.goto(address);
  const [hers, his] = [page.getByRole("main"), elsewhere.getByRole("main")];
  await expect(his).toContainText("Samir never writes back");
  await button(page, "Next note").click();
  await expect(hers).toContainText("أراها كل صباح");
  await page.keyboard.press("a");
  await expect(page.getByText("Taught everyone's ORVIK.")).toBeVisible();

  // His own decision leads him to the note that she has decided on, and has the list read anew.
  await elsewhere.keyboard.press("d");
  // Six pending notes, less the one that she approved and the one that he denied.
  await expect(his.getByRole("link", { name: "Pending 4" })).toBeVisible();
  await expect(his).toContainText("أراها كل صباح");
  await his.getByRole("textbox", { name: "Lesson" }).fill("A better rule.");
  await button(elsewhere, "Approve").click();
  await expect(elsewhere.getByText(/^This changed a moment ago/)).toBeVisible();
  await expect(his).toContainText("The deadline was for the other team.");

  // Her approval stands, as the fifth beside the sample's four, and his refused one changed
  // nothing.
  await his.getByRole("link", { name: "Taught everyone 5" }).click();
  await expect(his).toContainText("أراها كل صباح");
  await button(elsewhere, "Revoke and deny").click();
  // The sample's two, his first denial and this one.
  await expect(his.getByRole("link", { name: "Denied 4" })).toBeVisible();
});

test("a lesson is revoked once it was asked about, and its note moves to the denied ones", async ({
  page,
  service,
}) => {
  await enterAs(page, service, amina);
  await page.goto("/card-feedback?view=lessons&scope=person");
  const lesson = "Reckon with the tram on the way to appointments in town.";
  await button(page, `Revoke the lesson «${lesson}»`).click();
  // With the focus on Cancel, a second Enter by mistake revokes nothing.
  await expect(button(page, "Cancel")).toBeFocused();
  await button(page, "Revoke lesson").click();
  await expect(page.getByText("Lesson revoked. Its feedback moved to Denied.")).toBeVisible();
  await expect(page.getByRole("listitem").filter({ hasText: lesson })).toHaveCount(0);
  await expectInOrder(page);
  await page.getByRole("link", { name: /^Feedback/ }).click();
  // Two were denied before, and the revoked lesson's note is the third.
  await page.getByRole("link", { name: "Denied 3" }).click();
  await button(page, "Next note").click();
  await expect(page.getByRole("main")).toContainText("I take the tram, always.");
  await expect(button(page, "Teach everyone instead")).toBeVisible();
});
