/*
 * Guards the border between the chat client and the administration, which live on two hosts. It
 * looks at what an ordinary user downloads, whom the console admits, and what becomes of staff who
 * lack a second factor or lose their role. Most cases change a person's role or the service's
 * answers first, then open a page and look at where the browser ends up. Recorded requests show
 * which scripts were fetched.
 */
import { expect, type Page } from "@playwright/test";
import { authenticatorCode, authenticatorStep } from "~/service/auth/authenticator";
import { cast } from "~/service/sample/cast";
import { button, enterAs, enterAsMaya, expectInOrder, heading, test, turnOnTwoFactor } from "./journey";
import { type TestService, timesAsked } from "./service";

const { amina, maya } = cast;

/** Where the chat client is, beside the administration. */
const chatHost = ({ url }: TestService) => new RegExp(`^${url}/`);

/**
 * Matches a script whose file name begins with one of these words, whatever follows it before
 * `.js`. One test expects no match and another expects some, so a pattern that had stopped
 * matching would be noticed.
 */
const adminScripts = /\/(admin|dashboard|accounts|scorecard)[^/]*\.js$/;

function scriptsOf(page: Page): string[] {
  // Holds the address of any request, not just of scripts; the pattern above sorts them out. It
  // fills up as the page works, so it must be set up before the page is opened.
  const scripts: string[] = [];
  page.on("request", (request) => scripts.push(request.url()));
  return scripts;
}

test("an ordinary user loads nothing of the console, and its addresses lead to its own host", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  const scripts = scriptsOf(page);
  await page.goto("/feed");
  await expect(page.getByRole("navigation")).toContainText("Feed");
  await page.goto("/usage?days=7");
  // The query is dropped on the way: `/usage?days=7` arrives as `/usage`.
  await expect(page).toHaveURL(`${service.url.replace("localhost", "admin.localhost")}/usage`);
  // The console loads its scripts from its own host after the redirect, so just those from the
  // chat host are counted.
  expect(scripts.filter((url) => url.startsWith(service.url) && adminScripts.test(url))).toEqual([]);
});

test.describe("the console", () => {
  // Relative addresses open on the console's host from here on, which is why `/chat` leads to the
  // dashboard below.
  test.use({ host: "admin.localhost" });

  test("shows staff the state of the service, and its snapshots", async ({ page, clock, service }) => {
    await enterAs(page, service, amina);
    const scripts = scriptsOf(page);
    await page.goto("/chat");
    await expect(page).toHaveURL("/dashboard");
    await expect(heading(page, "Audit trail")).toBeVisible();
    expect(scripts.some((url) => adminScripts.test(url))).toBe(true);
    await expectInOrder(page);

    const path = "/v1/admin/backups";
    // Set up before the click and awaited much later, because the snapshot's name is known from
    // this answer alone.
    const answer = page.waitForResponse((response) => response.request().method() === "POST");
    service.controls.fail({ path, method: "POST", how: { kind: "delay", ms: 3000 } });
    await button(page, "Save a snapshot").click();
    // Shows that the request is under way before the clock jumps.
    await expect(button(page, "Saving…")).toBeVisible();
    // Far longer than an ordinary request may take.
    await clock.fastForward("05:00");
    const { name } = await (await answer).json();
    await expect(page.getByText(`Snapshot saved: ${name}`)).toBeVisible();

    const download = page.waitForEvent("download");
    await button(page, `Download ${name}`).click();
    expect((await download).suggestedFilename()).toBe(name);
    await button(page, `Delete ${name}`).click();
    await expect(button(page, `Delete ${name}`)).toHaveCount(0);
    await expect(page.getByRole("row", { name: `backup.delete ${name}` })).toBeVisible();
  });

  test("sends away whoever isn't staff", async ({ page, service }) => {
    await enterAsMaya(page, service);
    await page.goto("/accounts");
    // The pattern ties the host to the start of the address, so a page on `admin.localhost`
    // doesn't match.
    await expect(page).toHaveURL(chatHost(service));
    // One question settles it: a refusal isn't repeated, and the session is ended once.
    expect(timesAsked(service, "/v1/admin/me")).toBe(1);
    expect(timesAsked(service, "/v1/auth/web/logout")).toBe(1);
  });

  test("keeps nobody who loses the role in the middle of the work", async ({ page, service }) => {
    await enterAs(page, service, amina);
    await page.goto("/dashboard");
    // Moving by links leaves entries in the history, which going back relies on below.
    await page.getByRole("link", { name: "Accounts" }).click();
    await expect(page.getByRole("heading", { name: "Accounts", exact: true })).toBeVisible();
    await page.getByRole("link", { name: "Dashboard" }).click();
    // The open page isn't told. It finds out from the refusal of its next request.
    service.controls.makeStaff(amina.email, false);
    await button(page, "Save a snapshot").click();
    await expect(page).toHaveURL(chatHost(service));
    // Going back must lead to the sign-in form, not to an audit trail that was kept from before.
    await page.goBack();
    await expect(page.getByLabel("Email")).toBeVisible();
    await expect(page.getByText("backup.create")).toHaveCount(0);
  });

  test("asks new staff for a second factor, and leaves them time for the recovery codes", async ({
    page,
    service,
  }) => {
    service.controls.makeStaff(maya.email, true);
    await enterAsMaya(page, service);
    await page.goto("/dashboard");
    await expect(heading(page, "Turn on two-factor sign-in")).toBeVisible();
    const secret = await page.getByRole("code").innerText();
    // The secret is shown in groups, so the spaces are taken out. The step follows the service's
    // clock, since a code for another time wouldn't be accepted.
    const code = authenticatorCode(secret.replaceAll(" ", ""), authenticatorStep(service.controls.now()));
    await page.getByLabel("Code from the app").fill(code);
    const codes = page.getByRole("list", { name: "Recovery codes" }).getByRole("listitem");
    await expect(codes).toHaveCount(10);
    await expectInOrder(page);
    // The service would let them in by now.
    await page.evaluate(() => dispatchEvent(new Event("online")));
    await expect(codes).toHaveCount(10);
    await page.getByRole("checkbox").check();
    await button(page, "Done").click();
    await expect(heading(page, "Audit trail")).toBeVisible();
  });

  test("asks for the code where a session went without, and waits for a service that is down", async ({
    page,
    service,
  }) => {
    await enterAs(page, service, amina);
    const path = "/v1/admin/me";
    service.controls.fail({ path, times: 2, how: { kind: "refuse", status: 503 } });
    await page.goto("/dashboard");
    await expect(heading(page, "Couldn't open the admin panel")).toBeVisible();
    await expectInOrder(page);
    // The same address refused for another reason: a 503 offers another try, whereas this code
    // asks for a new sign-in.
    service.controls.fail({ path, how: { kind: "refuse", status: 403, code: "admin_mfa_required" } });
    await button(page, "Try again").click();
    await expect(heading(page, "Sign in with your code")).toBeVisible();
    await button(page, "Sign in again").click();
    await expect(page.getByLabel("Email")).toBeVisible();
  });

  test("opens what the search finds where it lives", async ({ page, service }) => {
    // Done before Maya becomes staff, so the console opens without asking her to set up the second
    // factor.
    await turnOnTwoFactor(service);
    service.controls.makeStaff(maya.email, true);
    await enterAsMaya(page, service);
    await page.goto("/dashboard");
    await expect(heading(page, "Audit trail")).toBeVisible();
    await page.keyboard.press("Control+K");
    await page.getByRole("combobox").fill("lisbon");
    await page.getByRole("option").first().click();
    // The first hit is a thing of the chat client, so choosing it leaves the console's host.
    await expect(page).toHaveURL(chatHost(service));
  });
});
