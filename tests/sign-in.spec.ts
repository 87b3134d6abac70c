/*
 * Drives the sign-in and sign-up screens in a browser, against a service whose clock, invites,
 * second factor and refusals the tests control. The form helpers act and return without waiting
 * for the outcome, so each test then waits for the address, focus or message it expects. Faults
 * come in two ways: page.route steps in before a request leaves the browser, while
 * service.controls.fail has the service itself refuse, and such a refused request still counts in
 * timesAsked.
 */
import { expect, type Page, type Route } from "@playwright/test";
import { button, expectInOrder, paste, test, turnOnTwoFactor } from "./journey";
import { newcomer, timesAsked } from "./service";

/**
 * Paths without an origin: page.route gets them with ** in front, while timesAsked and
 * controls.fail take them bare.
 */
const loginPath = "/v1/auth/web/login";
const registerPath = "/v1/auth/web/register";
const verifyPath = "/v1/auth/web/mfa/verify";

const email = (page: Page) => page.getByRole("textbox", { name: "Email" });
/**
 * Labels match by substring unless exact is set, so on the sign-up form "Password" would find
 * "Confirm password" too.
 */
const password = (page: Page) => page.getByLabel("Password", { exact: true });

interface Person {
  email: string;
  password: string;
}

/**
 * The path may be one that needs a session, such as /chat?settings=privacy: the form then appears
 * in its place, and the address is where the user should land afterwards. Nothing is awaited after
 * the click.
 */
async function signIn(page: Page, person: Person, path = "/auth/login") {
  await page.goto(path);
  await email(page).fill(person.email);
  await password(page).fill(person.password);
  await button(page, "Sign in").click();
}

test.describe("with a password", () => {
  test("leads to where the user was going", async ({ page, service }) => {
    await signIn(page, service.samplePerson, "/chat?settings=privacy");
    await expect(page).toHaveURL("/chat?settings=privacy");
  });

  test("never leads to another site", async ({ page, service }) => {
    // An address that begins with two slashes names another host, although it also begins with a
    // single slash as a local path does. The user must land on the plain default instead.
    await signIn(page, service.samplePerson, "/auth/login?redirect=//example.com/chat");
    await expect(page).toHaveURL("/chat");
  });

  test("lets in whoever has a browser that keeps nothing", async ({ page, service }) => {
    // An init script runs before the page's own scripts, so even the first look at storage meets
    // the refusal.
    await page.addInitScript(() => {
      const refuse = () => {
        throw new DOMException("The request was denied.", "SecurityError");
      };
      for (const storage of ["localStorage", "sessionStorage"]) {
        // The getter throws as soon as the property is read, before any method such as getItem can
        // be called. Code that guards only the method calls would still break.
        Object.defineProperty(globalThis, storage, { get: refuse });
      }
      // Being async, the replacement gives a rejected promise instead of throwing on the spot,
      // which is how a refused lock request reaches its caller.
      LockManager.prototype.request = async () => refuse();
    });
    await signIn(page, service.samplePerson, "/mail");
    await expect(page.getByText("Samir Aziz").first()).toBeVisible();
  });

  test("treats an unknown address like a wrong password and offers a reset after two misses", async ({
    page,
    service: { samplePerson },
  }) => {
    const refusal = page.getByRole("alert").filter({ hasText: "The email or password is incorrect." });
    // Only the address is wrong here; the password stays the right one.
    await signIn(page, { ...samplePerson, email: "nobody@example.com" });
    await expect(refusal).toBeVisible();
    // One miss must not bring the offer yet, otherwise the check after the second would prove
    // nothing.
    await expect(page.getByText("Second miss?")).toBeHidden();

    await email(page).fill(samplePerson.email);
    // Now the address is right and the password wrong. This other kind of miss adds to the first,
    // so the two make up the count.
    await password(page).fill("amber-lantern-43");
    await password(page).press("Enter");
    await expect(page.getByText("Second miss?")).toBeVisible();
    await expect(refusal).toBeVisible();
    await expectInOrder(page);
  });

  // Each pair holds the expected message and the way the request fails. Thanks to "as const" the
  // pairs stay tuples, so message is typed as text and fail as a handler, not each as either of
  // the two.
  for (const [message, fail] of [
    ["Too many requests. Please try again later.", (route: Route) => route.fulfill({ status: 429 })],
    ["Could not reach the server. Please check your connection.", (route: Route) => route.abort()],
  ] as const) {
    test(`says "${message}" and works again later`, async ({ page, service }) => {
      // The handler serves one request and is then gone, so the second click reaches the service
      // with the same form contents.
      await page.route(`**${loginPath}`, fail, { times: 1 });
      await signIn(page, service.samplePerson);
      await expect(page.getByRole("alert").filter({ hasText: message })).toBeVisible();
      await button(page, "Sign in").click();
      await expect(page).toHaveURL("/chat");
    });
  }

  test("is sent once, however often the user presses", async ({ page, service }) => {
    // The executor of a promise runs at once, so answer already holds the real resolve before any
    // request can come in. Calling it later opens the gate for the held request.
    let answer = () => {};
    const isAnswered = new Promise<void>((resolve) => {
      answer = resolve;
    });
    // Holding the request keeps the form in its "Signing in…" state for as long as the test needs
    // it.
    await page.route(`**${loginPath}`, async (route) => {
      await isAnswered;
      await route.continue();
    });
    await signIn(page, service.samplePerson);
    await expect(button(page, "Signing in…")).toBeDisabled();
    // Enter in a field is a way to submit that does not go through a click on the disabled button,
    // so it is tried as well.
    await password(page).press("Enter");
    answer();
    await expect(page).toHaveURL("/chat");
    // Counted only after the page has moved on, when a second request would have had its chance to
    // be sent.
    expect(timesAsked(service, loginPath)).toBe(1);
  });

  test("says once that the password was changed", async ({ page }) => {
    const notice = page.getByText("Your password has been updated. Sign in with the new one.");
    await page.goto("/auth/login?notice=password-reset");
    // A count of one, not mere visibility, so that a notice shown twice fails.
    await expect(notice).toHaveCount(1);
    // The query must be gone from the address, since a reload would otherwise announce the change
    // again.
    await expect(page).toHaveURL("/auth/login");
    await page.reload();
    // The form has to be there first: on a page that is still empty, a count of zero would pass
    // without proving anything.
    await expect(email(page)).toBeVisible();
    await expect(notice).toHaveCount(0);
  });
});

test.describe("with a second factor", () => {
  test("works by keyboard alone, in Arabic, on a small screen", async ({ page, service }) => {
    const { samplePerson, controls } = service;
    await turnOnTwoFactor(service);
    await page.setViewportSize({ width: 360, height: 640 });
    await page.goto("/auth/login?lng=ar");
    await expect(page.getByRole("heading", { name: "تسجيل الدخول" })).toBeVisible();
    await expect(page.locator("html")).toHaveAttribute("dir", "rtl");
    await expectInOrder(page);

    // Nothing has been clicked, so the first Tab must lead straight to the email field and the
    // second to the password.
    await page.keyboard.press("Tab");
    await page.keyboard.type(samplePerson.email);
    await page.keyboard.press("Tab");
    await page.keyboard.type(samplePerson.password);
    await page.keyboard.press("Enter");

    await expect(page.getByRole("heading", { name: "أدخل الرمز" })).toBeVisible();
    await expectInOrder(page);
    // No Tab comes before the code and no Enter after it: its field must already have the focus,
    // and a complete code is sent by itself.
    await page.keyboard.type(controls.authenticatorCode(samplePerson.email));
    await expect(page).toHaveURL("/chat");
  });

  test("asks again after a wrong code, waits out a limit and takes a recovery code", async ({
    page,
    clock,
    service,
  }) => {
    const [recoveryCode = ""] = await turnOnTwoFactor(service);
    await signIn(page, service.samplePerson);
    const code = page.getByLabel("Code from the app");
    await expect(code).toBeFocused();
    // Six digits are enough to send the code. A wrong one empties the field and leaves the focus
    // there, so the next can be typed at once.
    await page.keyboard.type("000000");
    await expect(page.getByText("That code didn't work.")).toBeVisible();
    await expect(code).toBeFocused();
    await expect(code).toHaveValue("");

    // The wait of 90 seconds is 1.5 minutes and is shown rounded up, as 2 minutes.
    service.controls.fail({ path: verifyPath, how: { kind: "refuse", status: 429, retryAfterSeconds: 90 } });
    await page.keyboard.type("000000");
    await expect(button(page, "Try again in 2 minutes")).toBeDisabled();

    await button(page, "Use a recovery code instead").click();
    // Capitals and spaces in place of dashes must be accepted, as somebody might copy a code from
    // paper. Enter comes while the limit still holds, so it must send nothing.
    await page.keyboard.type(recoveryCode.toUpperCase().replaceAll("-", " "));
    await page.keyboard.press("Enter");
    // About 30 of the 90 seconds are left now, and below a minute the button counts in seconds.
    // The pattern takes any two digits, as the exact number depends on the moment.
    await clock.runFor(60_000);
    await expect(button(page, /^Try again in \d\d seconds$/)).toBeDisabled();
    // Together with the 60 before, this makes 91 seconds, just beyond the limit.
    await clock.runFor(31_000);
    // The two are the wrong code and the one met by the limit. The recovery code has not been sent
    // yet, and the click below is its first time.
    expect(timesAsked(service, verifyPath)).toBe(2);
    await button(page, "Verify").click();
    await expect(page).toHaveURL("/chat");
  });

  test("takes the next code over one that could not be checked, typed and pasted", async ({
    page,
    service,
  }) => {
    const { samplePerson, controls } = service;
    await turnOnTwoFactor(service);
    await signIn(page, samplePerson);
    const code = page.getByLabel("Code from the app");
    await expect(code).toBeFocused();
    // Set up anew before each code that should fail; the last code is sent without it and gets
    // through.
    const refuseNext = () => controls.fail({ path: verifyPath, how: { kind: "refuse", status: 503 } });
    refuseNext();
    // A 503 says nothing about whether the code is right, so the form must stay usable and Verify
    // can be pressed again.
    await page.keyboard.type("111111");
    await expect(button(page, "Verify")).toBeEnabled();
    await expect(page.getByRole("alert")).toBeVisible();
    refuseNext();
    await paste(page, "222 222");
    // The alert from the first refusal may still be on screen, so the second request is awaited
    // before the alert is checked again.
    await expect.poll(() => timesAsked(service, verifyPath)).toBe(2);
    // The space is dropped from the pasted "222 222", and the new code replaces "111111" instead
    // of being added to it. Unlike a wrong code, one that could not be checked stays in the field.
    await expect(code).toHaveValue("222222");
    await expect(page.getByRole("alert")).toBeVisible();
    // Typed over the six digits still in the field, which must give way without being deleted
    // first.
    await page.keyboard.type(controls.authenticatorCode(samplePerson.email));
    await expect(page).toHaveURL("/chat");
  });

  test("goes back to the password when the sign-in has expired", async ({ page, service }) => {
    await turnOnTwoFactor(service);
    await signIn(page, service.samplePerson);
    await expect(page.getByLabel("Code from the app")).toBeFocused();
    // This moves the service's time, so the page learns that the sign-in has expired only from the
    // answer to the code.
    service.controls.advanceClock(301);
    await page.keyboard.type("000000");
    await expect(button(page, "Sign in again")).toBeFocused();
    await page.keyboard.press("Enter");
    // The address is kept and the password is not, and the focus is where typing has to go on.
    await expect(email(page)).toHaveValue(service.samplePerson.email);
    await expect(password(page)).toBeFocused();
    await expect(password(page)).toHaveValue("");
  });
});

test.describe("with Google", () => {
  const googleButton = (page: Page) => button(page, "Sign in with Google");
  const pickMaya = (page: Page) => page.getByRole("button", { name: "Maya Haddad" }).click();

  test("comes back to where the user was going, by way of the second factor", async ({ page, service }) => {
    await turnOnTwoFactor(service);
    // Without a session this shows the sign-in form. The destination then has to outlast both the
    // trip to the provider's page and the code step.
    await page.goto("/chat?settings=privacy");
    await googleButton(page).click();
    await pickMaya(page);
    await expect(page.getByLabel("Code from the app")).toBeFocused();
    await page.keyboard.type(service.controls.authenticatorCode(service.samplePerson.email));
    await expect(page).toHaveURL("/chat?settings=privacy");
  });

  test("explains a return that the user broke off, and one that this tab didn't begin", async ({ page }) => {
    await page.goto("/auth/login");
    await googleButton(page).click();
    await button(page, "Cancel").click();
    await expect(page.getByRole("heading", { name: "Sign-in failed" })).toBeFocused();
    await page.getByRole("link", { name: "Back to sign-in" }).click();

    // No sign-in begun in this tab is waiting for an answer, as the one above was cancelled, so
    // the code must not be used.
    await page.goto("/auth/social#code=stolen&provider=google");
    await expect(page.getByRole("heading", { name: "Sign-in failed" })).toBeVisible();
    // The address is compared whole, so this also shows that the code has been removed from it.
    await expect(page).toHaveURL("/auth/social");
    await expectInOrder(page);
  });

  test("follows no address but a safe one", async ({ page }) => {
    // Followed as an address, this would run as a script and empty the page. The message and the
    // usable button below can only be seen if it was not.
    await page.route("**/v1/auth/google/authorize", (route) =>
      route.fulfill({ json: { authorize_url: "javascript:document.body.replaceChildren()" } }),
    );
    await page.goto("/auth/login");
    await googleButton(page).click();
    await expect(page.getByText("Could not sign in with Google. Try again.")).toBeVisible();
    await expect(googleButton(page)).toBeEnabled();
  });
});

test.describe("a new account", () => {
  // Fills every field with matching passwords but does not submit, so a test can spoil one field
  // before it presses the button.
  async function fillIn(page: Page, inviteCode: string) {
    await page.getByLabel("Invite code").fill(inviteCode);
    await email(page).fill(newcomer.email);
    await password(page).fill(newcomer.password);
    await page.getByLabel("Confirm password").fill(newcomer.password);
    await page.getByRole("checkbox").check();
  }

  test("is made once, though its invite had expired and an answer was lost", async ({ page, service }) => {
    const { controls } = service;
    const oldCode = controls.inviteCode();
    // The service's time moves on by 31 days, given in seconds, after the code was issued.
    controls.advanceClock(31 * 24 * 3600);
    await page.goto("/auth/signup");
    await fillIn(page, oldCode);
    await button(page, "Create account").click();
    await expect(page.getByRole("alert")).toHaveText(/^This invite code is not valid/);
    await expectInOrder(page);

    // The code is entered in small letters with a dash after the fourth character: ABCD1234 would
    // become abcd-1234. The form must take it all the same.
    const code = controls.inviteCode().toLowerCase();
    await page.getByLabel("Invite code").fill(`${code.slice(0, 4)}-${code.slice(4)}`);
    // The fetch lets the service carry out the registration, and the abort then keeps its answer
    // from the page. To the user it looks like a failed connection although the account exists.
    const loseAnswer = async (route: Route) => {
      await route.fetch();
      await route.abort();
    };
    await page.route(`**${registerPath}`, loseAnswer, { times: 1 });
    await button(page, "Create account").click();
    await expect(page.getByText("Could not reach the server.")).toBeVisible();
    await button(page, "Create account").click();
    await expect(page).toHaveURL("/auth/verify-email");
    // A single mail shows that the repeated request did not register the person a second time.
    expect(controls.mails(newcomer.email)).toHaveLength(1);
  });

  test("names each field that isn't right", async ({ page }) => {
    await page.goto("/auth/signup?invite=ABCD1234");
    await button(page, "Create account").click();
    await expect(page.getByLabel("Invite code")).toBeFocused();
    // A list demands exactly these alerts in this order. The first is there although the address
    // carries an invite, so that value does not count as entered.
    await expect(page.getByRole("alert")).toHaveText([
      "Enter your invite code",
      "Enter your email",
      "Enter your password",
      "Confirm your password",
      "Accept the terms of service to continue",
    ]);
    // The hint has to appear on typing alone, without another press of the button.
    await password(page).fill("short");
    await expect(page.getByText("At least 8 characters")).toBeVisible();

    await fillIn(page, "ABCDEFGH");
    // Both password fields matched after fillIn; changing only the first makes them differ, and
    // correcting it below must clear the alert without a new submit.
    await password(page).fill("another-harbour-77");
    await button(page, "Create account").click();
    await expect(page.getByRole("alert")).toHaveText(["Passwords don't match"]);
    await password(page).fill(newcomer.password);
    await expect(page.getByRole("alert")).toHaveCount(0);
  });

  test("is made with Google only by an invite", async ({ page, service }) => {
    await page.goto("/auth/signup");
    const googleButton = button(page, "Create account with Google");
    await googleButton.click();
    await expect(page.getByLabel("Invite code")).toBeFocused();
    // This code has an acceptable form, so the trip to Google begins, and only on the return is it
    // turned down.
    await page.getByLabel("Invite code").fill("ABCDEFGH");
    await googleButton.click();
    await page.getByRole("button", { name: "Yusuf Demir" }).click();
    await expect(page.getByText("That invite code is not valid or was already used.").last()).toBeVisible();

    await page.getByRole("link", { name: "Go to sign-up" }).click();
    await page.getByLabel("Invite code").fill(service.controls.inviteCode());
    await googleButton.click();
    await page.getByRole("button", { name: "Yusuf Demir" }).click();
    await expect(page).toHaveURL("/auth/consent");
  });
});

test("sign-in and sign-up are seen whole in a low window", async ({ page }) => {
  for (const path of ["/auth/login", "/auth/signup"]) {
    for (const size of [
      { width: 1280, height: 620 },
      { width: 390, height: 700 },
    ]) {
      await page.setViewportSize(size);
      await page.goto(path);
      await expect(page.getByRole("heading", { level: 1 })).toBeVisible();
      // The scroll height is never less than the window's, so zero means that nothing is cut off.
      // Content 650 high in a window of 620 would give 30.
      const hidden = await page.evaluate(() => document.documentElement.scrollHeight - innerHeight);
      expect(hidden, `${path} in ${size.width} × ${size.height}`).toBe(0);
    }
  }
});
