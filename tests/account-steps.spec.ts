/*
 * Walks through the steps around signing in as a user meets them: confirming an address, accepting
 * terms, replacing a password, setting up a second factor and signing out. The tests act on the
 * page and steer the service through its controls, which queue failures, expire tokens, end
 * sessions and hand out the mails. Two clocks are at work: clock.runFor moves the page's
 * countdowns, controls.advanceClock the time by which the service lets codes and links expire. A
 * failure is queued before the action that is to meet it, and the same action succeeds when
 * repeated.
 */
import { readFile } from "node:fs/promises";
import { expect, type Page } from "@playwright/test";
import { authenticatorCode, authenticatorStep } from "~/service/auth/authenticator";
import { accountMenu, button, enterAsMaya, enterAsNewcomer, expectInOrder, signOut, test } from "./journey";
import { newcomer, type TestService } from "./service";

const heading = (page: Page, name: string) => page.getByRole("heading", { name });
const alert = (page: Page, text: string) => page.getByRole("alert").filter({ hasText: text });
/**
 * Doesn't wait for a mail, so call it once the page shows that the mail was asked for. Throwing
 * here names the address, where an undefined mail would fail later and less clearly.
 */
const mailTo = ({ controls }: TestService, address: string) => {
  const [mail] = controls.mails(address);
  if (!mail) throw new Error(`nothing was mailed to ${address}`);
  return mail;
};

test.describe("a new account", () => {
  // The newcomer is signed in but hasn't confirmed the address yet, which is why /chat leads to
  // the code first.
  test.beforeEach(({ page, service }) => enterAsNewcomer(page, service));

  test("arrives after address, terms, name, language and time zone", async ({ page, service }) => {
    const { controls } = service;
    // Asked for before the page is opened, so that the terms take their place between the code and
    // the name.
    controls.askConsent(newcomer.email, "sign_up");
    await page.goto("/chat");
    await expect(page.getByLabel("Code from the email")).toBeFocused();
    await page.keyboard.type("00000");
    await page.keyboard.press("Enter");
    await expect(alert(page, "The code is 6 digits")).toBeVisible();
    // The sixth digit completes "00000" to "000000". The complaint about the length goes as soon
    // as it is typed, and Enter then gets the service's own refusal.
    await page.keyboard.type("0");
    await expect(page.getByRole("alert")).toHaveCount(0);
    await page.keyboard.press("Enter");
    await expect(alert(page, "That code didn't work.")).toBeVisible();
    // The refused code has to be gone, since the right one is typed below without clearing the
    // field.
    await expect(page.getByLabel("Code from the email")).toHaveValue("");
    await expectInOrder(page);
    await page.keyboard.type(mailTo(service, newcomer.email).code ?? "");
    await page.keyboard.press("Enter");
    await page.getByRole("link", { name: "Continue" }).click();

    // Each answer counts, although the token had to be renewed for it.
    await expect(heading(page, "One last step")).toBeVisible();
    await expect(button(page, "Continue")).toBeDisabled();
    await page.getByRole("checkbox").check();
    await expectInOrder(page);
    controls.expireAccessTokens();
    await button(page, "Continue").click();

    // Spaces alone don't count as a name, and those around one are cut off: " Nour " is greeted as
    // "Hi, Nour!" further down.
    await page.getByLabel("Name").fill("   ");
    await button(page, "Continue").click();
    await expect(alert(page, "Enter your name")).toBeVisible();
    await expectInOrder(page);
    await page.getByLabel("Name").fill(" Nour ");
    controls.expireAccessTokens();
    await button(page, "Continue").click();

    await expect(heading(page, "Hi, Nour!")).toBeVisible();
    await expectInOrder(page);
    await page.getByRole("combobox", { name: "Time zone" }).click();
    await expectInOrder(page);
    // The search takes "new york" for America/New_York, whatever the capitals and the underscore.
    // Enter picks the match and closes the list.
    await page.getByPlaceholder("City or offset…").fill("new york");
    await page.keyboard.press("Enter");
    await expect(page.getByPlaceholder("City or offset…")).toHaveCount(0);
    await expect(page.getByRole("combobox", { name: "Time zone" })).toHaveText(/America\/New_York$/);
    await page.getByRole("combobox", { name: "Language" }).click();
    await page.getByRole("option", { name: "Russian" }).click();
    controls.expireAccessTokens();
    // Still found by its English label: choosing Russian in the list doesn't change this step
    // before it is sent.
    await button(page, "Let's go").click();

    await expect(page).toHaveURL("/chat?onboard=sources");
    // Looked up by the name alone, as the words around it may be in the chosen language by now.
    await expect(page.getByRole("button", { name: "Nour" })).toBeVisible();
    await expectInOrder(page);
  });

  test("arrives by keyboard alone, in Arabic, on a small screen", async ({ page, service }) => {
    await page.setViewportSize({ width: 360, height: 640 });
    await page.goto("/chat?lng=ar");
    await expect(heading(page, "أكّد بريدك الإلكتروني")).toBeVisible();
    await expectInOrder(page);
    // Nothing is clicked in this test, so each key goes to whatever the page has focused by
    // itself. A step that forgets to move the focus fails here.
    await page.keyboard.type(mailTo(service, newcomer.email).code ?? "");
    await page.keyboard.press("Enter");
    await expect(page.getByRole("link", { name: "متابعة" })).toBeFocused();
    await page.keyboard.press("Enter");

    await expect(heading(page, "بماذا يناديك ORVIK؟")).toBeVisible();
    await page.keyboard.press("Tab");
    await page.keyboard.type("نور");
    await page.keyboard.press("Enter");
    await expect(heading(page, "أهلًا نور!")).toBeFocused();
    await expectInOrder(page);
    // From the greeting, two Tabs pass the choices of language and time zone, and the third
    // reaches the button that Enter presses.
    await page.keyboard.press("Tab");
    await page.keyboard.press("Tab");
    await page.keyboard.press("Tab");
    await page.keyboard.press("Enter");
    await expect(page).toHaveURL("/chat?onboard=sources");
  });

  test("sees that its address was confirmed by the mailed link", async ({ page, context, service }) => {
    await page.goto("/auth/verify-email");
    await expect(heading(page, "Confirm your email")).toBeVisible();
    const { link = "", code = "" } = mailTo(service, newcomer.email);
    const elsewhere = await context.newPage();
    await elsewhere.goto(link);
    // The link fills the code in but doesn't confirm by itself. The address then no longer carries
    // the code, and the button still has to be pressed.
    await expect(elsewhere.getByLabel("Code from the email")).toHaveValue(code);
    await expect(elsewhere).toHaveURL("/auth/verify-email");
    await button(elsewhere, "Confirm").click();
    await expect(heading(elsewhere, "Email confirmed")).toBeVisible();
    // This tab was neither touched nor reloaded, so it must have heard of the confirmation on its
    // own.
    await expect(heading(page, "Email confirmed")).toBeVisible();
  });

  test("waits out the limits of its code and keeps what was typed", async ({ page, clock, service }) => {
    await page.goto("/auth/verify-email");
    const how = { kind: "refuse", status: 429, retryAfterSeconds: 42 } as const;
    // Without a method, unlike the failures of a deletion, since the path alone picks out the
    // request.
    service.controls.fail({ path: "/v1/auth/email/verify", how });
    await page.getByLabel("Code from the email").fill("123456");
    await page.keyboard.press("Enter");
    await expect(button(page, "Try again in 42s")).toBeDisabled();
    // A refusal for haste says nothing about the code, so it stays; a new code, asked for below,
    // empties the field.
    await expect(page.getByLabel("Code from the email")).toHaveValue("123456");
    // One second more than the 42 of the refusal, so the countdown is surely over.
    await clock.runFor(43_000);
    await expect(button(page, "Confirm")).toBeEnabled();

    await button(page, "Send the code again").click();
    await expect(page.getByText("Code sent again")).toBeVisible();
    await expect(page.getByLabel("Code from the email")).toHaveValue("");
    await expect(button(page, /^You can resend in \d+s$/)).toBeDisabled();
    // The first mail came with the new account, the second from the button.
    expect(service.controls.mails(newcomer.email)).toHaveLength(2);
  });

  test("starts over with another address in the same language, in every tab", async ({ page, context }) => {
    await page.goto("/auth/verify-email?lng=ar");
    const elsewhere = await context.newPage();
    // Opened without lng, so the Arabic heading shows that the language is kept for the browser
    // and not just taken from the address.
    await elsewhere.goto("/auth/verify-email");
    await expect(heading(elsewhere, "أكّد بريدك الإلكتروني")).toBeVisible();
    await button(page, "عنوان خاطئ؟ استخدم عنوانًا آخر").click();
    await expect(heading(page, "إنشاء حساب")).toBeVisible();
    await expect(heading(elsewhere, "تسجيل الدخول")).toBeVisible();
    // Had the session outlived the change of address, this would lead back to the code instead of
    // the sign-in.
    await page.goto("/chat");
    await expect(heading(page, "تسجيل الدخول")).toBeVisible();
  });
});

test.describe("a forgotten password", () => {
  // Ends with the click, because callers expect different things next: a sent mail, the same words
  // for an unknown address, or a countdown.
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

  test("is replaced by way of the mailed link, once", async ({ page, service }) => {
    const { email } = service.samplePerson;
    await askForLink(page, email);
    await expect(heading(page, "Check your email")).toBeFocused();
    await expectInOrder(page);

    const { link = "" } = mailTo(service, email);
    await page.goto(link);
    // Opening the link leads to a plain address, so the secret part of the link doesn't stay in
    // view.
    await expect(page).toHaveURL("/auth/reset-password");
    await setPassword(page, "password1");
    await expect(page.getByLabel("New password")).toBeFocused();
    await expect(alert(page, "That password won't work.")).toBeVisible();
    await expectInOrder(page);
    // The refused "password1" didn't use the link up: it takes a second password. The form opens
    // again for the spent link later on, and the refusal comes on saving.
    await setPassword(page, "amber-lantern-77");
    await expect(page.getByText("Your password has been updated.")).toBeVisible();

    await page.getByLabel("Email").fill(email);
    await page.getByLabel("Password", { exact: true }).fill("amber-lantern-77");
    await button(page, "Sign in").click();
    await expect(page).toHaveURL("/chat");

    await page.goto(link);
    await setPassword(page, "amber-lantern-78");
    await expect(heading(page, "This link has already been used")).toBeFocused();
  });

  test("tells nobody whether there is an account, and takes a pasted code until it expires", async ({
    page,
    service,
  }) => {
    // Even when the service says outright that there is no such account, the page must answer as
    // it does for a known one.
    service.controls.fail({
      path: "/v1/auth/password/forgot",
      how: { kind: "refuse", status: 404, code: "account_not_found" },
    });
    await askForLink(page, "nobody@example.com");
    await expect(page.getByText("If an account exists for nobody@example.com")).toBeVisible();
    await button(page, "Send it again").click();
    await expect(page.getByLabel("Email")).toHaveValue("nobody@example.com");

    await askForLink(page, service.samplePerson.email);
    // A web address without a reset code in it is turned down at this form, before a new password
    // is asked for.
    await page.getByLabel("Link or code").fill("https://example.com");
    await button(page, "Continue").click();
    await expect(alert(page, "That doesn't look like a reset link or code")).toBeVisible();
    // 31 * 60 is 1860 seconds, by which time the code has expired. The form still accepts it by
    // its looks, so the expiry shows only after the new password is sent.
    service.controls.advanceClock(31 * 60);
    await page.getByLabel("Link or code").fill(mailTo(service, service.samplePerson.email).code ?? "");
    await button(page, "Continue").click();
    await setPassword(page, "amber-lantern-77");
    await expect(heading(page, "This link no longer works")).toBeFocused();
    await page.getByRole("link", { name: "Request a new link" }).click();
    await expect(heading(page, "Reset your password")).toBeVisible();
  });

  test("counts down after too many requests", async ({ page, clock, service }) => {
    const how = { kind: "refuse", status: 429, retryAfterSeconds: 42 } as const;
    service.controls.fail({ path: "/v1/auth/password/forgot", how });
    await askForLink(page, service.samplePerson.email);
    await expect(button(page, "Try again in 42s")).toBeDisabled();
    await clock.runFor(43_000);
    // The address isn't filled in again, so the form must have kept it through the countdown.
    await button(page, "Send the link").click();
    await expect(heading(page, "Check your email")).toBeVisible();
  });
});

test.describe("two-factor sign-in", () => {
  const dialog = (page: Page) => page.getByRole("dialog");
  const recoveryField = (page: Page) => page.getByRole("textbox", { name: "Recovery code" });
  const codesIn = (page: Page) =>
    dialog(page).getByRole("list", { name: "Recovery codes" }).getByRole("listitem");

  // Expects the page to be asking for a code of the app. The default turns a missing entry, such
  // as codes[0] of an empty list, into an empty text.
  async function proveWithRecoveryCode(page: Page, code = "") {
    await button(page, "Use a recovery code instead").click();
    await expect(recoveryField(page)).toBeFocused();
    await page.keyboard.type(code);
    await page.keyboard.press("Enter");
  }

  test("is turned on, gets new recovery codes and is turned off", async ({ page, service }) => {
    const { controls } = service;
    await enterAsMaya(page, service);
    await page.goto("/chat?settings=security");
    await button(page, "Set up").click();
    await expect(dialog(page).getByRole("img", { name: "QR code for your authenticator app" })).toBeVisible();
    await expectInOrder(page);
    const expirySeconds = 11 * 60;
    controls.advanceClock(expirySeconds);
    // Six digits are sent off without Enter. After 11 minutes the set-up has expired, so the page
    // offers a new start instead of judging the code.
    await page.getByLabel("Code from the app").fill("000000");
    await expect(button(page, "Start again")).toBeFocused();
    await page.keyboard.press("Enter");
    await expect(alert(page, "This set-up has expired.")).toHaveCount(0);

    // Read after the new start, because the secret of the expired set-up is of no use. It is shown
    // in groups, whose spaces have to go before a code can be worked out.
    const secret = await dialog(page).getByRole("code").innerText();
    // Takes the service's time, which is 11 minutes ahead by now; a code for the real time would
    // be refused.
    const code = authenticatorCode(secret.replaceAll(" ", ""), authenticatorStep(controls.now()));
    await page.getByLabel("Code from the app").fill(code);
    await expect(codesIn(page)).toHaveCount(10);
    await expectInOrder(page);
    const codes = await codesIn(page).allTextContents();
    // The wait starts before the click, or a quick download could be over before anybody listens.
    const download = page.waitForEvent("download");
    await button(page, "Download as text").click();
    const file = await download;
    expect(file.suggestedFilename()).toBe("orvik-recovery-codes.txt");
    expect(await readFile(await file.path(), "utf8")).toBe(
      `ORVIK recovery codes\nEach code signs you in once. Keep them somewhere safe.\n\n${codes.join("\n")}\n`,
    );
    // Neither Escape nor a close button may end this step, as the codes would be lost unseen. The
    // checkbox is the way to "Done".
    await page.keyboard.press("Escape");
    await expect(button(page, "Close")).toHaveCount(0);
    await expect(button(page, "Done")).toBeDisabled();
    await page.getByRole("checkbox").check();
    await button(page, "Done").click();
    await expect(page.getByText("On. 10 recovery codes left.")).toBeVisible();

    await button(page, "New recovery codes").click();
    await proveWithRecoveryCode(page, codes[0]);
    await expect(codesIn(page)).toHaveCount(10);
    const [renewed = ""] = await codesIn(page).allTextContents();
    expect(codes).not.toContain(renewed);
    await page.getByRole("checkbox").check();
    await button(page, "Done").click();
    await expect(codesIn(page)).toHaveCount(0);

    await button(page, "Turn off").click();
    // codes[1] was never used, so its refusal shows that the new set replaced the whole old one,
    // and not just the code spent on the renewal.
    await proveWithRecoveryCode(page, codes[1]);
    await expect(alert(page, "That recovery code didn't work.")).toBeVisible();
    await expect(recoveryField(page)).toHaveValue("");
    await page.keyboard.type(renewed);
    await page.keyboard.press("Enter");
    await expect(page.getByText("Two-factor sign-in is off.")).toBeVisible();
    await expect(button(page, "Set up")).toBeFocused();
    // Counts what reached the service: one start from "Set up" and one from "Start again".
    // Renewing the recovery codes must not begin a set-up.
    const starts = controls.requests().filter(({ path }) => path === "/v1/auth/mfa/totp");
    expect(starts, "set-ups begun: the first and its renewal").toHaveLength(2);
  });

  test("can't be set up by a session that has grown old, nor too often", async ({ page, clock, service }) => {
    await enterAsMaya(page, service);
    await page.goto("/chat?settings=security");
    const path = "/v1/auth/mfa/totp";
    service.controls.fail({ path, how: { kind: "refuse", status: 429, retryAfterSeconds: 30 } });
    await button(page, "Set up").click();
    await expect(button(page, "Try again in 30 seconds")).toBeDisabled();
    await clock.runFor(31_000);
    // Queued after the first refusal has been spent, so that "Try again" meets this one.
    service.controls.fail({ path, how: { kind: "refuse", status: 403, code: "mfa_reauth_required" } });
    await button(page, "Try again").click();
    await button(page, "Sign in again").click();
    await expect(page).toHaveURL("/auth/login");
  });
});

test.describe("updated terms", () => {
  for (const { screen, size } of [
    { screen: "a wide", size: { width: 1280, height: 800 } },
    { screen: "a small", size: { width: 360, height: 640 } },
  ]) {
    test(`are accepted over the app on ${screen} screen`, async ({ page, service }) => {
      const { controls, samplePerson } = service;
      await page.setViewportSize(size);
      await enterAsMaya(page, service);
      controls.askConsent(samplePerson.email, "updated");
      await page.goto("/chat");
      const prompt = page.getByRole("dialog", { name: "We updated our Terms" });
      await expect(prompt.getByText("In effect from Oct 29, 2026")).toBeVisible();
      // Neither Escape nor a click near the corner of the page may put the prompt away; checking
      // its box below would fail if they did.
      await page.keyboard.press("Escape");
      await page.mouse.click(5, 5);
      await expectInOrder(page);
      await prompt.getByRole("checkbox").check();
      controls.fail({ path: "/v1/me/consent", how: { kind: "refuse", status: 503 } });
      await button(page, "Continue").click();
      await expect(prompt.getByRole("checkbox")).toBeChecked();
      await expect(button(page, "Continue")).toBeEnabled();
      controls.expireAccessTokens();
      await button(page, "Continue").click();
      await expect(prompt).toHaveCount(0);
      await page.reload();
      // Waits until the app is there, so that the missing prompt means accepted terms and not a
      // page still loading.
      await expect(page.getByRole("heading", { name: "New chat" })).toBeVisible();
      await expect(prompt).toHaveCount(0);
    });
  }
});

test("a user whose session was ended elsewhere signs in again and lands where they were", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  await page.goto("/chat?settings=security");
  await expect(button(page, "Set up")).toBeVisible();
  // Ends the session at the service without a word to the page, which learns of it from the
  // request behind the next click.
  service.controls.endSessions(service.samplePerson.email);
  await button(page, "Set up").click();
  await page.getByLabel("Email").fill(service.samplePerson.email);
  await page.getByLabel("Password", { exact: true }).fill(service.samplePerson.password);
  await button(page, "Sign in").click();
  await expect(page).toHaveURL("/chat?settings=security");
});

test("a user who signs out is out in every tab and browser", async ({
  page,
  context,
  browser,
  baseURL,
  service,
}) => {
  const tab = await context.newPage();
  // A context of its own shares no cookies or storage with the first, so it needs its own sign-in.
  // The tab shares both and gets in without one.
  const otherBrowser = await (await browser.newContext({ baseURL })).newPage();
  await enterAsMaya(page, service);
  await enterAsMaya(otherBrowser, service);
  for (const one of [page, tab, otherBrowser]) {
    await one.goto("/chat");
    await expect(accountMenu(one, "Maya Haddad")).toBeVisible();
  }
  await signOut(page);
  await expect(page).toHaveURL("/auth/login");
  await expect(heading(tab, "Sign in")).toBeVisible();
  // News of the sign-out reaches the tab by itself, but this browser has to ask the service again
  // to find out.
  await otherBrowser.reload();
  await expect(heading(otherBrowser, "Sign in")).toBeVisible();
});

test("a sign-out that is never answered says so, and calls nobody back", async ({ page, service }) => {
  await enterAsMaya(page, service);
  await page.goto("/chat");
  // A handler that neither answers nor passes the request on leaves it hanging.
  await page.route("**/v1/auth/web/logout", () => undefined);
  await signOut(page);
  await page.getByRole("link", { name: "Create one" }).click();
  await expect(page.getByText("could not be fully removed from this device")).toBeVisible();
  await page.getByLabel("Invite code").fill("ABCDEFGH");
  await expect(page).toHaveURL("/auth/signup");
});

test("a sign-in waits until the sign-out before it is over", async ({ page, service }) => {
  const { email, password } = service.samplePerson;
  const steps: string[] = [];
  // The sign-out is left unanswered, so it ends in a failure when the page gives it up. "out"
  // marks that end, "in" the moment the sign-in is sent, and their order shows that one waited for
  // the other.
  page.on("requestfailed", (request) => request.url().endsWith("/logout") && steps.push("out"));
  page.on("request", (request) => request.url().endsWith("/login") && steps.push("in"));
  await enterAsMaya(page, service);
  await page.goto("/chat");
  await page.route("**/v1/auth/web/logout", () => undefined);
  await signOut(page);
  await page.getByLabel("Email").fill(email);
  await page.getByLabel("Password", { exact: true }).fill(password);
  await button(page, "Sign in").click();
  await expect(accountMenu(page, "Maya Haddad")).toBeVisible();
  expect(steps).toEqual(["out", "in"]);
});
