/*
 * Exercises the page of connected accounts and servers, with a signed-in user before each test.
 * State is changed in two ways: through the page, as a user would, and through service.controls,
 * behind its back, to see whether the page catches up. The deeds helper lists the requests that
 * changed something at a connection or server, which lets a test prove that merely looking or
 * cancelling did nothing. Several tests open a second page for a provider's consent and check that
 * the first one follows.
 */
import { expect, type Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { alert, button, enterAsMaya, expectInOrder, heading, lookAgain, notice, test } from "./journey";
import type { TestService } from "./service";

const { email } = cast.maya;
const dialog = (page: Page, name: string | RegExp) => page.getByRole("dialog", { name });
const switchOf = (page: Page, name: string) => page.getByRole("switch", { name: `Manage ${name}` });
/**
 * The dot after the name ties the match to the row's own title, so a row that merely mentions the
 * name elsewhere is passed over.
 */
const server = (page: Page, name: string) => page.getByRole("listitem").filter({ hasText: `${name} ·` });

/** What was begun or ended at outside accounts and servers. */
const deeds = ({ controls }: TestService) =>
  controls
    .requests()
    .filter(({ method, path }) => method !== "GET" && /^\/v1\/(connections|mcp)/.test(path))
    .map(({ method, path }) => `${method} ${path}`);

/**
 * The switch only opens the question; the second click confirms it. The match is exact because the
 * question "Disconnect Google?" contains the same word. The result is not awaited.
 */
async function disconnect(page: Page, name: string) {
  await switchOf(page, name).click();
  await page
    .getByRole("alertdialog", { name: `Disconnect ${name}?` })
    .getByText("Disconnect", { exact: true })
    .click();
}

test.beforeEach(({ page, service }) => enterAsMaya(page, service));

test("an account that is disconnected is gone from every other tab once one looks at it, and comes back", async ({
  page,
  context,
  service,
}) => {
  // Nobody tells the tabs of it.
  service.controls.fail({ path: "/v1/events", times: 99, how: { kind: "refuse", status: 503 } });
  // One place for each kind of content that comes from the Google account, with something in it
  // that must vanish and return.
  const places = [
    { address: "/mail", thing: (tab: Page) => tab.getByText("Re: Tiles for the Nasser kitchen") },
    { address: "/storage", thing: (tab: Page) => tab.getByText("Renewals.csv") },
    { address: "/calendar?view=week", thing: (tab: Page) => tab.getByText("Call Rita") },
    { address: "/feed", thing: (tab: Page) => tab.getByRole("option", { name: /^Lisbon in November/ }) },
  ];
  const tabs = await Promise.all(
    places.map(async ({ address, thing }) => {
      const tab = await context.newPage();
      await tab.goto(address);
      // The feed has nothing to look for until a search has been made, so its tab is left with the
      // results open.
      if (address === "/feed") {
        await tab.getByRole("button", { name: "Search everywhere" }).click();
        await tab.getByPlaceholder("What are you looking for?").fill("lisbon");
      }
      await expect(thing(tab).first()).toBeVisible();
      return { tab, thing };
    }),
  );
  // What is open goes as well.
  for (const { tab, thing } of tabs.slice(0, 2)) {
    // Opening the mail and the file shows each text a second time, beside the list. A later count
    // of zero then proves that both the list and the open item are gone.
    await thing(tab).first().click();
    await expect(thing(tab)).toHaveCount(2);
  }

  await page.goto("/integrations");
  await disconnect(page, "Google");
  await expect(button(page, "Connect Google")).toBeVisible();
  await expect(switchOf(page, "Google")).toHaveCount(0);
  for (const { tab, thing } of tabs) {
    // With the events refused, looking at the tab again is what makes it ask for the current
    // state.
    await lookAgain(tab);
    await expect(thing(tab)).toHaveCount(0);
  }
  // The account comes back at the service without any page taking part, so the first page has to
  // look again as well.
  service.controls.setConnection(email, "google", "connected");
  for (const { tab, thing } of tabs) {
    await lookAgain(tab);
    await expect(thing(tab).first()).toBeVisible();
  }
  await lookAgain(page);
  await expect(switchOf(page, "Google")).toBeChecked();
});

test("a disconnect is asked for first, and taken back when it is refused", async ({ page, service }) => {
  await page.goto("/integrations");
  await expect(heading(page, "Connected")).toBeVisible();
  await expectInOrder(page);
  await switchOf(page, "Notion").click();
  await button(page, "Cancel").click();
  // After Cancel the focus returns to the switch, so a keyboard user keeps their place, and no
  // request may have been made.
  await expect(switchOf(page, "Notion")).toBeFocused();
  expect(deeds(service)).toEqual([]);

  service.controls.fail({ path: "/v1/connections/notion", times: 1, how: { kind: "refuse", status: 500 } });
  await disconnect(page, "Notion");
  await expect(notice(page, "Server error")).toBeVisible();
  // The refused disconnect must leave the account shown as connected.
  await expect(switchOf(page, "Notion")).toBeChecked();

  // It was disconnected elsewhere meanwhile: that is what was wanted.
  service.controls.fail({ path: "/v1/connections/notion", times: 1, how: { kind: "refuse", status: 404 } });
  // This time the way leads through the details dialog, which has a Disconnect button of its own
  // that also asks first.
  await page.getByRole("button", { name: "Notion connection details" }).click();
  await dialog(page, "Notion").getByRole("button", { name: "Disconnect" }).click();
  // Set only now, with the question already open, so that the page still believes the account is
  // connected when the user confirms.
  service.controls.setConnection(email, "notion", "absent");
  // The wait begins before the click, as a quick answer could otherwise be missed.
  const answer = page.waitForResponse(/connections\/notion/);
  await page.getByRole("alertdialog").getByRole("button", { name: "Disconnect" }).click();
  await answer;
  await expect(button(page, "Connect Notion")).toBeVisible();
  // A 404 here counts as success. The absence of a notice means something only because the answer
  // has arrived by now.
  await expect(notice(page, "Not found")).toHaveCount(0);
});

test("a link from outside shows what it is about and connects nothing", async ({ page, service }) => {
  service.controls.setConnection(email, "telegram", "absent");
  await page.goto("/integrations?category=work&connect=telegram");
  await expect(dialog(page, "Connect Telegram")).toBeVisible();
  await expectInOrder(page);
  await page.keyboard.press("Escape");
  // Closing the dialog removes only its own parameter; the category stays.
  await expect(page).toHaveURL("/integrations?category=work");

  await page.goto("/integrations?connect=google");
  // For an account that is already connected, the same kind of link opens its details instead of
  // an offer to connect.
  await expect(dialog(page, "Google")).toContainText(email);

  // Far below those that are shown at first, and one that lets everybody in.
  await page.goto("/integrations?mcp=thread-count");
  const connect = server(page, "Thread Count").getByRole("button", { name: "Connect Thread Count" });
  await expect(connect).toBeFocused();
  await expect(connect).toBeInViewport();
  // An unknown source and an unknown category are passed over: the server named beside them is
  // still shown, and the filter falls back to All.
  await page.goto("/integrations?mcp=dirham-desk&connect=nobody&category=nothing");
  await expect(server(page, "Dirham Desk")).toContainText("Needs an API key");
  await expect(button(page, "All")).toHaveAttribute("aria-pressed", "true");
  expect(deeds(service)).toEqual([]);

  await page.goto("/integrations?mcp=thread-count");
  // A locator is looked up anew at each use, so it still works after the page was loaded again.
  // This server asks for no sign-in, so one press connects it.
  await connect.press("Enter");
  await expect(server(page, "Thread Count")).toContainText(/Connected · .thread-count\.example/);
  expect(deeds(service)).toEqual(["POST /v1/mcp/servers/thread-count/authorize"]);
});

test("a source is found by category and by name", async ({ page, service }) => {
  service.controls.setConnection(email, "outlook", "lapsed");
  await page.goto("/integrations");
  await button(page, "Calendar").click();
  await expect(page.getByText("Nothing in this category")).toBeVisible();
  // Choosing a category must be a step in the history, so that going back restores the full list.
  await page.goBack();
  await expect(button(page, "Reconnect Outlook")).toBeVisible();
  // Enter is pressed on the button itself, so it has the focus before the dialog opens and can get
  // it back after Escape.
  await button(page, "Reconnect Outlook").press("Enter");
  await button(page, "Continue").press("Enter");
  await expect(dialog(page, "Confirm in your browser")).toContainText("Waiting for confirmation");
  await page.keyboard.press("Tab");
  await expect(page.getByRole("link", { name: "Continue with Outlook" })).toBeFocused();
  await page.keyboard.press("Escape");
  await expect(button(page, "Reconnect Outlook")).toBeFocused();
  await button(page, "Add a source").click();
  // Exactly these two may be offered: the lapsed account, which can be renewed, and the one not
  // yet connected. Slack is left out because it cannot be connected.
  await expect(page.getByRole("option")).toHaveText([/Outlook/, /GitHub/]);
  await page.keyboard.type("git");
  await page.keyboard.press("Enter");
  await expect(dialog(page, "Connect GitHub")).toBeVisible();
  await page.keyboard.press("Escape");
  // The button can still be pressed although connecting is not possible, and it explains why.
  await button(page, "Slack: connecting is not available yet").click();
  await expect(dialog(page, "Slack — coming soon")).toBeVisible();
});

test("a server is signed in to on its own page alone", async ({ page, context, service }) => {
  await page.goto("/integrations");
  const search = page.getByRole("searchbox", { name: "Search the directory" });
  // Typed key by key, so that the list has to keep up with a search that changes at every letter.
  await search.pressSequentially("kiln");
  await expect(server(page, "Kiln Log")).toBeVisible();
  await expect(server(page, "Plan Table")).toHaveCount(0);

  // The new page may open during the click, so waiting for it starts before.
  const opened = context.waitForEvent("page");
  await button(page, "Connect Kiln Log").click();
  const consent = await opened;
  // With the search emptied, the server is no longer listed while its consent is pending. It must
  // appear once access is given, even so.
  await search.fill("");
  await expect(server(page, "Kiln Log")).toHaveCount(0);
  await consent.getByRole("button", { name: "Allow" }).click();
  await expect(consent.getByRole("heading", { name: "ORVIK has access" })).toBeVisible();
  await expect(server(page, "Kiln Log")).toContainText(/Connected · .maya\.haddad@/);

  // A server is disconnected at once, without the question that an account gets.
  await button(page, "Disconnect Kiln Log").click();
  await expect(server(page, "Kiln Log")).toHaveCount(0);
  await search.fill("floor plans");
  await button(page, "Connect Free Floor Plans").click();
  await expect(alert(page, "That sign-in link doesn't look safe")).toBeVisible();
  // The two are the page itself and the earlier consent, which is still open. The refused link has
  // left no third page behind.
  expect(context.pages()).toHaveLength(2);

  service.controls.fail({
    path: "/v1/mcp/servers/mood-wall/authorize",
    times: 1,
    how: { kind: "refuse", status: 503 },
  });
  await search.fill("mood");
  await button(page, "Connect Mood Wall").click();
  await expect(alert(page, "Could not reach the service")).toBeVisible();
  // The button is still found under the name with "Connect", though its visible text now reads
  // "Reconnect".
  await expect(button(page, "Connect Mood Wall")).toHaveText("Reconnect");
});

test("the bot is offered to whoever has connected Telegram", async ({ page, context, service }) => {
  service.controls.setConnection(email, "telegram", "absent");
  await page.goto("/integrations?connect=telegram");
  await button(page, "Continue").click();
  await page.getByLabel("Phone number").fill("500000101");
  await button(page, "Send code").click();
  // A second tab plays the part of the phone: the code that was sent is read from the provider's
  // local page.
  const phone = await context.newPage();
  await phone.goto("/local/providers");
  const code = await phone.locator("code").innerText();
  await page.getByLabel("Code from Telegram").fill(code);
  await button(page, "Connect").click();
  await expect(dialog(page, "Add the ORVIK bot")).toContainText("start @orvik_bot");
  const opened = context.waitForEvent("page");
  await page.getByRole("link", { name: "Open the bot" }).click();
  await (await opened).getByRole("button", { name: "Start" }).click();
  // Nothing is pressed in the dialog. It closes by itself once the bot has been started in the
  // other tab.
  await expect(dialog(page, "Add the ORVIK bot")).toHaveCount(0);
  await expect(switchOf(page, "Telegram")).toBeChecked();
});

test("a consent that comes late counts all the same, and a refused disconnect is taken back", async ({
  page,
  context,
  service,
  clock,
}) => {
  await page.goto("/integrations?mcp=task-loom");
  const row = server(page, "Task Loom");
  const opened = context.waitForEvent("page");
  await button(page, "Connect Task Loom").click();
  const consent = await opened;
  // The row offers the very address of the opened page, so a user who lost that window can get
  // back to it.
  await expect(row.getByRole("link", { name: /^Continue with/ })).toHaveAttribute("href", consent.url());
  // The page's time runs on by three minutes and one second, after which it stops waiting and says
  // so.
  await clock.runFor("03:01");
  await expect(row.getByRole("alert")).toHaveText("We didn't get a confirmation. Please try again.");
  await consent.getByRole("button", { name: "Allow" }).click();
  await expect(consent.getByRole("heading", { name: "ORVIK has access" })).toBeVisible();
  // The page has given up waiting, so it learns of the late consent when the user looks at it
  // again.
  await lookAgain(page);
  await expect(row).toContainText("Connected");

  service.controls.fail({
    path: "/v1/mcp/servers/task-loom",
    times: 1,
    how: { kind: "refuse", status: 500 },
  });
  await button(page, "Disconnect Task Loom").click();
  await expect(notice(page, "Server error")).toBeVisible();
  await expect(row).toContainText("Connected");
});
