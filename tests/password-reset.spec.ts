/*
 * Walks through the reset of a forgotten password: askForLink requests the mail, latestMail reads
 * the link or code out of it, and setPassword fills in the form that these open. Refusals and the
 * age of a code are set through service.controls, whereas the countdown after too many requests
 * runs on the page's own clock.
 */
import { expect, type Page } from "@playwright/test";
import { alert, button, expectInOrder, heading, test } from "./journey";
import { latestMail } from "./service";

async function askForLink(page: Page, address: string) {
  await page.goto("/auth/forgot-password");
  await page.getByLabel("Email").fill(address);
  await button(page, "Send the link").click();
}

async function setPassword(page: Page, password: string) {
  await page.getByLabel("New password").fill(password);
  await page.getByLabel("Confirm password").fill(password);
  await button(page, "Save password").click();
}

test("a forgotten password is replaced by way of the mailed link, once", async ({ page, service }) => {
  const { email } = service.samplePerson;
  await askForLink(page, email);
  await expect(heading(page, "Check your email")).toBeFocused();
  await expectInOrder(page);

  const { link = "" } = latestMail(service, email);
  // Opened without the link first, the page has no code to work with and must say so.
  await page.goto("/auth/reset-password");
  await expect(heading(page, "This link isn't valid")).toBeVisible();
  await page.goto(link);
  // The whole address is compared, query included, so what the link carried must be gone from it
  // once the page has loaded.
  await expect(page).toHaveURL("/auth/reset-password");
  // A refused password must not use up the link, since the next attempt goes through the same one.
  await setPassword(page, "password1");
  await expect(page.getByLabel("New password")).toBeFocused();
  await expect(alert(page, "That password won't work.")).toBeVisible();
  await expectInOrder(page);
  await setPassword(page, "amber-lantern-77");
  await expect(page.getByText("Your password has been updated.")).toBeVisible();

  await page.getByLabel("Email").fill(email);
  await page.getByLabel("Password", { exact: true }).fill("amber-lantern-77");
  await button(page, "Sign in").click();
  await expect(page).toHaveURL("/chat");

  // The used link still opens the form; that it is spent comes out when a password is saved.
  await page.goto(link);
  await setPassword(page, "amber-lantern-78");
  await expect(heading(page, "This link has already been used")).toBeFocused();
});

test("a reset link tells nobody whether there is an account, and its code can be pasted until it expires", async ({
  page,
  service,
}) => {
  // Even if the service answers that there is no such account, the page has to show its neutral
  // sentence.
  service.controls.fail({
    path: "/v1/auth/password/forgot",
    how: { kind: "refuse", status: 404, code: "account_not_found" },
  });
  await askForLink(page, "nobody@example.com");
  await expect(page.getByText("If an account exists for nobody@example.com")).toBeVisible();
  await button(page, "Send it again").click();
  await expect(page.getByLabel("Email")).toHaveValue("nobody@example.com");

  await askForLink(page, service.samplePerson.email);
  await page.getByLabel("Link or code").fill("https://example.com");
  await button(page, "Continue").click();
  await expect(alert(page, "That doesn't look like a reset link or code")).toBeVisible();
  // 31 * 60 = 1860 moves the service's clock past the life of the code. The form still opens with
  // it, and the refusal follows on saving.
  service.controls.advanceClock(31 * 60);
  await page.getByLabel("Link or code").fill(latestMail(service, service.samplePerson.email).code ?? "");
  await button(page, "Continue").click();
  await setPassword(page, "amber-lantern-77");
  await expect(heading(page, "This link no longer works")).toBeFocused();
  await page.getByRole("link", { name: "Request a new link" }).click();
  await expect(heading(page, "Reset your password")).toBeVisible();
});

test("who asks for a reset link too often sees when the next one can be sent", async ({
  page,
  clock,
  service,
}) => {
  const how = { kind: "refuse", status: 429, retryAfterSeconds: 42 } as const;
  service.controls.fail({ path: "/v1/auth/password/forgot", how });
  await askForLink(page, service.samplePerson.email);
  // The pattern takes 30 to 49, so the countdown from 42 may have ticked up to twelve times before
  // this check.
  await expect(button(page, /^Try again in [34]\ds$/)).toBeDisabled();
  // In milliseconds: 43 seconds, one more than the 42 that the service asked for, so the countdown
  // has run out and the button can be pressed.
  await clock.runFor(43_000);
  await button(page, "Send the link").click();
  await expect(heading(page, "Check your email")).toBeVisible();
});
