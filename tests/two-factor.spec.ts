/*
 * Covers two-factor sign-in in the security settings: turning it on, renewing its recovery codes,
 * turning it off, being refused, and leaving through the browser's history. A set-up leads from
 * the secret on the page, through a code that the tests work out from it, to a list of ten
 * recovery codes. Two clocks matter here. The service's decides when a set-up expires and which
 * code is current, and the page's drives the countdown on a button.
 */
import { readFile } from "node:fs/promises";
import { expect, type Page } from "@playwright/test";
import { authenticatorCode, authenticatorStep } from "~/service/auth/authenticator";
import { alert, button, enterAsMaya, expectInOrder, test, turnOnTwoFactor } from "./journey";

const dialog = (page: Page) => page.getByRole("dialog");
const recoveryField = (page: Page) => page.getByRole("textbox", { name: "Recovery code" });
const codesIn = (page: Page) =>
  dialog(page).getByRole("list", { name: "Recovery codes" }).getByRole("listitem");

/**
 * Needs the dialog that asks for proof to be open. The code goes to whatever has the focus, so the
 * field is checked for it before the typing starts.
 */
async function proveWithRecoveryCode(page: Page, code = "") {
  await button(page, "Use a recovery code instead").click();
  await expect(recoveryField(page)).toBeFocused();
  await page.keyboard.type(code);
  await page.keyboard.press("Enter");
}

test("two-factor sign-in is turned on, also after a set-up that took too long", async ({ page, service }) => {
  const { controls } = service;
  await enterAsMaya(page, service);
  await page.goto("/chat?settings=security");
  await button(page, "Set up").click();
  await expect(dialog(page).getByRole("img", { name: "QR code for your authenticator app" })).toBeVisible();
  await expectInOrder(page);
  // Eleven minutes, or 660 seconds, on the service's clock are enough for the set-up begun above
  // to expire.
  const expirySeconds = 11 * 60;
  controls.advanceClock(expirySeconds);
  // Nothing is pressed after this: the sixth digit sends the code by itself, as it does for the
  // right code further down.
  await page.getByLabel("Code from the app").fill("000000");
  await expect(button(page, "Start again")).toBeFocused();
  await page.keyboard.press("Enter");
  await expect(alert(page, "This set-up has expired.")).toHaveCount(0);

  const secret = await dialog(page).getByRole("code").innerText();
  // The secret is shown with blanks, which have to go before a code is worked out from it. The
  // step must come from the service's clock, as that has been moved on and a code from another
  // time wouldn't match.
  const code = authenticatorCode(secret.replaceAll(" ", ""), authenticatorStep(controls.now()));
  await page.getByLabel("Code from the app").fill(code);
  await expect(codesIn(page)).toHaveCount(10);
  await expectInOrder(page);
  const codes = await codesIn(page).allTextContents();
  // The wait begins before the click, or a download that starts at once could be missed. It is
  // awaited only afterwards, since nothing would happen until the click.
  const download = page.waitForEvent("download");
  await button(page, "Download as text").click();
  const file = await download;
  expect(file.suggestedFilename()).toBe("orvik-recovery-codes.txt");
  expect(await readFile(await file.path(), "utf8")).toBe(
    `ORVIK recovery codes\nEach code signs you in once. Keep them somewhere safe.\n\n${codes.join("\n")}\n`,
  );
  // The codes can't be dismissed by accident: Escape leaves them standing, there is no Close
  // button, and Done waits for the tick.
  await page.keyboard.press("Escape");
  await expect(button(page, "Close")).toHaveCount(0);
  await expect(button(page, "Done")).toBeDisabled();
  await page.getByRole("checkbox").check();
  await button(page, "Done").click();
  await expect(page.getByText("On. 10 recovery codes left.")).toBeVisible();
  const starts = controls.requests().filter(({ path }) => path === "/v1/auth/mfa/totp");
  expect(starts, "set-ups begun: the first and its renewal").toHaveLength(2);
});

test("two-factor sign-in gets new recovery codes in place of the old, and is turned off", async ({
  page,
  service,
}) => {
  // Two of the old codes are needed: the first is spent on the renewal, the second stays unused
  // until after it.
  const [first, second] = await turnOnTwoFactor(service);
  await enterAsMaya(page, service);
  await page.goto("/chat?settings=security");
  await button(page, "New recovery codes").click();
  await proveWithRecoveryCode(page, first);
  await expect(codesIn(page)).toHaveCount(10);
  const [renewed = ""] = await codesIn(page).allTextContents();
  await page.getByRole("checkbox").check();
  await button(page, "Done").click();
  await expect(codesIn(page)).toHaveCount(0);

  await button(page, "Turn off").click();
  // This code was never used, so its refusal shows that the renewal made the whole old set void.
  await proveWithRecoveryCode(page, second);
  await expect(alert(page, "That recovery code didn't work.")).toBeVisible();
  // The refused code is cleared away and the field keeps the focus, which is why the next code can
  // be typed without a click.
  await expect(recoveryField(page)).toHaveValue("");
  await page.keyboard.type(renewed);
  await page.keyboard.press("Enter");
  await expect(page.getByText("Two-factor sign-in is off.")).toBeVisible();
  await expect(button(page, "Set up")).toBeFocused();
});

test("two-factor sign-in can't be set up by a session that has grown old, nor too often", async ({
  page,
  clock,
  service,
}) => {
  await enterAsMaya(page, service);
  await page.goto("/chat?settings=security");
  const path = "/v1/auth/mfa/totp";
  service.controls.fail({ path, how: { kind: "refuse", status: 429, retryAfterSeconds: 30 } });
  await button(page, "Set up").click();
  // The countdown starts at 30 and may have ticked before it is looked at, so a pattern for 20 to
  // 39 is used.
  await expect(button(page, /^Try again in [23]\d seconds$/)).toBeDisabled();
  // One second more than the wait that was asked for, so that the button is free again.
  await clock.runFor(31_000);
  service.controls.fail({ path, how: { kind: "refuse", status: 403, code: "mfa_reauth_required" } });
  await button(page, "Try again").click();
  await button(page, "Sign in again").click();
  await expect(page).toHaveURL("/auth/login");
});

test("whoever goes back from the recovery codes finds two-factor sign-in turned on", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  // The settings are reached by clicks and not by their address, so that the history holds entries
  // of the app for the steps back below.
  await page.goto("/feed");
  await page.getByRole("link", { name: "New chat" }).first().click();
  await expect(page).toHaveURL(/chat/);
  await page.getByRole("button", { name: /^Account menu/ }).click();
  await page.getByRole("menuitem", { name: "Open settings" }).click();
  await button(page, "Security").click();
  await button(page, "Set up").click();
  const secret = (await page.getByRole("code").innerText()).replaceAll(" ", "");
  const code = authenticatorCode(secret, authenticatorStep(service.controls.now()));
  await page.getByLabel("Code from the app").fill(code);
  await expect(page.getByRole("list", { name: "Recovery codes" })).toBeVisible();
  // One step doesn't take the codes away, as Escape doesn't either.
  await page.goBack();
  await expect(page.getByRole("list", { name: "Recovery codes" })).toBeVisible();
  // Two steps at once do leave the settings. Coming back by the same two must show two-factor
  // sign-in as on, not a set-up begun anew.
  await page.evaluate(() => history.go(-2));
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await page.evaluate(() => history.go(2));
  await expect(button(page, "New recovery codes")).toBeVisible();
});
