/*
 * Spends the working day in a browser once for each language, and supplies the one part that
 * spendDay leaves to its caller: noting a thought without a connection. The language is set in
 * Maya's account and in the browser's choices before the app is opened.
 */
import { expect } from "@playwright/test";
import { keepChoices } from "./browser";
import { button, enterAsMaya, test } from "./journey";
import { textsIn } from "./texts";
import { earlyMorning, languages, spendDay } from "./working-day";

test.use({ now: earlyMorning, isGreeted: false });

for (const language of languages) {
  test(`a working day, ${language}`, async ({ clock, context, page, service }) => {
    const headers = { Authorization: `Bearer ${await enterAsMaya(page, service)}` };
    await page.request.patch("/v1/me", { headers, data: { language } });
    await keepChoices(context, { language });
    await page.goto("/");
    await spendDay({
      page,
      service,
      language,
      clock,
      async captureOffline(thought) {
        const composer = page.getByRole("textbox");
        await composer.fill(thought);
        await composer.press("Enter");
        const retry = button(page, textsIn(language)("chat:list.retrySend"));
        await expect(retry).toBeVisible();
        // The address is taken down now because the day goes on elsewhere. The function handed
        // back finds the chat by it and sends the thought again.
        const chat = new URL(page.url()).pathname;
        return async () => {
          await page.locator(`a[href="${chat}"]`).click();
          await retry.click();
        };
      },
    });
  });
}
