/*
 * Drives the accounts page as a staff member in one browser while a second one, `elsewhere`, plays
 * the person concerned. An invite made on the staff side yields a link, the link is opened
 * elsewhere to sign up, and the outcome is read back among the staff's rows. The numbers start
 * from the sample data: 37 accounts after a deletion rests on the 38 that are checked on opening.
 * The last test steers the service's answers instead, to see what a late or a refused deletion
 * does to the open question.
 */
import { expect, type Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { holdAnswer } from "./held-answer";
import { alert, button, enterAs, expectInOrder, test } from "./journey";
import { newcomer, type TestService } from "./service";

const { amina, huda, omar } = cast;

test.use({ host: "admin.localhost" });

async function openAccounts(page: Page, service: TestService) {
  await enterAs(page, service, amina);
  await page.goto("/accounts");
  await expect(page.getByRole("heading", { name: "38 accounts" })).toBeVisible();
}

const dialog = (page: Page) => page.getByRole("alertdialog");

async function signUp(page: Page, link: string, email: string) {
  await page.goto(link);
  await page.getByLabel("Email").fill(email);
  // Labels match as substrings in any case, so without `exact` this would find "Confirm password"
  // as well and fail on two fields.
  await page.getByLabel("Password", { exact: true }).fill(newcomer.password);
  await page.getByLabel("Confirm password").fill(newcomer.password);
  await page.getByRole("checkbox").check();
  // The outcome is left to the caller, because sign-ups that must be refused go through here too.
  await button(page, "Create account").click();
}

/** Makes a code for so many people. Gives its link as it was copied. */
async function makeInvite(page: Page, uses: string) {
  await button(page, "New code").click();
  await page.getByLabel("For", { exact: true }).fill("The new studio");
  await button(page, uses).click();
  await button(page, "7 days").click();
  // Seven days counted from October 14, 2026, the day these tests take as today.
  await expect(page.getByText("Until Oct 21, 2026")).toBeVisible();
  // The second click must not make a second code; the first test counts the active ones right
  // afterwards.
  await button(page, "Generate").dblclick();
  await button(page, "Copy invite link").click();
  await expect(page.getByText("Invite link copied")).toBeVisible();
  await button(page, "Done").click();
  return page.evaluate(() => navigator.clipboard.readText());
}

test("the link of a new invite signs somebody up, once", async ({ page, context, elsewhere, service }) => {
  // makeInvite reads the link back from the clipboard, so this has to be granted before it is
  // called.
  await context.grantPermissions(["clipboard-read", "clipboard-write"]);
  await openAccounts(page, service);
  await expectInOrder(page);
  const link = await makeInvite(page, "1");
  await expect(page.getByText("3 active")).toBeVisible();
  const code = new URL(link).searchParams.get("invite") ?? "";

  await signUp(elsewhere, link, newcomer.email);
  await expect(elsewhere).toHaveURL("/auth/verify-email");
  // A session left by the first sign-up must not carry over. The second address is new as well, so
  // what refuses it is the single use being spent.
  await elsewhere.context().clearCookies();
  await signUp(elsewhere, link, "somebody.else@example.com");
  await expect(alert(elsewhere, "is not valid")).toBeVisible();

  await page.reload();
  // Looked up afresh at each use, so the same locator finds the full row now and nothing after the
  // deletion.
  const row = page.getByRole("row").filter({ hasText: code });
  await expect(row).toContainText("Full");
  await button(page, `Show who joined with ${code}`).click();
  await expect(page.getByRole("list", { name: "Who joined" })).toContainText(newcomer.email);
  await button(page, `Actions for ${code}`).click();
  await expect(page.getByRole("menuitem")).toHaveText(["Copy code", "Delete"]);
  await page.getByRole("menuitem", { name: "Delete" }).click();
  await expect(page.getByText("Code deleted")).toBeVisible();
  await expect(row).toHaveCount(0);
});

test("a deleted account is out at once, and stays out until its ban is lifted", async ({
  page,
  context,
  elsewhere,
  service,
}) => {
  await context.grantPermissions(["clipboard-read", "clipboard-write"]);
  // Omar is signed in before his account goes, so that there is a session to cut off.
  await enterAs(elsewhere, service, omar);
  await elsewhere.goto("/chat");
  await openAccounts(page, service);
  // Five uses leave room for both attempts below, so a refusal comes from the ban and not from a
  // spent code.
  const link = await makeInvite(page, "5");

  await button(page, `Delete ${omar.email}`).click();
  await expect(dialog(page).getByRole("button", { name: "Cancel" })).toBeFocused();
  await expect(dialog(page)).toContainText(`Delete ${omar.email}?`);
  await expectInOrder(page);
  await page.getByLabel("Reason").fill("  Asked for it  ");
  await button(page, "Delete and ban").click();
  await expect(page.getByText(`${omar.email} deleted; email and 1 address banned`)).toBeVisible();
  // An address that another account shares is named and spared. The email and the one banned
  // address make the two rows that carry the reason further down.
  await expect(page.getByText("Not banned — another account uses them too: 127.0.0.1")).toBeVisible();
  await expect(page.getByRole("heading", { name: "37 accounts" })).toBeVisible();

  await elsewhere.goto("/mail");
  // The path must come before any question mark, so an address that merely carries it in its query
  // doesn't pass.
  await expect(elsewhere).toHaveURL(/^[^?]+\/auth\/login/);
  await signUp(elsewhere, link, omar.email);
  await expect(alert(elsewhere, "This account can't sign in.")).toBeVisible();

  await expect(page.getByRole("row").filter({ hasText: "Asked for it" })).toHaveCount(2);
  await button(page, `Lift the ban on ${omar.email}`).click();
  await expect(page.getByText("Ban lifted")).toBeVisible();
  // The form still holds what was typed before; what has changed is the ban.
  await button(elsewhere, "Create account").click();
  await expect(elsewhere).toHaveURL("/auth/verify-email");

  await page.getByRole("link", { name: "Dashboard" }).click();
  const trail = page.getByRole("row").filter({ hasText: omar.email });
  // Newest first, as the ban was lifted after the deletion. Other rows may stand between the two.
  await expect(trail).toContainText(["ban.delete", "account.delete"]);
});

test("a deletion that ends late closes nobody else's question, and one that is refused keeps its own", async ({
  page,
  service,
}) => {
  await openAccounts(page, service);
  // Without a ban and a reason the request ends in `ban=false&reason=`. Its answer is kept back
  // until `release`.
  const answer = await holdAnswer(page, `/v1/admin/accounts/${omar.id}?ban=false&reason=`, service.url);
  await button(page, `Delete ${omar.email}`).click();
  await page.getByRole("checkbox").uncheck();
  await button(page, "Delete").click();
  await answer.given;
  // Omar's question is closed while his deletion is unanswered, and Huda's is opened and filled in
  // before the answer arrives.
  await page.keyboard.press("Escape");
  await button(page, `Delete ${huda.email}`).click();
  await page.getByLabel("Reason").fill("Spam");
  answer.release();
  await expect(page.getByText(`${omar.email} deleted`)).toBeVisible();
  await expect(dialog(page)).toContainText(`Delete ${huda.email}?`);

  const path = `/v1/admin/accounts/${huda.id}`;
  service.controls.fail({ path, method: "DELETE", how: { kind: "refuse", status: 503 } });
  await button(page, "Delete and ban").click();
  await expect(page.getByText(/try again/i)).toBeVisible();
  await expect(page.getByLabel("Reason")).toHaveValue("Spam");
  // An answer that was lost had deleted it.
  service.controls.fail({ path, method: "DELETE", how: { kind: "refuse", status: 404 } });
  // A 404 counts as done and closes the question, whereas the 503 above left it open with its
  // reason.
  await button(page, "Delete and ban").click();
  await expect(dialog(page)).toHaveCount(0);
});
