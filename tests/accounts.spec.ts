/*
 * Checks which account a tab shows and acts for when people take turns at one browser or sign in
 * again. The tests change the session in one tab, or beneath an open page, and watch what the
 * others do. What the pages show is then compared with accountOf, which asks the service directly
 * and so doesn't depend on the browser. Tokens are expired before some changes, to make the page
 * renew its session at the moment when it could pick the wrong one.
 */
import { expect, type Page } from "@playwright/test";
import { samplePerson } from "~/service/account/sample";
import { authenticatorCode, authenticatorStep } from "~/service/auth/authenticator";
import { cast } from "~/service/sample/cast";
import { button, enterAs, enterAsNewcomer, test } from "./journey";
import { newcomer, type TestService } from "./service";

const lina = { email: cast.lina.email, password: samplePerson.password };

/** The account menu, in whatever language. */
const ofMaya = (page: Page) => page.getByRole("button", { name: cast.maya.name });
const ofLina = (page: Page) => page.getByRole("button", { name: cast.lina.name });

/** What the service says of an account, asked from elsewhere. */
async function accountOf({ url }: TestService, person: typeof lina) {
  // Runs outside the browser with a sign-in of its own for each account it looks up, so the
  // cookies and tokens of the tabs stay as they are.
  const ask = async (path: string, request: RequestInit) => (await fetch(url + path, request)).json();
  const { access_token } = await ask("/v1/auth/login", {
    method: "POST",
    headers: { "Content-Type": "application/json" },
    body: JSON.stringify(person),
  });
  const headers = { Authorization: `Bearer ${access_token}` };
  const { language } = await ask("/v1/me", { headers });
  const { enabled } = await ask("/v1/auth/mfa", { headers });
  return { language, hasTwoFactor: enabled };
}

async function signIn(page: Page, { email, password }: { email: string; password: string }) {
  await page.getByLabel("Email").fill(email);
  await page.getByLabel("Password", { exact: true }).fill(password);
  await button(page, "Sign in").click();
}

/**
 * Both names are needed because saving a language can rename the very field that is looked for.
 */
const languageSetting = (page: Page) =>
  page.getByRole("combobox", { name: /^(Interface language|Язык интерфейса)$/ });

async function openLanguageSetting(page: Page) {
  await page.getByRole("button", { name: /^Account menu/ }).click();
  await page.getByRole("menuitem", { name: "Open settings" }).click();
  await expect(languageSetting(page)).toBeVisible();
}

/**
 * Needs the settings open and still in English, where the option is called "Russian".
 */
async function chooseRussian(page: Page) {
  await languageSetting(page).click();
  await page.getByRole("option", { name: "Russian" }).click();
  await button(page, "Save").click();
}

/** The language is the account's, which arrives a little after its name. */
async function signOutInAnyLanguage(page: Page) {
  await page.getByRole("button", { name: /^(Account menu|Меню аккаунта)/ }).click();
  await page.getByRole("menuitem", { name: /^(Sign out|Выйти)$/ }).click();
}

test.describe("two people at one browser", () => {
  test("see their own account only, whoever signs in and out in which tab", async ({
    page,
    context,
    service,
  }) => {
    const tab = await context.newPage();
    await tab.goto("/auth/login");
    // Typed before Maya signs in, to see further down that her sign-in doesn't sweep this tab
    // away.
    await tab.getByLabel("Email").fill(lina.email);
    await page.goto("/chat?settings=security");
    await signIn(page, samplePerson);
    await button(page, "Set up").click();
    await expect(page.getByRole("code")).toBeVisible();

    // Lina goes on where she was, and Maya's tab is Lina's from then on, with nothing of Maya's left.
    await expect(tab.getByLabel("Email")).toHaveValue(lina.email);
    await signIn(tab, lina);
    await expect(ofLina(tab)).toBeVisible();
    await expect(ofLina(page)).toBeVisible();
    // The address loses its settings part too, or Lina would find Maya's set-up dialog open.
    await expect(page).toHaveURL("/chat");
    await expect(page.getByRole("dialog")).toHaveCount(0);
    await openLanguageSetting(page);
    service.controls.expireAccessTokens();
    await chooseRussian(page);
    await expect(tab.locator("html")).toHaveAttribute("lang", "ru");
    // Polled because the page may change its language before the service has stored it. Maya's
    // account is asked afterwards, when a misdirected change would have arrived.
    await expect.poll(() => accountOf(service, lina)).toMatchObject({ language: "ru" });
    expect(await accountOf(service, samplePerson)).toMatchObject({ language: "en" });

    // Who signs out leaves no address behind for the next.
    service.controls.expireAccessTokens();
    await page.keyboard.press("Escape");
    await signOutInAnyLanguage(page);
    for (const one of [page, tab]) await expect(one).toHaveURL("/auth/login");
    await signIn(tab, samplePerson);
    await expect(ofMaya(tab)).toBeVisible();
    // Lina signed out here herself, so Maya's sign-in in the other tab must not bring this one in.
    await expect(page).toHaveURL("/auth/login");
  });

  test("change nothing for each other from a tab that hasn't heard of the other", async ({
    page,
    service,
  }) => {
    const { controls } = service;
    // Swaps the session beneath the open page, which goes on showing the person before until it
    // next asks the service.
    const takeOver = (person: typeof lina) => enterAs(page, service, person);
    await takeOver(samplePerson);
    await page.goto("/chat?settings=security");
    await button(page, "Set up").click();
    const secret = await page.getByRole("code").innerText();

    await takeOver(lina);
    // The code is right for Maya's secret and the service's time, so it can't fail for being
    // wrong. Sent in Lina's session, it must still turn nothing on for either of them.
    const code = authenticatorCode(secret.replaceAll(" ", ""), authenticatorStep(service.controls.now()));
    await page.getByLabel("Code from the app").fill(code);
    await expect(ofLina(page)).toBeVisible();

    await openLanguageSetting(page);
    await takeOver(samplePerson);
    controls.expireAccessTokens();
    await chooseRussian(page);
    await expect(ofMaya(page)).toBeVisible();
    for (const person of [samplePerson, lina]) {
      // Compares both values exactly: neither the code from Maya's dialog nor the Russian chosen
      // in Lina's settings may have changed an account.
      expect(await accountOf(service, person)).toEqual({ language: "en", hasTwoFactor: false });
    }

    await takeOver(lina);
    await signOutInAnyLanguage(page);
    await expect(page).toHaveURL("/auth/login");
    // Waits until the note of the sign-out is gone. The page that signed out was still Maya's, so
    // Lina's session has to be there when the app is opened again.
    await expect.poll(() => page.evaluate(() => localStorage.getItem("orvik.signed-out"))).toBeNull();
    await page.goto("/");
    await expect(ofLina(page)).toBeVisible();
  });
});

test("whoever signs in again in one tab goes on in the others, with what they were writing", async ({
  page,
  context,
  service,
}) => {
  const { controls } = service;
  await enterAsNewcomer(page, service);
  await page.goto("/auth/verify-email");
  const [mail] = controls.mails(newcomer.email);
  await page.getByLabel("Code from the email").fill(mail?.code ?? "");
  await page.keyboard.press("Enter");
  await page.getByRole("link", { name: "Continue" }).click();
  // Left unsent on purpose: this tab doesn't notice the end of the session, and the name must
  // still be there afterwards.
  await page.getByLabel("Name").fill("Nour");

  const [tab, waiting] = [await context.newPage(), await context.newPage()];
  for (const one of [tab, waiting]) {
    await one.goto("/auth/name");
    await expect(one.getByLabel("Name")).toBeVisible();
  }
  controls.endSessions(newcomer.email);
  for (const one of [tab, waiting]) {
    await one.getByLabel("Name").fill("Somebody");
    await button(one, "Continue").click();
    // The step to return to travels in the address; %2Fauth%2Fname is /auth/name.
    await expect(one).toHaveURL("/auth/login?redirect=%2Fauth%2Fname");
  }
  await signIn(tab, newcomer);
  await expect(tab.getByLabel("Name")).toBeVisible();
  // Nobody signed in here: the tab goes back to its step because the same person did so in the
  // other one.
  await expect(waiting.getByLabel("Name")).toBeVisible();
  await expect(page.getByLabel("Name")).toHaveValue("Nour");
  await button(page, "Continue").click();
  await expect(page.getByRole("heading", { name: "Hi, Nour!" })).toBeVisible();
});

test("whoever signs in again to prove who they are keeps the session of their other tabs", async ({
  page,
  context,
  service,
}) => {
  const tab = await context.newPage();
  await enterAs(page, service, samplePerson);
  await page.goto("/chat");
  await openLanguageSetting(page);
  const refusal = { kind: "refuse", status: 403, code: "mfa_reauth_required" } as const;
  service.controls.fail({ path: "/v1/auth/mfa/totp", how: refusal });
  await tab.goto("/chat?settings=security");
  await button(tab, "Set up").click();
  await button(tab, "Sign in again").click();
  await expect(tab).toHaveURL("/auth/login");
  // With its token expired, the first tab can save only by renewing, which works as long as going
  // to the sign-in page hasn't ended the session.
  service.controls.expireAccessTokens();
  await chooseRussian(page);
  await expect.poll(() => accountOf(service, samplePerson)).toMatchObject({ language: "ru" });
  await expect(languageSetting(page)).toBeVisible();
});
