/*
 * Plays both sides of an invite into Lina's circle: she sends, resends or cancels it in
 * `elsewhere`, while the invited person opens the mailed link in `page`. The link is read back
 * from the test service's mail, so the invite has to be sent before anybody can open it. A test
 * that ends in a join waits for the line that names Lina's circle; the others wait for the
 * heading, alert or button that says why it goes no further. Refusals, ended sessions and the
 * passing of time are set through `service.controls` between the steps, and their order decides
 * what the page gets to see.
 */
import { expect, type Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { alert, button, enterAs, expectInOrder, heading, test } from "./journey";
import { latestMail, newcomer, type TestService, timesAsked } from "./service";

const previewPath = "/v1/circle/invites/preview";
const acceptPath = "/v1/circle/invites/accept";

/**
 * Reads the latest mail alone, so a link that a later mail will replace has to be kept in a
 * variable before the next one is sent.
 */
const mailedLink = (service: TestService, email: string) => latestMail(service, email).link ?? "";

/** Lina at the page of her circle, in a browser of her own. */
async function openOwnersPage(page: Page, service: TestService) {
  await enterAs(page, service, cast.lina);
  await page.goto("/chat?settings=circle");
  return {
    /** Gives the link of the mail that goes out. */
    async invite(email: string) {
      await button(page, "Invite someone").click();
      await page.getByLabel("Email").fill(email);
      await button(page, "Send invite").click();
      // The button of the new invite is awaited before the mail is read; straight after the click
      // the request may still be under way.
      await expect(button(page, `Resend the invite to ${email}`)).toBeVisible();
      return mailedLink(service, email);
    },
    // Gives no link, unlike `invite`: a caller who wants the new one reads it with `mailedLink`
    // once this has resolved.
    async resend(email: string) {
      await button(page, `Resend the invite to ${email}`).click();
      await expect(page.getByText("Invite sent again")).toBeVisible();
    },
    async cancel(email: string) {
      await button(page, `Cancel the invite to ${email}`).click();
      await expect(button(page, `Cancel the invite to ${email}`)).toHaveCount(0);
    },
  };
}

/** Begins the account that the invite stands in for the code of. */
async function signUp(page: Page, email: string) {
  await button(page, "Create account").click();
  // The typing below goes to whatever has the focus, so this is a needed wait as well as a check
  // that the form puts the focus there.
  await expect(page.getByLabel("Email")).toBeFocused();
  await page.keyboard.type(email);
  await page.getByRole("checkbox").check();
  // Without `exact` the label would match "Confirm password" too, as Playwright looks for
  // substrings in any case, and `fill` fails on a locator with two matches.
  await page.getByLabel("Password", { exact: true }).fill(newcomer.password);
  await page.getByLabel("Confirm password").fill(newcomer.password);
  await page.keyboard.press("Enter");
}

/**
 * Needs the sign-in form open already and doesn't wait for the outcome; the caller asserts where
 * the person lands.
 */
async function signIn(page: Page, email: string, password: string) {
  await page.getByLabel("Email").fill(email);
  await page.getByLabel("Password", { exact: true }).fill(password);
  await page.keyboard.press("Enter");
}

/**
 * Any owner's name fits here, so it is `linasCircle` that tells whether the right circle was
 * joined.
 */
const joinButton = (page: Page) => button(page, /^Join .+'s circle$/);
const linasCircle = (page: Page) => page.getByText("In Lina Saab's circle · Assistant");

test("somebody new sees what they will be able to do, makes an account and arrives in the circle", async ({
  page,
  elsewhere,
  service,
}) => {
  const { invite } = await openOwnersPage(elsewhere, service);
  await page.goto(await invite(newcomer.email));
  await expect(page).toHaveURL("/circle/join");
  await expect(page.getByText(/Lina Saab.+lina@haddad-saab.example.+ as Assistant/)).toBeVisible();
  // An array wants exactly these items in this order, so an area too many or too few fails. The
  // texts of an item run together without a space, hence "CalendarPrepare"; the plain string for
  // Mail must match in full, the patterns only from the start.
  await expect(page.getByRole("listitem")).toHaveText([
    /^CalendarPrepare/,
    /^Tasks & renewalsPrepare/,
    "MailPrepareDraft replies for them to send",
    /^MessengersPrepare/,
    /^ContactsPrepare/,
    /^Needs youPrepare/,
    /^Chat with ORVIKPrepare/,
  ]);
  await expectInOrder(page);

  // The wrong address comes first. The form keeps its other fields after the refusal, so below
  // only the email is replaced before Enter sends it again. The invited address is masked here,
  // whereas Omar, who is signed in, is shown Maya's in full further down.
  await signUp(page, "somebody.else@example.com");
  await expect(alert(page, "This invite was sent to n•••@example.com.")).toBeVisible();
  await expectInOrder(page);
  await page.getByLabel("Email").fill(newcomer.email);
  await page.keyboard.press("Enter");

  await expect(page.getByLabel("Code from the email")).toBeFocused();
  // By now the latest mail to this address is the one with the code, no longer the invite; the
  // focus awaited above shows that the page has got that far.
  await page.keyboard.type(latestMail(service, newcomer.email).code ?? "");
  await page.keyboard.press("Enter");
  await page.getByRole("link", { name: "Continue" }).click();
  await page.getByLabel("Name").fill("Nour");
  await page.keyboard.press("Enter");
  await button(page, "Let's go").click();
  await expect(linasCircle(page)).toBeVisible();

  // What they use themselves is asked in their own space.
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await page.goto("/chat");
  await expect(heading(page, "What do you use?")).toBeVisible();

  // Imitates the owner's return to her tab, upon which her open page has to show the new member
  // without a reload.
  await elsewhere.evaluate(() => dispatchEvent(new Event("visibilitychange")));
  await expect(button(elsewhere, "Change Nour's access")).toBeVisible();
});

test("somebody new comes by Google, accepts the terms on the way and arrives in the circle", async ({
  page,
  elsewhere,
  service,
}) => {
  const { invite } = await openOwnersPage(elsewhere, service);
  await page.goto(await invite(cast.yusuf.email));
  await button(page, "Create account").click();
  await button(page, "Create account with Google").click();
  // The account picked has the very address that was invited, so this way ends in the circle with
  // no code typed.
  await page.getByRole("button", { name: cast.yusuf.email }).click();
  await page.getByRole("checkbox").check();
  await button(page, "Continue").click();
  await expect(linasCircle(page)).toBeVisible();
});

test("the wrong account is told which one is invited, and the right one joins by signing in", async ({
  page,
  elsewhere,
  service,
}) => {
  const { invite } = await openOwnersPage(elsewhere, service);
  // Omar is signed in before the link is opened, and so the page offers him to join at once;
  // without a session it offers to create an account.
  await enterAs(page, service, cast.omar);
  await page.goto(await invite(cast.maya.email));
  await joinButton(page).click();
  await expect(alert(page, `This invite was sent to ${cast.maya.email}.`)).toBeVisible();
  await expectInOrder(page);
  await button(page, "Sign in with another account").click();
  await signIn(page, cast.maya.email, service.samplePerson.password);
  await expect(linasCircle(page)).toBeVisible();
});

test("nobody joins who didn't want to: not later, and not by a sign-in that has nothing to do with it", async ({
  page,
  elsewhere,
  service,
}) => {
  const { invite } = await openOwnersPage(elsewhere, service);
  const link = await invite(cast.maya.email);
  await page.goto(link);
  await button(page, "Create account").click();
  await button(page, "Back").click();
  await expect(button(page, "Create account")).toBeFocused();
  await page.getByRole("link", { name: "I already have an account" }).click();
  // They haven't, and need no code to make one.
  await page.getByRole("link", { name: "Create one" }).click();
  await expect(button(page, "Create account")).toBeVisible();
  // The invite was open in this tab a moment ago, and it is the invited person who signs in, yet
  // the plain login page has to lead to the chat and not into the circle.
  await page.goto("/auth/login");
  await signIn(page, cast.maya.email, service.samplePerson.password);
  await expect(page).toHaveURL("/chat");

  await page.goto(link);
  await page.getByRole("link", { name: "Not now" }).click();
  await expect(page).toHaveURL("/chat");
  // Counts from the start of the test, so it covers the sign-in above as well as "Not now". It has
  // to stand before the join below, which does ask.
  expect(timesAsked(service, acceptPath)).toBe(0);
  await page.goBack();
  await joinButton(page).click();
  await expect(linasCircle(page)).toBeVisible();
});

test("a link that leads nowhere says what to do instead", async ({ page, elsewhere, service }) => {
  const owner = await openOwnersPage(elsewhere, service);
  // Each link is brought to its own end while Lina's page is at hand: the resend outdates
  // `replaced`, `used` is read from the mail after it, `cancelled` is withdrawn, and `own` stays
  // open for Lina to try herself.
  const replaced = await owner.invite(cast.maya.email);
  await owner.resend(cast.maya.email);
  const used = mailedLink(service, cast.maya.email);
  const cancelled = await owner.invite(cast.omar.email);
  await owner.cancel(cast.omar.email);
  const own = await owner.invite(newcomer.email);
  await enterAs(page, service, cast.maya);
  await page.goto(used);
  await joinButton(page).click();
  await expect(linasCircle(page)).toBeVisible();

  async function expectCard(title: string, advice: string) {
    await expect(heading(page, title)).toBeFocused();
    // `toBeVisible` fails on several matches, so `last()` picks one should the advice stand on the
    // page more than once.
    await expect(page.getByText(advice).last()).toBeVisible();
    await expect(page.getByRole("link", { name: "Go to ORVIK" })).toBeVisible();
  }
  // Three different ends share one card: it doesn't tell whether the link was replaced, cancelled
  // or used up.
  for (const link of [replaced, cancelled, used]) {
    await page.goto(link);
    await expectCard(
      "This invite link no longer works.",
      "Ask the person who invited you to send a new one.",
    );
  }
  await expectInOrder(page);
  // The token comes in the link's fragment, which is gone from the address once the page is open,
  // as the first test's `toHaveURL` shows. After a reload there is nothing left to look up, so the
  // advice is to open the mail again.
  await page.reload();
  await expectCard("This invite didn't open", "Open the link from the invite email again");

  await enterAs(page, service, cast.lina);
  await page.goto(own);
  await joinButton(page).click();
  await expectCard("This is your own circle", "it only works with their address");
  // Eight days in seconds, 691,200, which is longer than an invite lasts.
  service.controls.advanceClock(8 * 24 * 60 * 60);
  // Into the same tab, where only the fragment changes.
  await page.evaluate((link) => location.assign(link), own);
  await expectCard("This invite has expired.", "Ask the person who invited you to send a new one.");
});

test("an invite that ends while somebody signs up says so", async ({ page, elsewhere, service }) => {
  const { invite, cancel } = await openOwnersPage(elsewhere, service);
  await page.goto(await invite(newcomer.email));
  // Makes sure that the page saw the invite while it was good. Cancelled any sooner, the link
  // could be reported dead at once, and the sign-up would never be reached.
  await expect(button(page, "Create account")).toBeVisible();
  await cancel(newcomer.email);
  await signUp(page, newcomer.email);
  await expect(heading(page, "This invite link no longer works.")).toBeFocused();
  await expect(page.getByText("Ask the person who invited you to send a new one.").last()).toBeVisible();
});

test("a service that doesn't answer costs nobody their invite", async ({ page, elsewhere, service }) => {
  const { invite } = await openOwnersPage(elsewhere, service);
  const link = await invite(cast.maya.email);
  await enterAs(page, service, cast.maya);
  const isDown = { kind: "refuse", status: 503 } as const;
  // Set after Maya's sign-in, so that the refusals meet the opening of the link. Nothing takes
  // them back, yet "Try again" has to get through: the test counts on a refusal being spent once
  // it is given.
  service.controls.fail({ path: "/v1/auth/web/refresh", how: isDown });
  service.controls.fail({ path: previewPath, how: isDown });
  await page.goto(link);
  await expect(heading(page, "Couldn't open this invite")).toBeVisible();
  await expect(page.getByText("Service unavailable.").last()).toBeVisible();
  await expectInOrder(page);
  await button(page, "Try again").click();

  // The circle is joined, but the answer gets lost.
  service.controls.fail({ path: acceptPath, how: { kind: "cut-body" } });
  await joinButton(page).click();
  await expect(page.getByRole("alert")).toBeVisible();
  // Maya is a member already without her page knowing it, so accepting a second time has to lead
  // into the circle and not to an error.
  await joinButton(page).click();
  await expect(linasCircle(page)).toBeVisible();
});

test("somebody signs in as the invited one after another's session has ended, and the page that begins anew joins", async ({
  page,
  elsewhere,
  service,
}) => {
  const { invite } = await openOwnersPage(elsewhere, service);
  await enterAs(page, service, cast.omar);
  await page.goto(await invite(cast.maya.email));
  await expect(joinButton(page)).toBeVisible();
  // Ended only after the join button is there: the page still takes Omar for signed in and learns
  // otherwise from the click.
  service.controls.endSessions(cast.omar.email);
  await joinButton(page).click();
  await page.getByRole("link", { name: "I already have an account" }).click();
  await signIn(page, cast.maya.email, service.samplePerson.password);
  await expect(linasCircle(page)).toBeVisible();
});

test("a newcomer who gave the wrong address finds the invite again", async ({ page, elsewhere, service }) => {
  const { invite } = await openOwnersPage(elsewhere, service);
  await page.goto(await invite(newcomer.email));
  await signUp(page, newcomer.email);
  await expect(heading(page, "Confirm your email")).toBeVisible();
  // Leaves an account that exists but isn't confirmed, so joining is offered and then answered
  // with the demand to confirm first.
  await page.goBack();
  await joinButton(page).click();
  await expect(alert(page, "Confirm your email address first, then join.")).toBeVisible();
  await button(page, "Confirm my email address").click();
  await button(page, "Wrong address? Use a different one").click();
  // The link isn't opened a second time, so the page itself must still know the invite after the
  // address is given up.
  await expect(button(page, "Create account")).toBeVisible();
});
