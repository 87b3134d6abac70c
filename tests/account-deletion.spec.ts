/*
 * Plays the deletion of an account through in a browser, from the security settings to the
 * farewell on the sign-in page, with refusals, lost answers and other tabs in between.
 * openDeletion needs a signed-in page and leaves the dialog open, which the field locators and
 * deleteWithPassword then work on. Failures, held answers and blocked routes are set up before the
 * click that sends the request, or they would come too late for it.
 */
import { expect, type Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { holdAnswer } from "./held-answer";
import { alert, button, enterAsMaya, expectInOrder, heading, paste, test, turnOnTwoFactor } from "./journey";
import { latestMail, timesAsked } from "./service";

const { maya } = cast;
const password = "amber-lantern-42";
const deletionPath = "/v1/auth/web/me";

const dialog = (page: Page) => page.getByRole("alertdialog");
const passwordField = (page: Page) => dialog(page).getByLabel("Current password");
const codeField = (page: Page) => dialog(page).getByLabel("Code from the email");
const farewell = (page: Page) => page.getByText("Account deleted.");

/**
 * The settings are reached by address, so the page has to be signed in already. Waiting for the
 * warning makes sure that the dialog is up before a caller uses its fields.
 */
async function openDeletion(page: Page) {
  await page.goto("/chat?settings=security");
  await button(page, "Delete").click();
  await expect(dialog(page)).toContainText("Chats, memory, mail, connections and files will be erased.");
}

/**
 * Returns right after the click, without waiting for an answer, so that callers can act while the
 * request is under way. A wrong text, such as "amber", brings on the refusal.
 */
async function deleteWithPassword(page: Page, text = password) {
  await passwordField(page).fill(text);
  await button(page, "Delete for good").click();
}

/** All that the browser keeps for this site, as one text. */
const keptBy = (page: Page) =>
  page.evaluate(async () => {
    // localStorage and sessionStorage give names and values, IndexedDB the keys of its records.
    // sessionStorage belongs to one tab, so the text has to be taken in each tab that is checked.
    const databases = await Promise.all(
      (await indexedDB.databases()).map(
        ({ name = "" }) =>
          new Promise((resolve) => {
            const opening = indexedDB.open(name);
            opening.onsuccess = () => {
              const stores = [...opening.result.objectStoreNames];
              // transaction() throws on an empty list of stores, and the promise would then stay
              // open for good.
              if (stores.length === 0) return resolve([]);
              const transaction = opening.result.transaction(stores);
              const keys = stores.map((store) => transaction.objectStore(store).getAllKeys());
              // The result of a request can't be read before it is done; once the transaction is
              // complete, that holds for each of them.
              transaction.oncomplete = () => resolve(keys.map(({ result }) => result));
            };
          }),
      ),
    );
    return JSON.stringify([{ ...localStorage }, { ...sessionStorage }, databases]);
  });

test("a deleted account leaves nothing behind in any tab, and room for the next user", async ({
  page,
  context,
  service,
}) => {
  await enterAsMaya(page, service);
  const tab = await context.newPage();
  await tab.goto("/chat");
  await tab.getByRole("textbox", { name: "Ask ORVIK anything…" }).fill("The green tiles, please");
  // Shows that the id was stored to begin with. Without this, its absence after the deletion would
  // prove nothing.
  await expect.poll(() => keptBy(tab)).toContain(maya.id);
  await openDeletion(page);
  await expectInOrder(page);
  await deleteWithPassword(page, "amber");
  await expect(alert(page, "The current password is incorrect")).toBeVisible();
  await expect(passwordField(page)).toBeFocused();
  // Typed without clicking or clearing, so the field must have the focus and must not keep the
  // refused text: "amberamber-lantern-42" would be wrong again.
  await page.keyboard.type(password);
  await page.keyboard.press("Enter");

  await expect(farewell(page)).toBeVisible();
  for (const one of [page, tab]) {
    await expect(one).toHaveURL("/auth/login");
    await expect.poll(() => keptBy(one)).not.toMatch(new RegExp(`${maya.id}|${maya.email}|tiles`));
  }
  expect(await context.cookies(`${service.url}/v1/auth/web`)).toEqual([]);

  async function signIn(email: string) {
    await tab.getByLabel("Email").fill(email);
    await tab.getByLabel("Password", { exact: true }).fill(password);
    await button(tab, "Sign in").click();
  }
  await signIn(maya.email);
  await expect(tab.getByRole("alert")).toBeVisible();
  await signIn(cast.lina.email);
  await expect(tab.getByRole("button", { name: /^Account menu Lina/ })).toBeVisible();
});

test("an account is deleted with a mailed code and a second factor", async ({ page, service }) => {
  const { controls } = service;
  await turnOnTwoFactor(service);
  await page.goto("/auth/login");
  await page.getByLabel("Email").fill(maya.email);
  await page.getByLabel("Password", { exact: true }).fill(password);
  await button(page, "Sign in").click();
  await page.getByLabel("Code from the app").fill(controls.authenticatorCode(maya.email));
  await page.getByRole("button", { name: /^Account menu/ }).waitFor();

  await openDeletion(page);
  await button(page, /Email me a code instead$/).click();
  await expect(button(page, "Send code")).toBeFocused();
  await page.keyboard.press("Enter");
  await expect(codeField(page)).toBeFocused();
  // Accepts 50 to 69 seconds, so a countdown from 60 may have run for a few seconds by the time it
  // is read.
  await expect(button(page, /^Send a new code in [56]\d s$/)).toBeDisabled();
  await expectInOrder(page);
  await page.keyboard.type("000000");
  // The app's code is still empty here, so the click leads to its field. The wrong mailed code is
  // refused once both are filled in.
  await button(page, "Delete for good").click();
  await expect(dialog(page).getByLabel("Code from the app")).toBeFocused();
  await page.keyboard.type("000000");
  await page.keyboard.press("Enter");
  await expect(alert(page, "That code isn't right. Check the email")).toBeVisible();
  await expect(codeField(page)).toBeFocused();

  // The code outlives the dialog.
  await button(page, "Cancel").click();
  await button(page, "Delete").click();
  await codeField(page).click();
  await paste(page, latestMail(service, maya.email).code ?? "");
  await dialog(page).getByLabel("Code from the app").click();
  await page.keyboard.type("000000");
  await button(page, "Delete for good").click();
  await expect(alert(page, "That code didn't work")).toBeVisible();
  // Each code of the app is taken once, and the next is good half a minute later.
  controls.advanceClock(60);
  // Worked out after the clock was moved, so it belongs to the new time. The mailed code isn't
  // entered again and has to be in its field still.
  await dialog(page).getByLabel("Code from the app").fill(controls.authenticatorCode(maya.email));
  await page.keyboard.press("Enter");
  await expect(farewell(page)).toBeVisible();
});

test("too many tries hold the deletion until their time is over", async ({ page, clock, service }) => {
  await enterAsMaya(page, service);
  await openDeletion(page);
  // 90 seconds are a minute and a half, which the dialog rounds up to "2 minutes".
  const refusal = { kind: "refuse", status: 429, code: "rate_limited", retryAfterSeconds: 90 } as const;
  // Spent on one request: the second deletion below gets through without the refusal being lifted.
  service.controls.fail({ path: deletionPath, method: "DELETE", how: refusal });
  await deleteWithPassword(page);
  await expect(alert(page, "Too many tries.")).toBeVisible();
  await expect(dialog(page)).toContainText("You can try again in 2 minutes.");
  await expect(button(page, "Delete for good")).toBeDisabled();
  await clock.runFor(91_000);
  await expect(alert(page, "Too many tries.")).toHaveCount(0);
  await button(page, "Delete for good").click();
  await expect(farewell(page)).toBeVisible();
});

test("a refusal that comes after the settings were left is told all the same", async ({ page, service }) => {
  await enterAsMaya(page, service);
  // The settings are reached by clicks from /feed instead of openDeletion's address, so that the
  // history holds pages of the app to go back to.
  await page.goto("/feed");
  await page.getByRole("link", { name: "New chat" }).first().click();
  await expect(page).toHaveURL(/chat/);
  await page.getByRole("button", { name: /^Account menu/ }).click();
  await page.getByRole("menuitem", { name: "Open settings" }).click();
  await button(page, "Security").click();
  await button(page, "Delete").click();
  const answer = await holdAnswer(page, deletionPath);
  await deleteWithPassword(page, "amber");
  await answer.given;
  // Back waits for the answer as Escape does; a longer way back doesn't.
  await page.goBack();
  await expect(dialog(page)).toBeVisible();
  await page.evaluate(() => history.go(-2));
  await expect(dialog(page)).toHaveCount(0);
  // Released once the dialog is gone, so the refusal has to be told elsewhere on the page; hence
  // the search outside the dialog.
  answer.release();
  await expect(page.getByText("The current password is incorrect")).toBeVisible();
});

test.describe("when the answer gets lost", () => {
  test("after the account was deleted, the user learns that it is gone", async ({ page, clock, service }) => {
    await enterAsMaya(page, service);
    await openDeletion(page);
    const answer = await holdAnswer(page, deletionPath);
    await deleteWithPassword(page);
    await answer.given;
    await page.keyboard.press("Escape");
    await expect(dialog(page)).toBeVisible();
    // Whatever else the page asks for meanwhile is refused, and doesn't end the session before it is known why.
    await page.evaluate(() => dispatchEvent(new Event("online")));
    // Takes the page past a minute of waiting. The farewell has to come while the answer is still
    // held, so the page must have found out by other means.
    await clock.runFor(61_000);
    await expect(farewell(page)).toBeVisible();
    await expect(page).toHaveURL("/auth/login");
    answer.release();
  });

  test("because the page was left, the next one says that the account is gone", async ({ page, service }) => {
    await enterAsMaya(page, service);
    await openDeletion(page);
    const answer = await holdAnswer(page, deletionPath);
    await deleteWithPassword(page);
    await answer.given;
    // The reload drops the request along with its answer, so what is known of the deletion has to
    // outlast the page.
    await page.reload();
    await expect(farewell(page)).toBeVisible();
    await expect(heading(page, "Sign in")).toBeVisible();
    await expect.poll(() => keptBy(page)).not.toContain(maya.id);
    await page.reload();
    // Waiting for the heading first keeps the next check from passing on a page that is still
    // empty.
    await expect(heading(page, "Sign in")).toBeVisible();
    await expect(farewell(page)).toHaveCount(0);
  });

  test("before the account was deleted, the user learns that it is there", async ({ page, service }) => {
    await enterAsMaya(page, service);
    await openDeletion(page);
    service.controls.fail({ path: deletionPath, method: "DELETE", how: { kind: "refuse", status: 503 } });
    service.controls.expireAccessTokens();
    await deleteWithPassword(page);
    await expect(alert(page, "Your account was still there when we checked.")).toBeVisible();
    await button(page, "Delete for good").click();
    await expect(farewell(page)).toBeVisible();
  });

  test("and nobody can be asked, the user learns how to find out", async ({ page, context, service }) => {
    await enterAsMaya(page, service);
    await openDeletion(page);
    // Aborts the first deletion and lets later ones through. The pattern for /v1/me doesn't match
    // /v1/auth/web/me, so the two are blocked separately.
    await page.route(`**${deletionPath}`, (route) => route.abort(), { times: 1 });
    await page.route("**/v1/me", (route) => route.abort());
    await deleteWithPassword(page);
    await expect(alert(page, "We couldn't confirm whether your account was deleted.")).toBeVisible();

    // Without a connection there is no doubt.
    await context.setOffline(true);
    await button(page, "Delete for good").click();
    await expect(alert(page, "Couldn't reach ORVIK.")).toBeVisible();
    // Neither the aborted request nor the one made offline left the browser, so the service has
    // seen no deletion so far.
    expect(timesAsked(service, deletionPath)).toBe(0);
    await context.setOffline(false);
    await page.unroute("**/v1/me");
    await button(page, "Delete for good").click();
    await expect(heading(page, "Sign in")).toBeVisible();
  });
});
