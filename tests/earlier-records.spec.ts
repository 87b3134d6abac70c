/*
 * Plants records in localStorage as an earlier installation would have left them, then starts the
 * app on top of them. Both tests go through `leaveEarlierRecords`, which signs in, looks up real
 * ids over the API and returns the chat to open. The first follows the records through two starts,
 * a retry and a sign-out; the second drops the cookies first and expects a sign-in by hand to find
 * neither messages nor drafts.
 */
import { expect, type Page } from "@playwright/test";
import { composer, enterAsMaya, messages, signOut, test } from "./journey";
import type { TestService } from "./service";

const message = { role: "user", at: 1, idempotencyKey: "earlier" };

/** What an earlier installation has left on the device of somebody who was in the middle of things. */
async function leaveEarlierRecords(page: Page, service: TestService): Promise<string> {
  const headers = { Authorization: `Bearer ${await enterAsMaya(page, service)}` };
  const read = async (path: string) => (await page.request.get(path, { headers })).json();
  const idIn = (list: { id: string; title: string }[], title: string) =>
    list.find((one) => one.title === title)?.id ?? "";
  const chat = idIn((await read("/v1/conversations")).items, "Lisbon in November");
  const dialogs = await read("/v1/messenger/telegram/dialogs?limit=100");
  const local = [
    { ...message, id: "1", text: "It was refused", status: "failed", errorCode: "network_error" },
    { ...message, id: "2", at: 2, text: "It was on its way", status: "sending", attachments: ["file-1"] },
    { ...message, id: "3", text: "It had arrived", status: "sent" },
  ];
  // Message 2 stands both in the queue and in the local list, yet the first test expects to see it
  // once.
  const records = {
    "orvik-chat": {
      version: 1,
      state: {
        runIdBySession: {},
        queueBySession: { [chat]: [{ id: "2", text: "It was on its way", at: 1, idempotencyKey: "2" }] },
        localBySession: { [chat]: local },
        draftTextBySession: { [chat]: "Half a thought", "draft:7c0e": "A new chat" },
        lastActiveAt: { [chat]: 1 },
      },
    },
    "orvik.messenger.dialogs": {
      [idIn(dialogs, "Lina Saab")]: { pinned: true },
      [idIn(dialogs, "Khalid Yaqoub")]: { archived: true },
    },
    "orvik.messenger.read": { [idIn(dialogs, "Lina Saab")]: "1" },
    "orvik-digest-dismissals": { version: 1, state: { dismissedIds: ["task-1"] } },
  };
  // Local storage belongs to an origin, so a page of the app must be open before anything is
  // written. The tests then load the chat anew, which starts the app with these records in place.
  await page.goto("/legal/terms");
  await page.evaluate((entries) => {
    for (const [key, value] of entries) localStorage.setItem(key, JSON.stringify(value));
  }, Object.entries(records));
  return chat;
}

const textsOnDevice = (page: Page) => page.evaluate(() => JSON.stringify(localStorage));

test("what an earlier installation kept is there once, and gone when its user signs out", async ({
  page,
  service,
}) => {
  const chatId = await leaveEarlierRecords(page, service);
  const unsent = messages(page).locator("[data-message]").filter({ hasText: "Retry send" });
  // The second start must show the same as the first. The array asks for exactly these two
  // messages in this order, so one that is lost or doubled between starts fails here.
  for (const _ of ["first start", "next start"]) {
    await page.goto(`/chat/${chatId}`);
    await expect(unsent).toHaveText([/It was refused/, /It was on its way/]);
    await expect(composer(page)).toHaveValue("Half a thought");
  }
  service.controls.assistant.setPace(0);
  await unsent.first().getByRole("button", { name: "Retry send" }).click();
  await expect(unsent).toHaveText([/It was on its way/]);
  await page.goto("/chat");
  await expect(composer(page)).toHaveValue("A new chat");

  await page.goto("/messenger");
  const chats = page.getByRole("list", { name: "Chats", exact: true }).getByRole("listitem");
  // This row is awaited first because a count of 0 would also hold in a list that has not loaded
  // yet.
  await expect(chats.nth(1)).toContainText("Lina Saab");
  await expect(chats.filter({ hasText: "Khalid Yaqoub" })).toHaveCount(0);

  await signOut(page);
  await expect(page).toHaveURL(/\/auth/);
  // Keys are searched along with values, so `messenger` and `dismissals` catch records by their
  // names.
  expect(await textsOnDevice(page)).not.toMatch(/It was|thought|new chat|messenger|dismissals/);
});

test("nobody who signs in by hand finds what an earlier installation kept of somebody", async ({
  page,
  context,
  service,
}) => {
  const chatId = await leaveEarlierRecords(page, service);
  await context.clearCookies();
  await page.goto(`/chat/${chatId}`);
  await page.getByLabel("Email").fill(service.samplePerson.email);
  await page.getByLabel("Password", { exact: true }).fill(service.samplePerson.password);
  await page.getByRole("button", { name: "Sign in", exact: true }).click();
  // Waiting for the composer keeps the two negative checks below from passing on the sign-in page.
  await expect(composer(page)).toHaveValue("");
  await expect(messages(page)).not.toContainText("It was");
  expect(await textsOnDevice(page)).not.toMatch(/It was|thought|new chat|dismissals/);
});
