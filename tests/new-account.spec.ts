/*
 * Takes a newcomer from the first sign-in through confirming the address, terms, name, language
 * and time zone to the chat. In every test the account is created anew before the first step, and
 * its access token is kept in `token` for requests made past the screens. Codes and links are read
 * from the mails that the test service has recorded. The later tests cover the ways aside: the
 * mailed link, limits on attempts, and starting over with another address.
 */
import { expect, type Page } from "@playwright/test";
import { alert, button, enterAsNewcomer, expectInOrder, heading, paste, test } from "./journey";
import { latestMail, newcomer, type TestService } from "./service";

/**
 * Set again before each test and read by `confirmAddress`, which therefore works only once the
 * newcomer has entered.
 */
let token: string;
test.beforeEach(async ({ page, service }) => {
  token = await enterAsNewcomer(page, service);
});

/**
 * Confirms the address by a direct request, for a test whose subject begins after that screen. It
 * must run before the page is opened, which would otherwise show the code's form.
 */
async function confirmAddress(page: Page, service: TestService) {
  const { code } = latestMail(service, newcomer.email);
  const headers = { Authorization: `Bearer ${token}` };
  const answer = await page.request.post("/v1/auth/email/verify", { headers, data: { code } });
  expect(answer.ok()).toBe(true);
}

test("a newcomer confirms the address by the mailed code", async ({ page, service }) => {
  await page.goto("/chat");
  await expect(page.getByLabel("Code from the email")).toBeFocused();
  // Five digits are one too few, so the form itself objects. The sixth zero, typed below, takes
  // that message away, and only then does Enter bring the refusal of a complete but wrong code.
  await page.keyboard.type("00000");
  await page.keyboard.press("Enter");
  await expect(alert(page, "The code is 6 digits")).toBeVisible();
  await page.keyboard.type("0");
  await expect(page.getByRole("alert")).toHaveCount(0);
  await page.keyboard.press("Enter");
  await expect(alert(page, "That code didn't work.")).toBeVisible();
  // The refused code is cleared, so the right one can be pasted without deleting anything first.
  await expect(page.getByLabel("Code from the email")).toHaveValue("");
  await expectInOrder(page);
  await paste(page, latestMail(service, newcomer.email).code ?? "");
  await page.keyboard.press("Enter");
  await page.getByRole("link", { name: "Continue" }).click();
  await expect(heading(page, "What should ORVIK call you?")).toBeVisible();
});

test("a newcomer arrives after terms, name, language and time zone, however often the token is renewed", async ({
  page,
  service,
}) => {
  const { controls } = service;
  await confirmAddress(page, service);
  // Has to be asked for before the chat is opened, so that the terms come up as the newcomer's
  // next step.
  controls.askConsent(newcomer.email, "sign_up");
  await page.goto("/chat");
  await expect(heading(page, "One last step")).toBeVisible();
  await expect(button(page, "Continue")).toBeDisabled();
  await page.getByRole("checkbox").check();
  await expectInOrder(page);
  // Tokens are expired right before each of the three forms is sent. Each submission must then
  // renew the token and still go through, without losing what was entered.
  controls.expireAccessTokens();
  await button(page, "Continue").click();

  // A name of spaces alone counts as empty, while the spaces around " Nour " are accepted and
  // don't appear in the greeting.
  await page.getByLabel("Name").fill("   ");
  await button(page, "Continue").click();
  await expect(alert(page, "Enter your name")).toBeVisible();
  await expectInOrder(page);
  await page.getByLabel("Name").fill(" Nour ");
  controls.expireAccessTokens();
  await button(page, "Continue").click();

  await expect(heading(page, "Hi, Nour!")).toBeVisible();
  await page.getByRole("combobox", { name: "Time zone" }).click();
  await expectInOrder(page);
  await page.getByPlaceholder("City or offset…").fill("new york");
  await page.keyboard.press("Enter");
  // The picker must have closed before the next one is opened.
  await expect(page.getByPlaceholder("City or offset…")).toHaveCount(0);
  await expect(page.getByRole("combobox", { name: "Time zone" })).toHaveText(/America\/New_York$/);
  await page.getByRole("combobox", { name: "Language" }).click();
  await page.getByRole("option", { name: "Russian" }).click();
  controls.expireAccessTokens();
  await button(page, "Let's go").click();

  await expect(page).toHaveURL("/chat?onboard=sources");
  // The heading is already in Russian, which shows that the language chosen one step earlier has
  // taken effect.
  await expect(heading(page, "Чем вы пользуетесь?")).toBeVisible();
});

test("a newcomer arrives by keyboard alone, in Arabic, on a small screen", async ({ page, service }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await page.goto("/chat?lng=ar");
  await expect(heading(page, "أكّد بريدك الإلكتروني")).toBeVisible();
  await expectInOrder(page);
  // Nothing is clicked in this test: typing works only because the code's field has the focus when
  // the screen opens.
  await page.keyboard.type(latestMail(service, newcomer.email).code ?? "");
  await page.keyboard.press("Enter");
  await expect(page.getByRole("link", { name: "متابعة" })).toBeFocused();
  await page.keyboard.press("Enter");

  await expect(heading(page, "بماذا يناديك ORVIK؟")).toBeVisible();
  await page.keyboard.press("Tab");
  await page.keyboard.type("نور");
  await page.keyboard.press("Enter");
  await expect(heading(page, "أهلًا نور!")).toBeFocused();
  await expectInOrder(page);
  // Three presses of Tab lead from the heading to the button that finishes. Another focusable
  // element in between would make Enter land on the wrong one.
  await page.keyboard.press("Tab");
  await page.keyboard.press("Tab");
  await page.keyboard.press("Tab");
  await page.keyboard.press("Enter");
  await expect(page).toHaveURL("/chat?onboard=sources");
});

test("a newcomer sees that the address was confirmed by the mailed link", async ({
  page,
  context,
  service,
}) => {
  await page.goto("/auth/verify-email");
  await expect(heading(page, "Confirm your email")).toBeVisible();
  const { link = "", code = "" } = latestMail(service, newcomer.email);
  // Stays in the same context, so both tabs belong to the same signed-in newcomer.
  const elsewhere = await context.newPage();
  await elsewhere.goto(link);
  await expect(elsewhere.getByLabel("Code from the email")).toHaveValue(code);
  // Opening the link only fills in the code, which is then gone from the address. Confirming still
  // takes the button.
  await expect(elsewhere).toHaveURL("/auth/verify-email");
  await button(elsewhere, "Confirm").click();
  await expect(heading(elsewhere, "Email confirmed")).toBeVisible();
  // The first tab was not touched or reloaded, so it has to learn of the confirmation by itself.
  await expect(heading(page, "Email confirmed")).toBeVisible();
});

test("a newcomer waits out the limits of the code and keeps what was typed", async ({
  page,
  clock,
  service,
}) => {
  await page.goto("/auth/verify-email");
  const how = { kind: "refuse", status: 429, retryAfterSeconds: 42 } as const;
  service.controls.fail({ path: "/v1/auth/email/verify", how });
  await page.getByLabel("Code from the email").fill("123456");
  await page.keyboard.press("Enter");
  // The wait starts at 42 seconds. The pattern accepts 30 to 49, so a few seconds may pass before
  // the button is read.
  await expect(button(page, /^Try again in [34]\ds$/)).toBeDisabled();
  await expect(page.getByLabel("Code from the email")).toHaveValue("123456");
  // 43 seconds are one more than the wait of 42, so the button must be free again.
  await clock.runFor(43_000);
  await expect(button(page, "Confirm")).toBeEnabled();

  await button(page, "Send the code again").click();
  await expect(page.getByText("Code sent again")).toBeVisible();
  await expect(page.getByLabel("Code from the email")).toHaveValue("");
  await expect(button(page, /^You can resend in \d+s$/)).toBeDisabled();
  // The first mail came with the new account, the second from the button.
  expect(service.controls.mails(newcomer.email)).toHaveLength(2);
});

test("a newcomer starts over with another address in the same language, in every tab", async ({
  page,
  context,
}) => {
  await page.goto("/auth/verify-email?lng=ar");
  const elsewhere = await context.newPage();
  // No language is given here, so the Arabic heading shows that the choice made in the first tab
  // holds for the other too.
  await elsewhere.goto("/auth/verify-email");
  await expect(heading(elsewhere, "أكّد بريدك الإلكتروني")).toBeVisible();
  await button(page, "عنوان خاطئ؟ استخدم عنوانًا آخر").click();
  await expect(heading(page, "إنشاء حساب")).toBeVisible();
  // Starting over ends the session for both tabs, but only the one where the button was pressed
  // goes on to the new account.
  await expect(heading(elsewhere, "تسجيل الدخول")).toBeVisible();
  await page.goto("/chat");
  await expect(heading(page, "تسجيل الدخول")).toBeVisible();
});
