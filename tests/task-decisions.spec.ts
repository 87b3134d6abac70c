/*
 * Checks that a request for permission, which stands as a card in the feed and as a question in a
 * chat, is settled in both places whichever one decides. The first test keeps feed and chat open
 * side by side and decides one request in each. The other two make the sides disagree: once the
 * answer to a decision is lost on its way back, and once the card's list can't be fetched while
 * the decision is made elsewhere.
 */
import { expect, type Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { button, enterAsMaya, test } from "./journey";

const card = (page: Page, title: string) => page.getByRole("article").filter({ hasText: title });
/**
 * Leaves only what still awaits a decision and matches the title: "Mail to" gives
 * /feed?awaiting=true&q=Mail%20to.
 */
const waiting = (title: string) => `/feed?awaiting=true&q=${encodeURIComponent(title)}`;

test("what is allowed on a card goes on in the chat, and what is turned down in the chat leaves the feed", async ({
  page,
  context,
  service,
}) => {
  service.controls.assistant.setPace(0);
  await enterAsMaya(page, service);
  await page.goto(waiting("Mail to"));
  // A page of the same context shares its cookies and storage, so Maya doesn't sign in a second
  // time.
  const chat = await context.newPage();
  await chat.goto("/chat");
  await chat.getByRole("link", { name: "Joinery quotes" }).click();
  await expect(chat.getByRole("region", { name: "Your permission is needed" })).toBeVisible();

  await card(page, cast.samir.name)
    .getByRole("button", { name: /^Approve/ })
    .click();
  await expect(card(page, cast.samir.name)).toBeHidden();
  await expect(chat.getByText("Samir has your yes")).toBeVisible();
  // One yes sends one mail, and the request that is still undecided sends none.
  expect(service.controls.mails(cast.samir.email)).toHaveLength(1);
  expect(service.controls.mails(cast.huda.email)).toEqual([]);

  await chat.getByRole("link", { name: "Samples for Mrs Nasser" }).click();
  await chat.getByRole("button", { name: /^Decline/ }).click();
  // The list would look by itself every five seconds.
  await expect(card(page, cast.huda.name)).toBeHidden({ timeout: 4000 });
});

test("what was allowed all the same isn't called a failure", async ({ page, service }) => {
  service.controls.assistant.setPace(0);
  await enterAsMaya(page, service);
  await page.goto(waiting("Mail to"));
  await page.route("**/approvals", async (route) => {
    // The service gets the request and takes the decision, then the abort keeps its answer from
    // the page. To the page this looks like a lost connection, though the approval counts.
    await route.fetch();
    await route.abort("connectionfailed");
  });
  const mail = card(page, cast.samir.name);
  await mail.getByRole("button", { name: /^Approve/ }).click();
  await expect(mail).toBeHidden();
  await expect(page.getByText("Could not send the decision")).toBeHidden();
});

test("a card that has not heard of the chat's decision says that it came too late", async ({
  page,
  service,
}) => {
  const token = await enterAsMaya(page, service);
  const headers = { Authorization: `Bearer ${token}` };
  await page.goto(waiting("tile samples"));
  const approve = card(page, "tile samples").getByRole("button", { name: /^Approve/ });
  await expect(approve).toBeEnabled();
  // The decision is posted directly below, which needs the run and the tool call that the task's
  // approval names.
  const { items } = await (await page.request.get("/v1/tasks?limit=100", { headers })).json();
  const { approval } = items.find(({ title }: { title: string }) => title.includes("tile samples"));

  // From here on the open page can't renew its list, so the card goes on offering Approve after
  // the decision has been made. The post goes to another path and isn't held up.
  await page.route("**/v1/tasks?*", (route) => route.abort());
  await page.request.post(`/v1/agent/runs/${approval.run_id}/approvals`, {
    headers,
    data: { [approval.tool_call_id]: false },
  });
  await approve.click();
  await expect(page.getByText("This request is no longer current")).toBeVisible();
  // Without this the refresh would be cut off as well, and the card would stay.
  await page.unroute("**/v1/tasks?*");
  await button(page, "Refresh").click();
  await expect(approve).toBeHidden();
});
