/*
 * Checks the prompt that lies over the app when the terms have changed. It can't be waved away,
 * keeps its tick when the service fails, and stays gone after a reload once the service has taken
 * the consent. Reading and accepting are then repeated in a wide and in a narrow window.
 */
import { expect } from "@playwright/test";
import { button, enterAsMaya, expectInOrder, heading, notice, test } from "./journey";

test("updated terms are accepted over the app, once the service has heard it", async ({ page, service }) => {
  const { controls, samplePerson } = service;
  await enterAsMaya(page, service);
  controls.askConsent(samplePerson.email, "updated");
  await page.goto("/chat");
  const prompt = page.getByRole("dialog", { name: "We updated our Terms" });
  await expect(prompt.getByText("In effect from Oct 29, 2026")).toBeVisible();
  // Neither Escape nor a click outside may close the prompt: the tick on the next line needs it to
  // be there still.
  await page.keyboard.press("Escape");
  await page.mouse.click(5, 5);
  await prompt.getByRole("checkbox").check();
  controls.fail({ path: "/v1/me/consent", how: { kind: "refuse", status: 503 } });
  await button(page, "Continue").click();
  await expect(notice(page, "Service unavailable")).toBeVisible();
  await expect(prompt.getByRole("checkbox")).toBeChecked();
  await expect(button(page, "Continue")).toBeEnabled();
  // The second attempt starts with expired access tokens, so it has to get the consent through in
  // spite of them, without a new sign-in by Maya.
  controls.expireAccessTokens();
  await button(page, "Continue").click();
  await expect(prompt).toHaveCount(0);
  // A fresh load asks the service again, which shows that the acceptance was stored there and not
  // just in the open page.
  await page.reload();
  await expect(heading(page, "New chat")).toBeVisible();
  await expect(prompt).toHaveCount(0);
});

for (const size of [
  { width: 1280, height: 800 },
  { width: 360, height: 640 },
]) {
  test(`updated terms can be read and accepted in a window of ${size.width} px`, async ({
    page,
    service,
  }) => {
    await page.setViewportSize(size);
    await enterAsMaya(page, service);
    service.controls.askConsent(service.samplePerson.email, "updated");
    await page.goto("/chat");
    await page.getByRole("checkbox").check();
    await expectInOrder(page);
    await button(page, "Continue").click();
    await expect(page.getByRole("dialog")).toHaveCount(0);
  });
}
