/*
 * Checks the pages for costs and for the scorecard, signed in as the same staff member throughout.
 * The costs are tested from a table of addresses: the requests that leave the page are recorded
 * and compared with the query that the address should come down to, for reading as well as for
 * deleting. The other tests work the controls by keyboard and mouse and follow the choice into the
 * address, the rows and, after refused requests, the recovery.
 */
import { expect, type Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { button, enterAs, expectInOrder, heading, test } from "./journey";

const { amina, elena } = cast;

test.use({ host: "admin.localhost" });

test.beforeEach(async ({ page, service }) => enterAs(page, service, amina));

const question = (page: Page) => page.getByRole("alertdialog");

/** What the page has asked for, or deleted, so far. */
function questionsOf(page: Page, method: "GET" | "DELETE") {
  // The list goes on growing after it is returned, so this must be called before the page is
  // opened and read after the page has settled. The path is compared whole, so requests below it
  // don't count.
  const questions: string[] = [];
  page.on("request", (request) => {
    const { pathname, search } = new URL(request.url());
    if (request.method() === method && pathname === "/v1/admin/usage") questions.push(search);
  });
  return questions;
}

// Address, label in the question, and query sent. A number of days that is too large, zero or no
// number becomes 30. A range falls away entirely if either end is no real date, such as February
// 30, or if it ends before it starts. An end in the future is cut to today: 2099 shows as Oct 14,
// 2026, and no `until` is sent.
for (const [address, period, query] of [
  ["?days=7", "7 days", "?days=7"],
  ["?days=1000000", "30 days", "?days=30"],
  ["?days=many", "30 days", "?days=30"],
  ["?days=0&from=2026-02-30", "30 days", "?days=30"],
  ["?days=7&from=2026-10-07&to=2026-10-01", "7 days", "?days=7"],
  ["?from=2026-10-01&to=soon", "30 days", "?days=30"],
  ["?from=2026-10-01&to=2099-01-01", "Oct 1, 2026 — Oct 14, 2026", "?days=30&since=2026-10-01"],
  [
    "?days=7&from=2026-10-01&to=2026-10-02",
    "Oct 1, 2026 — Oct 2, 2026",
    "?days=7&since=2026-10-01&until=2026-10-02",
  ],
] as const) {
  test(`the costs shown, asked about and deleted are the same for ${address}`, async ({ page }) => {
    const [read, deleted] = [questionsOf(page, "GET"), questionsOf(page, "DELETE")];
    await page.goto(`/usage${address}`);
    await expect(heading(page, "By day")).toBeVisible();
    // Reading twice is allowed, as long as the query is the same. The deletion below is compared
    // without a set, so it has to happen exactly once.
    expect([...new Set(read)]).toEqual([query]);
    await button(page, "Clear statistics for the period").click();
    await expect(question(page)).toContainText(`(${period})`);
    await expect(question(page).getByRole("button", { name: "Cancel" })).toBeFocused();
    await question(page).getByRole("button", { name: "Clear" }).click();
    await expect(page.getByText(/rows deleted/)).toBeVisible();
    expect(deleted).toEqual([query]);
    await expect(page.getByText("No calls in this window yet.")).toHaveCount(3);
  });
}

test("costs can be seen for days of one's own, in roubles as soon as their rate is there", async ({
  page,
  service,
}) => {
  await page.goto("/usage?days=7");
  await expect(page.getByRole("cell", { name: "Background jobs" })).toBeVisible();
  await expectInOrder(page);

  await button(page, "Custom period").click();
  // The custom period starts out as the seven days that were shown, October 7 to 14, and `days`
  // stays in the address beside it.
  await expect(page).toHaveURL("/usage?days=7&from=2026-10-07&to=2026-10-14");
  const from = page.getByLabel("From", { exact: true });
  // Tab moves from the month to the day within the date field, so typing 12 turns October 7 into
  // October 12.
  await from.press("Tab");
  await from.pressSequentially("12");
  await expect(page).toHaveURL("/usage?days=7&from=2026-10-12&to=2026-10-14");
  await expect(page.getByRole("row", { name: /^Mon, Oct 12/ })).toBeVisible();
  await expect(page.getByRole("row", { name: /^Sun, Oct 11/ })).toHaveCount(0);

  // Both refusals are used up before the reload, which then gets the rate. The choice of roubles
  // outlives the failure and the reload.
  service.controls.fail({ path: "/v1/admin/fx", times: 2, how: { kind: "refuse", status: 503 } });
  await button(page, "RUB").click();
  await expect(page.getByText("Bank of Russia rate unavailable — shown in dollars")).toBeVisible();
  await expect(page.getByText("$", { exact: false }).first()).toBeVisible();
  await page.reload();
  await expect(page.getByText(/^at the Bank of Russia's rate of 81.4273/)).toBeVisible();
  await expect(button(page, "RUB")).toHaveAttribute("aria-pressed", "true");
});

test("the scorecard shows how each kind of card fares, for everybody or for one", async ({
  page,
  service,
}) => {
  const path = "/v1/admin/proactive/scorecard";
  service.controls.fail({ path, times: 2, how: { kind: "refuse", status: 503 } });
  await page.goto("/scorecard");
  await expect(page.getByRole("alert")).toContainText("Couldn't load the scorecard.");
  await button(page, "Retry").click();
  const row = button(page, "Weekly counts: Waiting for your reply");
  await expect(row).toBeVisible();
  await expectInOrder(page);

  // The arrow moves from the first row's button to the one for "Meeting soon", which is why the
  // dialog and the returning focus bear that name.
  await row.press("ArrowDown");
  await page.keyboard.press("Enter");
  const dialog = page.getByRole("dialog", { name: "Meeting soon, week by week" });
  await expect(dialog.getByRole("row")).toHaveCount(10);
  await expectInOrder(page);
  await page.keyboard.press("Escape");
  await expect(button(page, "Weekly counts: Meeting soon")).toBeFocused();

  await page.getByRole("combobox", { name: /^Weeks shown/ }).click();
  await page.getByRole("option", { name: "Last 4 weeks" }).click();
  await page.getByRole("combobox", { name: "Account: All accounts" }).click();
  // Typing narrows the list to Elena, and Enter takes her. The address then carries her id, while
  // the control shows her email.
  await page.keyboard.type("petrova");
  await page.keyboard.press("Enter");
  await expect(page).toHaveURL(`/scorecard?weeks=4&account=${elena.id}`);
  await expect(page.getByRole("combobox", { name: `Account: ${elena.email}` })).toBeVisible();
  await expect(row).toBeVisible();
  // An unknown account is no error: the table is empty and the control shows the value as it came.
  await page.goto("/scorecard?account=nobody");
  await expect(page.getByText("No cards in these weeks yet.")).toBeVisible();
  await expect(page.getByRole("combobox", { name: "Account: nobody" })).toBeVisible();
});
