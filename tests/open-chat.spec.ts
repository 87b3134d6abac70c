/*
 * Plays through messenger chats in the browser: reading back, answering, sending files, and
 * sending while requests fail. Maya is signed in before each test, and messages are then looked
 * for inside the log of an opened chat. Failures are made in two places: service.controls lets the
 * service refuse, delay or cut its answer, while page.route breaks the connection in the browser.
 * The chat and the message field are checked together, since a text must be neither lost nor
 * doubled.
 */
import { expect, type Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { holdAnswer } from "./held-answer";
import { button, enterAs, enterAsMaya, expectInOrder, test } from "./journey";

test.beforeEach(({ page, service }) => enterAsMaya(page, service));

const kitchenPath = "/v1/messenger/telegram/dialogs/-1007000/messages";

async function openChat(page: Page, title: string) {
  await page.goto("/messenger");
  await chooseChat(page, title);
  return page.getByRole("log", { name: title });
}

const chooseChat = (page: Page, title: string) =>
  page.getByRole("region", { name: "Chats" }).getByRole("button", { name: title }).first().click();

const field = (page: Page) => page.getByRole("textbox", { name: "Message" });

test("a long chat is read further up on request and back, and nothing jumps", async ({ page }) => {
  const chat = await openChat(page, "Warehouse 14");
  const newest = chat.getByText("The stairs are in.");
  await expect(newest).toBeInViewport();

  const earlier = button(page, "Show earlier");
  await chat.evaluate((log) => log.parentElement?.scrollTo({ top: 120 }));
  // Holds the older messages back, so that the reading position can be measured after the request
  // has gone out and before they are put in above.
  const older = await holdAnswer(page, "/messages?limit=50&before_id=*");
  // A real click would first scroll the button into view and so move the very position that is
  // measured.
  await earlier.dispatchEvent("click");
  await older.given;
  // A handle keeps hold of this one element. A locator would look for the second article again and
  // could find another once older messages stand above.
  const read = await chat.getByRole("article").nth(1).elementHandle();
  const before = await read?.boundingBox();
  older.release();
  // Waits until the first item drawn has a position such as 3 or 37, and no longer 1 or 2. The
  // comparison below doesn't retry, so it must not run before the older messages are in.
  await expect(chat.getByRole("listitem").first()).toHaveAttribute("aria-posinset", /^[3-9]/);
  expect(await read?.boundingBox()).toEqual(before);

  await expectInOrder(page);
  await button(page, "Jump to latest").click();
  await expect(newest).toBeInViewport();
});

test("a refreshed chat tells the truth as far back as it was read", async ({ page, service }) => {
  const { receiveMessage, changeMessage } = service.controls;
  const { email } = service.samplePerson;
  const say = (text: string) => receiveMessage(email, cast.khalid, text);
  const first = say("The oldest one");
  // Counts from 1 to 99, which makes 100 new messages with the oldest one: too many for what the
  // chat shows at first, so earlier pages have to be fetched twice.
  for (let number = 1; number < 100; number++) say(`Thought ${number}`);
  const chat = await openChat(page, "Khalid Yaqoub");
  // The space at the end keeps "Thought 1 " from matching Thought 10 to 19 too.
  const thought = (number: number) => chat.getByRole("article", { name: `Thought ${number} ` });
  await expect(thought(99)).toBeInViewport();
  const scrollUp = () => chat.evaluate((log) => log.parentElement?.scrollTo({ top: 0 }));
  const earlier = button(page, "Show earlier");
  for (const _ of ["second page", "last page"]) {
    await scrollUp();
    await earlier.click();
    await expect(earlier).not.toBeInViewport();
  }
  await scrollUp();
  await expect(earlier).toHaveCount(0);
  await expect(chat.getByText("The oldest one")).toBeVisible();

  // With null for a text the message is gone. It stood on the page read last, so a refresh of the
  // newest messages alone would leave it in the chat, and dropping the earlier pages would lose
  // Thought 1.
  changeMessage(email, cast.khalid.chatId, first, null);
  await button(page, "Refresh chat").click();
  await expect(chat.getByText("The oldest one")).toHaveCount(0);
  await expect(thought(1)).toBeVisible();
});

test("a message is answered, changed, reacted to and deleted; a file takes along what is written", async ({
  page,
  service,
}) => {
  service.controls.silencePeople();
  const chat = await openChat(page, "Nasser kitchen");
  const messageOf = (text: string) => chat.getByRole("article").filter({ hasText: text });

  await messageOf("14 m² are in stock").hover();
  await button(page, "Reply").click();
  await expect(field(page)).toBeFocused();
  await page.keyboard.type("Yes, please.");
  await page.keyboard.press("Shift+Enter");
  await page.keyboard.type("And one more box.");
  await page.keyboard.press("Enter");
  const sent = messageOf("And one more box.");
  await expect(sent).toContainText("14 m² are in stock");
  await expect(field(page)).toHaveValue("");
  await expect(page.getByText("Replying to Omar Farouk")).toHaveCount(0);

  // The messages are one stop of the Tab key, and from there it leads to what one can do.
  await chat.getByRole("list").first().focus();
  await page.keyboard.press("End");
  await expect(sent).toBeFocused();
  await page.keyboard.press("Tab");
  await expect(button(page, "Reply")).toBeFocused();
  await button(page, "Edit").press("Enter");
  await expect(page.getByText("Editing")).toBeVisible();
  await field(page).fill("Two more boxes.");
  await page.keyboard.press("Enter");
  await expect(messageOf("Two more boxes.")).toContainText("edited");

  await messageOf("Both next to the oak").first().hover();
  await button(page, "React").click();
  await button(page, "React with 🔥").click();
  const fire = page.getByRole("button", { name: "🔥 · 1" });
  await expect(fire).toHaveAttribute("aria-pressed", "true");
  await fire.click();
  await expect(fire).toHaveCount(0);

  await messageOf("Two more boxes.").hover();
  await button(page, "Delete").click();
  await page.getByRole("alertdialog").getByRole("button", { name: "Delete" }).click();
  await expect(messageOf("Two more boxes.")).toHaveCount(0);

  // Choosing a file sends it at once with the text in the field; nobody presses Send here.
  await field(page).fill("The list ");
  await page.locator("input[type=file]").setInputFiles({
    name: "List.txt",
    mimeType: "text/plain",
    buffer: Buffer.from("Tiles, grout"),
  });
  await expect(messageOf("List.txt")).toContainText("The list");
  await expect(button(page, "Download List.txt")).toBeVisible();
  await expect(field(page)).toHaveValue("");

  await messageOf("Lina Saab").getByRole("button", { name: "Transcribe" }).click();
  await expect(chat.getByText("She only asks for a darker grout")).toBeVisible();
});

test("a message that didn't arrive comes back, and one whose answer was lost stands in the chat once", async ({
  page,
  service,
}) => {
  const { controls } = service;
  controls.silencePeople();
  const chat = await openChat(page, "Nasser kitchen");
  const sent = (text: string) => chat.getByRole("article").filter({ hasText: text });
  const send = async (text: string) => {
    await field(page).fill(text);
    await page.keyboard.press("Enter");
  };

  // Half a second passes before the refusal, enough to see the message in the chat and to type on.
  // The refused text then returns in front of what was typed since.
  controls.fail({ path: kitchenPath, method: "POST", how: { kind: "refuse", status: 429, afterMs: 500 } });
  await send("Refused");
  await expect(sent("Refused")).toBeVisible();
  await expect(button(page, "Send")).toHaveAttribute("aria-busy", "true");
  await page.keyboard.type("Typed since");
  await expect(field(page)).toHaveValue("Refused\nTyped since");
  await expect(sent("Refused")).toHaveCount(0);

  // The service has taken this message and only its answer breaks off, so the text must not come
  // back to the field, where it could be sent twice.
  controls.fail({ path: kitchenPath, method: "POST", how: { kind: "cut-body" } });
  await send("Taken");
  await expect(button(page, "Send")).not.toHaveAttribute("aria-busy");
  await expect(sent("Taken")).toHaveCount(1);
  await expect(sent("Taken")).toBeInViewport({ ratio: 1 });
  await expect(field(page)).toHaveValue("");

  // Ended in the browser, so the service never hears of the message. From here on the text must
  // outlast a change of chats and a reload.
  await page.route(`**${kitchenPath}`, (route) => route.abort("connectionreset"), { times: 1 });
  await send("Never left");
  await expect(sent("Never left")).toBeVisible();
  await expect(field(page)).toHaveValue("Never left");

  await chooseChat(page, "Omar Farouk");
  await expect(field(page)).toHaveValue("");
  await field(page).fill("Another thing");
  await chooseChat(page, "Nasser kitchen");
  await expect(field(page)).toHaveValue("Never left");
  await page.reload();
  await expect(field(page)).toHaveValue("Never left");

  // A handler that does nothing leaves the request open, so the reload comes while the message is
  // still on its way.
  await page.route(`**${kitchenPath}`, () => {});
  await field(page).press("Enter");
  await expect(sent("Never left")).toBeVisible();
  await page.reload();
  await expect(field(page)).toHaveValue("Never left");
  // An own message with the same words arrives in the chat, which shows that it was sent after
  // all, and the field lets go of it.
  controls.receiveMessage(service.samplePerson.email, cast.omar, "Never left", "-1007000", { out: true });
  await expect(field(page)).toHaveValue("");
});

test("short messages in a row all arrive, once and in order, also when an answer is lost", async ({
  page,
  service,
}) => {
  const { controls } = service;
  const chat = await openChat(page, "Nasser kitchen");
  // Three sends are held up for two seconds, so the later messages are written while the first is
  // still under way.
  controls.fail({ path: kitchenPath, method: "POST", times: 3, how: { kind: "delay", ms: 2000 } });
  await page.route(`**${kitchenPath}`, async (route) => {
    if (route.request().postDataJSON().text !== "two") return route.continue();
    // Passes the message on to the service and breaks the page's own connection without waiting
    // for the answer: the service gets "two", but the page can't know.
    const answer = route.fetch();
    await route.abort("connectionreset");
    await answer;
  });
  const texts = ["one", "two", "three"];
  for (const text of texts) {
    await field(page).pressSequentially(text);
    await page.keyboard.press("Enter");
  }
  await expect(field(page)).toHaveValue("");
  const own = chat.getByRole("article", { name: /^You (one|two|three)/ });
  // A list of patterns checks number and order at once: a second "two" or a swapped pair would
  // fail.
  await expect(own).toHaveText(texts.map((text) => new RegExp(text)));
  await expect(button(page, "Send")).not.toHaveAttribute("aria-busy");
  await expect(field(page)).toHaveValue("");
  await page.reload();
  await expect(own).toHaveText(texts.map((text) => new RegExp(text)));
});

test("what is written while the line is down goes out in its order when it is back", async ({
  page,
  context,
}) => {
  const chat = await openChat(page, "Nasser kitchen");
  await context.setOffline(true);
  await expect(page.getByRole("status").getByText("offline")).toBeVisible();
  const texts = ["one", "two", "three"];
  for (const text of texts) {
    await field(page).pressSequentially(text);
    await page.keyboard.press("Enter");
  }
  await context.setOffline(false);
  await expect(button(page, "Send")).not.toHaveAttribute("aria-busy");
  await expect(field(page)).toHaveValue("");
  await page.reload();
  const own = chat.getByRole("article", { name: /^You (one|two|three)/ });
  await expect(own).toHaveText(texts.map((text) => new RegExp(text)));
});

test("a message stands in the chat as soon as it has left the field", async ({ page }) => {
  const chat = await openChat(page, "Nasser kitchen");
  await field(page).fill("Twelve boxes");
  // What is drawn later may wait for seconds on a busy machine.
  const press = await chat.evaluateHandle((log) => ({
    result: new Promise((resolve) => {
      const look = () => resolve(log.textContent?.includes("Twelve boxes"));
      addEventListener("keydown", () => queueMicrotask(look), { once: true });
    }),
  }));
  await page.keyboard.press("Enter");
  expect(await press.evaluate(({ result }) => result)).toBe(true);
});

test("a member who may no longer send keeps what they wrote, and hears where it can't be prepared", async ({
  page,
  service,
}) => {
  const { controls } = service;
  const linas = { Authorization: `Bearer ${await enterAs(page, service, cast.lina)}` };
  const [{ id: circle }] = await (await page.request.get("/v1/circles", { headers: linas })).json();
  const grants = { calendar: "off", tasks: "off", mail: "off", contacts: "off", memory: "off" } as const;
  controls.storeAccess(cast.lina.email, {
    preset: "custom",
    grants: { ...grants, needs_you: "off", chat: "off", messengers: "send" },
  });
  const { chatId } = cast.huda;
  const path = `/v1/messenger/telegram/dialogs/${chatId}/messages`;
  // The stored access still lets her send, so the page offers it and learns only from this refusal
  // that she may not.
  controls.fail({ path, method: "POST", how: { kind: "refuse", status: 403, code: "circle_not_allowed" } });
  await page.goto(`/messenger?circle=${circle}&chat=${chatId}`);
  await field(page).fill("On my way");
  await page.keyboard.press("Enter");
  await expect(page.getByText("Only a Telegram message can be prepared here.")).toBeVisible();
  await expect(field(page)).toHaveValue("On my way");
  await expect(button(page, "Send")).toBeDisabled();
});

test("what arrives moves neither what one reads nor what one types; a file that was refused comes back", async ({
  page,
  service,
}) => {
  const { controls, samplePerson } = service;
  controls.silencePeople();
  const chat = await openChat(page, "Nasser kitchen");
  const receive = (text: string) => controls.receiveMessage(samplePerson.email, cast.omar, text, "-1007000");

  await chat.evaluate((log) => log.parentElement?.scrollTo({ top: 300 }));
  await expect(button(page, "Jump to latest")).toBeVisible();
  const read = await chat.getByRole("article").nth(4).elementHandle();
  const before = await read?.boundingBox();
  await field(page).pressSequentially("Half a ");
  receive("A box is missing.");
  // The new message lies below what is in view, so its line in the list of chats tells that it has
  // arrived.
  await expect(page.getByRole("region", { name: "Chats" }).getByText("A box is missing.")).toBeVisible();
  // The keyboard writes wherever the focus is, so the sentence is only whole if the arriving
  // message didn't take the focus away.
  await page.keyboard.type("sentence");
  await expect(field(page)).toHaveValue("Half a sentence");
  expect(await read?.boundingBox()).toEqual(before);
  await button(page, "Jump to latest").click();
  await expect(chat.getByText("A box is missing.")).toBeInViewport();
  receive("Found it.");
  await expect(chat.getByText("Found it.")).toBeInViewport();

  // Files have a path of their own. The refusal is used up by the first try, so Send brings the
  // file and the text through together.
  controls.fail({ path: `${kitchenPath}/media`, method: "POST", how: { kind: "refuse", status: 413 } });
  await page.locator("input[type=file]").setInputFiles({
    name: "List.txt",
    mimeType: "text/plain",
    buffer: Buffer.from("Tiles, grout"),
  });
  await expect(button(page, "Remove attachment List.txt")).toBeVisible();
  await expect(field(page)).toHaveValue("Half a sentence");
  await button(page, "Send").click();
  await expect(chat.getByRole("article").filter({ hasText: "List.txt" })).toContainText("Half a sentence");
  await expect(button(page, "Remove attachment List.txt")).toHaveCount(0);
});
