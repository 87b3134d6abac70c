/*
 * Runs the shared working day once per language in the desktop application, on a simulated macOS
 * and in Dubai's time zone. Signing in and setting the language come first; spendDay then leads
 * through the day and gets from here the part that the desktop does its own way, capturing a
 * thought offline.
 */
import { expect } from "@playwright/test";
import { textsIn } from "../texts";
import { earlyMorning, languages, spendDay } from "../working-day";
import { capture, onMac } from "./capture-window";
import { builtClient, signIn, test } from "./served-desk";

test.use({ now: earlyMorning });

for (const language of languages) {
  test(`a working day, ${language}`, async ({ desk, request, service }) => {
    const preview = await desk.start({ ...onMac, ...builtClient, TZ: "Asia/Dubai" });
    const { page } = preview;
    const { clock } = page.context();
    // The page takes the service's time, and the reload makes it start under that clock.
    await clock.install({ time: service.controls.now() });
    await page.reload();
    await signIn(page, service.samplePerson);

    // A second sign-in, made directly at the service, gives the token for setting the language
    // before the page loads again.
    const login = await request.post(`${service.url}/v1/auth/login`, { data: service.samplePerson });
    const headers = { Authorization: `Bearer ${(await login.json()).access_token}` };
    await request.patch(`${service.url}/v1/me`, { headers, data: { language } });
    // The digest greets whoever opens the application in the morning.
    await page.evaluate(() => sessionStorage.clear());
    await page.reload();
    await spendDay({
      page,
      service,
      language,
      clock,
      async captureOffline(thought) {
        await capture(preview, thought);
        const text = textsIn(language);
        const composer = page.getByRole("textbox", { name: text("chat:composer.placeholder") });
        await expect(composer).toHaveValue(thought);
        // The caller gets the second half as a function to run when it sees fit: the thought must
        // still be there in a new chat, and is then sent.
        return async () => {
          await page.getByRole("link", { name: text("common:nav.newChat"), exact: true }).click();
          await expect(composer).toHaveValue(thought);
          await composer.press("Enter");
        };
      },
    });
  });
}
