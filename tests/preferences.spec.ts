import { expect } from "@playwright/test";
import { test } from "./core-service";
import type {} from "./preferences-page";

test.describe.configure({ mode: "default" });
test.use({ pageScript: "tests/preferences-page.tsx" });

const preferencesPath = "/v1/me/preferences";
const saveFailed = "Couldn't save the setting. Please try again.";

for (const { refused, alerts, engine } of [
  { refused: "first", alerts: true, engine: true },
  { refused: "second", alerts: false, engine: false },
]) {
  test(`of two changes at once, refusing the ${refused} leaves the other in place`, async ({
    service,
    signedIn: page,
  }) => {
    const alertsSwitch = page.getByLabel("Alerts");
    const engineSwitch = page.getByLabel("Designed PDFs");
    await page.evaluate(() => showPreferences());
    await expect(alertsSwitch).toBeChecked();
    await expect(engineSwitch).not.toBeChecked();

    const patch = { path: preferencesPath, method: "PATCH" };
    if (refused === "second") service.controls.fail({ ...patch, how: { kind: "delay", ms: 300 } });
    service.controls.fail({ ...patch, how: { kind: "refuse", status: 503, afterMs: 300 } });
    await page.evaluate(() => {
      for (const input of [...document.querySelectorAll("input")].slice(0, 2)) input.click();
    });

    await expect(page.getByText(saveFailed)).toBeVisible();
    await expect(alertsSwitch).toBeEnabled();
    await expect(engineSwitch).toBeEnabled();
    await expect(alertsSwitch).toBeChecked({ checked: alerts });
    await expect(engineSwitch).toBeChecked({ checked: engine });
    const stored = await page.evaluate((path) => core.apiMutator(path), preferencesPath);
    expect(stored).toMatchObject(
      refused === "first" ? { documents_pdf_engine: "html" } : { connection_alerts: false },
    );
  });
}

test("a change shows before the service has answered", async ({ service, signedIn: page }) => {
  await page.evaluate(() => showPreferences());
  const watches = page.getByLabel("Watches");
  await expect(watches).toBeChecked();

  service.controls.fail({ path: preferencesPath, method: "PATCH", how: { kind: "stall-body" } });
  await watches.click();
  await expect(watches).not.toBeChecked();
});
