/*
 * Tests that preference switches answer at once, yet end up agreeing with what the service has
 * stored. Each test starts signed in on the preferences page, then slows, stalls or refuses PATCH
 * requests through the service's controls. Results are checked both on the switches and in the
 * stored preferences, since either could be right without the other.
 */
import { expect } from "@playwright/test";
import { enterAsMaya, test } from "./journey";
import type {} from "./pages/core";

const preferencesPath = "/v1/me/preferences";
const saveFailed = "Couldn't save the setting. Please try again.";

test.beforeEach(async ({ page, service }) => {
  await enterAsMaya(page, service);
  await page.goto("/pages/preferences.html");
});

// Both clicks flip a switch: alerts from on to off, the engine from off to on. When the first is
// refused alerts go back to on and the engine stays on. When the second is refused alerts stay off
// and the engine goes back to off.
for (const { refused, alerts, engine } of [
  { refused: "first", alerts: true, engine: true },
  { refused: "second", alerts: false, engine: false },
]) {
  test(`of two changes at once, refusing the ${refused} leaves the other in place`, async ({
    page,
    service,
  }) => {
    const alertsSwitch = page.getByLabel("Alerts");
    const engineSwitch = page.getByLabel("Designed PDFs");
    await expect(alertsSwitch).toBeEnabled();
    await expect(engineSwitch).toBeEnabled();

    const patch = { path: preferencesPath, method: "PATCH" };
    // Failures are used up in order. For "second" the first PATCH is merely delayed and the
    // refusal falls to the next one; for "first" the refusal is met straight away.
    if (refused === "second") service.controls.fail({ ...patch, how: { kind: "delay", ms: 300 } });
    service.controls.fail({ ...patch, how: { kind: "refuse", status: 503, afterMs: 300 } });
    // Both clicks happen in one go inside the page, so the second change is made before the first
    // can be answered.
    await page.evaluate(() => {
      for (const input of [...document.querySelectorAll("input")].slice(0, 2)) input.click();
    });

    await expect(page.getByText(saveFailed)).toBeVisible();
    await expect(alertsSwitch).toBeEnabled();
    await expect(engineSwitch).toBeEnabled();
    await expect(alertsSwitch).toBeChecked({ checked: alerts });
    await expect(engineSwitch).toBeChecked({ checked: engine });
    // Asks the service itself, because the switches alone wouldn't show what was saved.
    const stored = await page.evaluate((path) => core.apiMutator(path), preferencesPath);
    expect(stored).toMatchObject(
      refused === "first" ? { documents_pdf_engine: "html" } : { connection_alerts: false },
    );
  });
}

test("a change shows before the service has answered", async ({ page, service }) => {
  const watches = page.getByLabel("Watches");
  await expect(watches).toBeChecked();

  // The answer never comes to an end, so the switch can only have changed ahead of it.
  service.controls.fail({ path: preferencesPath, method: "PATCH", how: { kind: "stall-body" } });
  await watches.click();
  await expect(watches).not.toBeChecked();
});

test("one kind of notification is turned off, and the others stay as another device has set them", async ({
  page,
}) => {
  // With a list it stores that list; without one it only reads the preferences.
  const kinds = (push_kinds?: string[]) =>
    page.evaluate(
      async ([path, change]) => {
        const request = change ? { method: "PATCH", body: JSON.stringify(change) } : {};
        return core.apiMutator(path, { ...request, headers: { "Content-Type": "application/json" } });
      },
      [preferencesPath, push_kinds && { push_kinds }] as const,
    );
  await expect(page.getByLabel("Watches")).toBeChecked();
  // Changes the stored list without using the switches. If unchecking sent the list that the page
  // had loaded earlier, the other kinds would come back, and the result would not be just
  // "approval".
  await kinds(["approval", "watch"]);
  await page.getByLabel("Watches").uncheck();
  await expect.poll(() => kinds()).toMatchObject({ push_kinds: ["approval"] });
});

test("what was changed just before the page was closed is saved", async ({ page, context, service }) => {
  const headers = { Authorization: `Bearer ${await enterAsMaya(page, service)}` };
  await expect(page.getByLabel("Watches")).toBeEnabled();
  // The delay of a second keeps the save under way while the page is closed.
  service.controls.fail({ path: preferencesPath, method: "PATCH", how: { kind: "delay", ms: 1000 } });
  await page.evaluate(() => {
    for (const input of document.querySelectorAll("input")) input.click();
  });
  await page.close();
  // The page is gone, so the context's own request is used, with the token fetched beforehand. It
  // polls because the save may still be on its way.
  await expect
    .poll(async () => (await context.request.get(service.url + preferencesPath, { headers })).json())
    .toMatchObject({
      connection_alerts: false,
      documents_pdf_engine: "html",
      push_kinds: expect.not.arrayContaining(["watch"]),
    });
});
