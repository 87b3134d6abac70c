/*
 * Drives the password form of the security settings against a test service, and checks what the
 * page says as well as which password signs in afterwards. Where a test has to act while the page
 * still waits, holdAnswer keeps the answer to the change back until release is called. The steps
 * build on each other: refused attempts leave the password as it was, so a later one can still
 * give the sample person's as the current one.
 */
import { expect, type Page } from "@playwright/test";
import { holdAnswer } from "./held-answer";
import { alert, button, enterAsMaya, expectInOrder, test } from "./journey";
import type { TestService } from "./service";

const changePath = "/v1/auth/web/password/change";
const next = "quiet-harbour-77";

/**
 * Each default takes over the argument before it: fillIn(page, "amber") puts quiet-harbour-77 into
 * both new fields, a third argument goes into both as well, and a fourth makes them differ.
 */
async function fillIn(page: Page, current: string, wanted = next, again = wanted) {
  await page.getByLabel("Current password", { exact: true }).fill(current);
  // Labels are matched by part and regardless of case, so without exact this would find "Confirm
  // new password" too and fail on two matches.
  await page.getByLabel("New password", { exact: true }).fill(wanted);
  await page.getByLabel("Confirm new password").fill(again);
}

/** Whether a password opens the sample account, tried elsewhere. */
async function opens({ url, samplePerson }: TestService, password: string) {
  // Sent from the test process, so no cookie of the browser takes part. The password stands after
  // the spread and thereby replaces the sample person's own.
  const { ok } = await fetch(`${url}/v1/auth/login`, {
    method: "POST",
    headers: { "Content-Type": "application/json" },
    body: JSON.stringify({ ...samplePerson, password }),
  });
  return ok;
}

test("a new password leaves every tab signed in, and the old one is dead", async ({
  page,
  context,
  service,
}) => {
  const { password } = service.samplePerson;
  await enterAsMaya(page, service);
  const tab = await context.newPage();
  await tab.goto("/chat?settings=security");
  await page.goto("/chat?settings=security");
  await fillIn(page, password, password);
  await expect(alert(page, "The new password is the same as the current one")).toBeVisible();
  await fillIn(page, password, next, "quiet");
  // Filling leaves the focus in the confirmation field, so Enter submits the form from there.
  await page.keyboard.press("Enter");
  await expect(alert(page, "Passwords don't match")).toBeVisible();
  await fillIn(page, "amber");
  await button(page, "Change password").click();
  await expect(alert(page, "The current password is incorrect")).toBeVisible();
  await expectInOrder(page);

  await fillIn(page, password);
  // Set up before the click, or the answer could slip past it.
  const answer = await holdAnswer(page, changePath);
  await button(page, "Change password").click();
  // Puts the online events after the service's answer but before the page gets it, which is when
  // the tabs still use the ended token.
  await answer.given;
  // The token that these requests carry has ended with the old session.
  for (const one of [page, tab]) await one.evaluate(() => dispatchEvent(new Event("online")));
  answer.release();
  await expect(page.getByRole("status").filter({ hasText: "Password updated" })).toBeVisible();
  await expect(page.getByLabel("Current password", { exact: true })).toHaveValue("");
  // Leaving a field that success has emptied must not bring up a complaint about it.
  await page.getByLabel("Confirm new password").focus();
  await page.keyboard.press("Tab");
  await expect(page.getByRole("alert")).toHaveCount(0);
  for (const one of [page, tab]) {
    // A reload makes each tab prove its session anew, instead of showing what was on the screen
    // already.
    await one.reload();
    await expect(button(one, "Change password")).toBeVisible();
  }
  // Both halves count: a service that refused every login would satisfy the first alone.
  expect([await opens(service, password), await opens(service, next)]).toEqual([false, true]);
});

test("whoever closes the settings too soon hears by a notice what became of the change", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  // The refused change comes first, because the accepted one replaces the password that its round
  // gives as the current one.
  for (const [current, notice] of [
    ["amber", "The current password is incorrect"],
    [service.samplePerson.password, "Password updated"],
  ] as const) {
    await page.goto("/chat?settings=security");
    await fillIn(page, current);
    const answer = await holdAnswer(page, changePath);
    await button(page, "Change password").click();
    await answer.given;
    await page.keyboard.press("Escape");
    // The dialog has to be gone before the release, so that the notice can't be the form's own
    // message.
    await expect(page.getByRole("dialog")).toHaveCount(0);
    answer.release();
    await expect(page.getByText(notice)).toBeVisible();
  }
});

test("whoever never hears whether the password was changed is told what became of it", async ({
  page,
  service,
}) => {
  const { email, password } = service.samplePerson;
  await enterAsMaya(page, service);
  await page.goto("/chat?settings=security");
  service.controls.fail({ path: changePath, how: { kind: "refuse", status: 503 } });
  await fillIn(page, password);
  await button(page, "Change password").click();
  await expect(alert(page, "Service unavailable.")).toBeVisible();

  // It was changed, and the new session got lost together with the answer.
  await page.route(`**${changePath}`, async (route) => {
    // These headers include the cookies, so the service takes the request sent from here for the
    // page's own.
    const headers = { ...(await route.request().allHeaders()) };
    await fetch(service.url + changePath, {
      method: "POST",
      headers,
      body: route.request().postData(),
    });
    await route.abort();
  });
  // Nothing is filled in again, so the form must have kept its passwords through the 503.
  await button(page, "Change password").click();
  await expect(page.getByText("Password updated")).toBeVisible();
  await page.getByLabel("Email").fill(email);
  await page.getByLabel("Password", { exact: true }).fill(next);
  await button(page, "Sign in").click();
  await expect(button(page, "Change password"), "back in the settings").toBeVisible();
});
