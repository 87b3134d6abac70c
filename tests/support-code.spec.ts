/*
 * Follows a six-digit support code through the ways it can end: it runs out after ten minutes of
 * the page's clock, is hidden by hand, or is refused by the service before it appears.
 */
import { expect } from "@playwright/test";
import { button, enterAsMaya, test } from "./journey";

test("a code for the support is shown as long as it is good", async ({ page, context, clock, service }) => {
  await context.grantPermissions(["clipboard-read", "clipboard-write"]);
  await enterAsMaya(page, service);
  await page.goto("/chat?settings=security");
  const code = page.getByText(/^\d{6}$/);
  await button(page, "Get a code").click();
  // The countdown may have ticked already, so 10:00 and 9:50 to 9:59 all pass.
  await expect(page.getByText(/^(10:00|9:5\d)$/)).toBeVisible();
  await expect(button(page, "Copy the code")).toBeFocused();
  await page.keyboard.press("Enter");
  await expect(button(page, "Code copied")).toBeVisible();
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(await code.innerText());
  // Nothing is pressed here: the code has to leave when the page's own timers come due.
  await clock.runFor(10 * 60_000);
  await expect(code).toHaveCount(0);

  await button(page, "Get a code").click();
  await button(page, "Hide the code").click();
  await expect(code).toHaveCount(0);
  const refusal = { kind: "refuse", status: 429, code: "support_code_limited" } as const;
  service.controls.fail({ path: "/v1/auth/web/me/support-code", how: refusal });
  await button(page, "Get a code").click();
  await expect(page.getByText("Too many support codes.")).toBeVisible();
});
