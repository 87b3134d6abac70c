/*
 * Checks the chat as a person uses it in the app: writing, attaching, mentioning, renaming,
 * deleting, reading long answers and returning after failures. The tests open a new chat as Maya,
 * script the assistant through the service's controls, and look at the page by role, label and
 * focus. Plans are queued before the message that uses them, and hold and letGo decide how much of
 * an answer has come when something else happens. Many tests reload at the end, to show that what
 * is on screen was also kept.
 */
import { expect, type Page } from "@playwright/test";
import { fail, say, suggest, use, wait } from "~/service/chat/beats";
import { holdAnswer } from "./held-answer";
import { alert, button, composer, enterAsMaya, expectInOrder, findBarriers, messages, test } from "./journey";
import type { TestService } from "./service";
import { watchSettling } from "./settle";

/**
 * Matches by part of the text, and anew at each use. Texts within one test therefore need to
 * differ enough for the filter to find a single message.
 */
const message = (page: Page, text: string) =>
  messages(page).locator("[data-message]").filter({ hasText: text });

async function openNewChat(page: Page, service: TestService) {
  service.controls.assistant.setPace(0);
  await enterAsMaya(page, service);
  await page.goto("/chat");
  // Waiting for the focus lets a test go on with page.keyboard at once. Keys pressed earlier would
  // go to whatever had the focus then.
  await expect(composer(page)).toBeFocused();
}

async function tell(page: Page, text: string) {
  // fill replaces whatever the field holds, so a test about text already in the field types with
  // the keyboard instead.
  await composer(page).fill(text);
  await composer(page).press("Enter");
}

test("what one types while a new chat gets its address stays, caret and all", async ({ page, service }) => {
  await openNewChat(page, service);
  await expectInOrder(page);
  const creation = await holdAnswer(page, "/v1/conversations");
  await tell(page, "What can I try?");
  await creation.given;
  await page.keyboard.type("And tomorrow");
  // Eight presses put the caret between "And " and "tomorrow", so that a caret that jumps to the
  // end can be told from one that stays.
  for (const _ of "tomorrow") await page.keyboard.press("ArrowLeft");
  creation.release();
  await expect(page).toHaveURL(/\/chat\/.+/);
  await expect(composer(page)).toBeFocused();
  // The keys go to the focused element at its caret. The value "And after tomorrow" thus proves
  // that text, focus and caret all outlived the change of address; a lost caret would give "And
  // tomorrowafter ".
  await page.keyboard.type("after ");
  await expect(composer(page)).toHaveValue("And after tomorrow");
  // Without a Stop button the answer is complete. Comparing earlier would set a growing text
  // against the one after the reload.
  await expect(button(page, "Stop")).toHaveCount(0);
  await expectInOrder(page);

  const said = await messages(page).innerText();
  await page.reload();
  await expect.poll(() => messages(page).innerText()).toBe(said);
  await expect(composer(page)).toHaveValue("And after tomorrow");
});

test("messages are answered in turn; an answer can be stopped, a failed message sent again or deleted", async ({
  page,
  service,
}) => {
  await openNewChat(page, service);
  // The control is renamed because fail is already imported as a beat: the beat makes a run fail,
  // while the control makes the service refuse a request.
  const { assistant, fail: refuse } = service.controls;
  // Holding the assistant keeps the first answer unfinished, so that "Two" can be seen waiting
  // before letGo lets both be answered.
  assistant.hold();
  assistant.plan(say("The first answer."));
  assistant.plan(say("The second answer."));
  await tell(page, "One");
  await tell(page, "Two");
  await expect(message(page, "Two")).toContainText("Sending…");
  assistant.letGo();
  await expect(messages(page).locator("[data-message]")).toHaveText([
    /One/,
    /The first answer/,
    /Two/,
    /The second answer/,
  ]);

  assistant.setPace(1);
  // The long wait leaves time to click Stop between the beginning and the rest.
  assistant.plan(say("A beginning."), wait(600), say("The rest."));
  await tell(page, "Three");
  await expect(messages(page)).toContainText("A beginning.");
  await button(page, "Stop").last().click();
  await expect(message(page, "A beginning.")).toContainText("Stopped");
  // The Stop button that was clicked goes away with the answer. Unless the focus is moved to the
  // field, a keyboard user would be left nowhere.
  await expect(composer(page)).toBeFocused();

  assistant.setPace(0);
  assistant.plan(fail);
  await tell(page, "Four");
  // Queued after "Four" has used up the failing plan and before the retry, which then gets this
  // answer.
  assistant.plan(say("This time it went well."));
  await message(page, "Four").getByRole("button", { name: "Retry send" }).press("Enter");
  await expect(message(page, "This time it went well.")).toBeVisible();
  await expect(composer(page)).toBeFocused();

  // The address ends with the conversation's id, so the refusal can be aimed at sending messages
  // in this chat alone.
  const path = `/v1/conversations/${new URL(page.url()).pathname.split("/").pop()}/messages`;
  refuse({ path, method: "POST", how: { kind: "refuse", status: 403 } });
  await tell(page, "Five");
  await message(page, "Five").getByRole("button", { name: "Delete" }).click();
  await expect(message(page, "Five")).toHaveCount(0);
  // The reload shows what was really kept: the retried "Four" once, and nothing of the deleted
  // "Five".
  await page.reload();
  await expect(message(page, "This time it went well.")).toBeVisible();
  await expect(message(page, "Four")).toHaveCount(1);
  await expect(message(page, "Five")).toHaveCount(0);
});

test("a first message that failed and a text that was left are there on the next new chat", async ({
  page,
  service,
}) => {
  await openNewChat(page, service);
  // The refusal comes at the creation of the chat, so the message has no conversation to belong to
  // and must be kept with the new chat itself.
  service.controls.fail({
    path: "/v1/conversations",
    method: "POST",
    how: { kind: "refuse", status: 402, code: "quota_exceeded", fields: { resource: "conversations" } },
  });
  await tell(page, "Begin with this");
  await expect(message(page, "Begin with this")).toContainText("Retry send");
  await expect(alert(page, "You have the maximum number of chats.")).toBeVisible();
  await composer(page).fill("Half a");
  await page.getByRole("link", { name: "Lisbon in November" }).click();
  // The draft belongs to the new chat and must not follow into another one. It is back as soon as
  // "New chat" is opened again.
  await expect(composer(page)).toHaveValue("");
  await page.getByRole("link", { name: "New chat" }).click();
  await expect(composer(page)).toBeFocused();
  await expect(composer(page)).toHaveValue("Half a");
  service.controls.assistant.plan(say("Begun."));
  await message(page, "Begin with this").getByRole("button", { name: "Retry send" }).click();
  await expect(message(page, "Begun.")).toBeVisible();
  await expect(page).toHaveURL(/\/chat\/.+/);

  // The chat that was begun here is over with its deletion, and doesn't come back under "New chat".
  await page.getByRole("main").getByRole("button", { name: "Chat actions" }).click();
  await page.getByRole("menuitem", { name: "Delete" }).click();
  // The menu item only opens a confirmation; this second Delete carries it out.
  await button(page, "Delete").click();
  await expect(page).toHaveURL(/\/chat$/);
  await expect(page.getByRole("heading", { name: "Hi, Maya" })).toBeVisible();
});

test("a first message stays in sight while what shows answers can't be had", async ({ page, service }) => {
  const codeOfMessages = /chat-tab~message-list-/;
  // Set up before the app is opened, so that an early load of this part of the code fails too.
  await page.route(codeOfMessages, (route) => route.abort());
  await openNewChat(page, service);
  service.controls.assistant.plan(say("Begun."));
  await tell(page, "Begin with this");
  await expect(page.getByRole("main").getByText("Begin with this").last()).toBeVisible();
  // From here the code can be loaded again. Nothing is clicked or reloaded, so the page has to try
  // again by itself.
  await page.unroute(codeOfMessages);
  await expect(message(page, "Begun.")).toBeVisible();
});

test("each tab has its own new chat, and a closed one leaves its text to the next", async ({
  context,
  page,
  service,
}) => {
  await openNewChat(page, service);
  // Typed but not sent. Both pages share one browser context and so one local storage, where the
  // drafts of the two tabs have to be kept apart.
  await page.keyboard.type("Dear Huda, the grout ");
  const tab = await context.newPage();
  await tab.goto("/chat");
  await expect(composer(tab)).toBeFocused();
  await expect(composer(tab)).toHaveValue("");
  await tell(tab, "What can I try?");
  await expect(tab).toHaveURL(/\/chat\/.+/);
  await page.keyboard.type("can be darker");
  // A reload must not be taken for a closed tab: the page gets its own draft back, although
  // another tab is open.
  await page.reload();
  await expect(composer(page)).toHaveValue("Dear Huda, the grout can be darker");
  await page.close();
  await tab.getByRole("link", { name: "New chat" }).click();
  // The closed tab's text isn't put into a screen that is already in use. The other tab takes it
  // over when it is loaded anew.
  await expect(composer(tab)).toHaveValue("");
  await tab.reload();
  await expect(composer(tab)).toHaveValue("Dear Huda, the grout can be darker");
});

const picture = Buffer.from(
  "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==",
  "base64",
);

/** Gives the message field files as the clipboard or a drag does. */
async function giveFile(page: Page, type: "paste" | "drop", name: string, text = "") {
  // A DataTransfer exists only in the browser and can't be passed over as plain data, so it is
  // made there and referred to by a handle.
  const transfer = await page.evaluateHandle(
    ([fileName, words]) => {
      const data = new DataTransfer();
      data.items.add(new File(["Oak, 30 mm"], fileName, { type: "text/plain" }));
      // Copied table cells can put both text and a file on the clipboard. With words given, the
      // transfer carries the two together.
      if (words) data.setData("text/plain", words);
      return data;
    },
    [name, text] as const,
  );
  if (type === "drop") {
    // The drop area shows itself on dragover, so that event comes first and its hint is awaited
    // before the drop.
    await composer(page).dispatchEvent("dragover", { dataTransfer: transfer });
    await expect(page.getByText("Drop files to attach")).toBeVisible();
    await composer(page).dispatchEvent("drop", { dataTransfer: transfer });
  } else {
    await composer(page).evaluate(
      (field, clipboardData) =>
        field.dispatchEvent(new ClipboardEvent("paste", { clipboardData, bubbles: true, cancelable: true })),
      transfer,
    );
  }
}

test("files come along by button, paste and drop, and a failed upload can be tried again", async ({
  page,
  service,
}) => {
  await openNewChat(page, service);
  const files = page.getByRole("list", { name: "Attachments", exact: true });
  service.controls.fail({ path: "/v1/media", method: "POST", how: { kind: "refuse", status: 500 } });
  // The wait for the file chooser starts together with the click. Started afterwards, it could
  // miss the event.
  const [chooser] = await Promise.all([
    page.waitForEvent("filechooser"),
    button(page, "Attach a file").click(),
  ]);
  await chooser.setFiles({ name: "stair.png", mimeType: "image/png", buffer: picture });
  // The refused file is uploaded again without being chosen a second time.
  await button(page, "Retry uploading stair.png").click();
  await expect(files.locator("img")).toBeVisible();
  await giveFile(page, "paste", "cells-of-a-table.txt", "Oak\t30");
  await giveFile(page, "paste", "oak.txt");
  await giveFile(page, "drop", "ash.txt");
  // All files made by giveFile claim the type text/plain, so this one can be told from oak.txt by
  // its name alone.
  await giveFile(page, "drop", "walnut.exe");
  // The pasted cells are missing here on purpose: where text comes along with a file, no
  // attachment is made. The unsupported file keeps an entry that gives the reason.
  await expect(files.getByRole("listitem")).toHaveText([
    /stair.png/,
    /oak.txt/,
    /ash.txt/,
    /isn't supported/,
  ]);
  await button(page, "Remove attachment ash.txt").click();
  await expectInOrder(page);

  service.controls.assistant.plan(say("Oak it is."));
  await tell(page, "Which wood?");
  await expect(message(page, "Oak it is.")).toBeVisible();
  await expect(files).toHaveCount(0);
  await page.reload();
  const sent = page.getByRole("list", { name: "Sent attachments" });
  // Of the four entries two are sent, stair.png and oak.txt. One was removed and the unsupported
  // one is left behind.
  await expect(sent.getByRole("listitem")).toHaveCount(2);
  await sent.getByRole("button", { name: "Open stair.png" }).click();
  await expect(page.getByRole("dialog", { name: "stair.png" }).getByRole("img")).toBeVisible();
});

test("a contact is mentioned by keyboard, and Enter sends only once the list is closed", async ({
  page,
  service,
}) => {
  await openNewChat(page, service);
  await page.keyboard.type("Ask @kha");
  await expect(page.getByRole("option")).toHaveText([/Khalid Yaqoub/]);
  expect(await findBarriers(page, "[data-tour=composer]")).toEqual([]);
  // While the list has a match, Enter takes the contact and adds a space after the name; the
  // message isn't sent.
  await page.keyboard.press("Enter");
  await expect(composer(page)).toHaveValue("Ask @Khalid Yaqoub ");
  await page.keyboard.type("and @nobody");
  await expect(page.getByText("No contact “nobody”")).toBeVisible();
  // Escape closes the list, which stays open even without a match. After that, the same Enter key
  // sends the message.
  await page.keyboard.press("Escape");
  await page.keyboard.press("Enter");
  const mention = message(page, "Ask @Khalid Yaqoub").getByRole("button", { name: /^Open card/ });
  await expect(mention).toHaveText("@Khalid Yaqoub");
});

test("a chat is renamed and deleted, and the focus finds its way back", async ({ page, service }) => {
  await openNewChat(page, service);
  const row = page.getByRole("listitem").filter({ hasText: "Lisbon in November" });
  await row.getByRole("link").focus();
  await page.keyboard.press("Tab");
  await page.keyboard.press("Enter");
  await page.getByRole("menuitem", { name: "Rename" }).press("Enter");
  await page.getByLabel("Chat name").fill("Lisbon, with Joana");
  await page.keyboard.press("Enter");
  // The first locator looks for the old name and finds nothing once the chat is renamed, so the
  // row needs a new one.
  const renamed = page.getByRole("listitem").filter({ hasText: "Lisbon, with Joana" });
  await expect(renamed.getByRole("button", { name: "Chat actions" })).toBeFocused();

  await renamed.getByRole("link").click();
  await expect(page.getByRole("heading", { name: "Lisbon, with Joana" })).toBeVisible();
  service.controls.fail({
    path: new URL(page.url()).pathname.replace("/chat", "/v1/conversations"),
    method: "DELETE",
    how: { kind: "refuse", status: 500 },
  });
  await renamed.getByRole("button", { name: "Chat actions" }).click();
  await page.getByRole("menuitem", { name: "Delete" }).click();
  await button(page, "Delete").click();
  await expect(page.getByRole("alertdialog").getByRole("alert")).toBeVisible();
  // The refusal is shown inside the dialog, which stays open, so the same button can be pressed
  // again. This time the service deletes the chat.
  await button(page, "Delete").click();
  await expect(renamed).toHaveCount(0);
  await expect(page).toHaveURL(/\/chat$/);
});

test("a chat that can't be looked up says so where one would write, and one that was deleted that it is gone", async ({
  page,
  service,
}) => {
  await openNewChat(page, service);
  await page.getByRole("link", { name: "Lisbon in November" }).click();
  const path = new URL(page.url()).pathname.replace("/chat", "/v1/conversations");
  // Both the chat's own record and the list of chats fail, as either could tell the page about it.
  // The paths are compared whole, so requests for the chat's messages still go through.
  const records = (url: URL) => url.pathname === path || url.pathname === "/v1/conversations";
  await page.route(records, (route) => route.fulfill({ status: 503, json: {} }));
  await page.reload();
  await expect(alert(page, "Service unavailable")).toBeVisible();
  await expect(composer(page)).toHaveCount(0);
  await page.unroute(records);
  await alert(page, "Service unavailable").getByRole("button", { name: "Retry" }).click();
  await expect(composer(page)).toBeVisible();

  const headers = { Authorization: `Bearer ${await enterAsMaya(page, service)}` };
  // Deleted without the page's doing, as from another device. The open chat has to notice without
  // a reload.
  await page.request.delete(path, { headers });
  await expect(page.getByText("Chat not found")).toBeVisible();
  await expect(messages(page)).toHaveCount(0);
});

test("the owner follows what a member's assistant does, and decides", async ({ page, service }) => {
  await openNewChat(page, service);
  await page.getByRole("link", { name: "Samples for Mrs Nasser" }).click();
  const request = page.getByRole("region", { name: "Lina Saab's assistant wants to…" });
  await expect(request).toContainText("h.nasser@example.net");
  // The owner sees this chat and decides on its request but can't write in it, so there is no
  // message field, and the menu offers no renaming.
  await expect(composer(page)).toHaveCount(0);
  await page.getByRole("main").getByRole("button", { name: "Chat actions" }).click();
  await expect(page.getByRole("menuitem")).toHaveText(["Delete"]);
  await page.keyboard.press("Escape");
  await request.getByRole("button", { name: /^Approve/ }).click();
  await page.getByRole("alertdialog").getByRole("button", { name: "Approve" }).click();
  await expect(message(page, "Maya sent it.")).toBeVisible();
  await expect(request).toHaveCount(0);
});

test("an answer goes on after a reload and a lost connection, each word once", async ({
  context,
  page,
  service,
}) => {
  await openNewChat(page, service);
  const { assistant, dropStreams } = service.controls;
  // The full stop after each number keeps "word2." from also matching "word20.", so a search tells
  // exactly how far the answer has come.
  const words = Array.from({ length: 300 }, (_, index) => `word${index + 1}.`);
  assistant.plan(say(words.join(" ")));
  assistant.hold();
  await tell(page, "Count");
  /** Lets the assistant say a little more. */
  const goOnUntil = (word: string) =>
    expect(async () => {
      assistant.letGo();
      assistant.hold();
      await expect(messages(page)).toContainText(word, { timeout: 100 });
    }).toPass();
  await goOnUntil("word2.");
  await page.reload();
  await expect(messages(page)).toContainText("word2.");
  await goOnUntil("word9.");
  await context.setOffline(true);
  dropStreams();
  // The rest is said while the page is offline, so none of it can arrive live. It has to be
  // fetched once the connection is back.
  assistant.letGo();
  await expect(messages(page)).toContainText("word9.");
  await context.setOffline(false);
  // The whole text is compared, so a word that was skipped or came twice at either break fails the
  // test.
  await expect(message(page, "word300.").locator("[data-segment]")).toHaveText(words.join(" "));
  await expect(message(page, "Count")).toHaveCount(1);
});

test("a long chat opens at its newest, also after another one was read, and stays there when a phone is turned", async ({
  page,
  service,
}) => {
  // Added before signing in, so that the chat is already in the list when the app loads.
  service.controls.addLongChat(service.samplePerson.email, 300);
  await openNewChat(page, service);
  for (const name of ["300 messages", "Lisbon in November", "300 messages"]) {
    await page.getByRole("link", { name }).click();
    await expect(page.getByRole("heading", { name })).toBeVisible();
    const last = messages(page).getByRole("listitem").last();
    await expect(last).toBeInViewport();
    // The last item on the page need not be the newest, as a long list may show just a part of
    // itself. Its position must equal the size of the whole set, say 300 of 300.
    await expect(last).toHaveAttribute("aria-posinset", (await last.getAttribute("aria-setsize")) ?? "");
  }
  const settled = watchSettling(page);
  const belowIt = () =>
    messages(page).evaluate(({ parentElement: view }) =>
      view ? Math.round(view.scrollHeight - view.clientHeight - view.scrollTop) : undefined,
    );
  for (const [width, height] of [
    [390, 844],
    [844, 390],
    [1280, 800],
  ] as const) {
    await page.setViewportSize({ width, height });
    // The rows wrap differently at each width, so the distance is read only after the layout has
    // come to rest.
    await settled();
    expect(await belowIt()).toBe(0);
  }
});

test("what one reads stays in its place while the answer grows and comes to its end", async ({
  page,
  service,
}) => {
  await openNewChat(page, service);
  const { assistant } = service.controls;
  // The two long parts, 3600 characters each, make the answer taller than the view, so there is
  // something to scroll back to while it grows.
  assistant.plan(say("oak,".repeat(900), "ash,".repeat(900), "The end."));
  assistant.hold();
  await tell(page, "Which woods are there?");
  const read = messages(page).getByText(/^oak,/);
  await expect(async () => {
    assistant.letGo();
    assistant.hold();
    await expect(read).toBeVisible({ timeout: 100 });
  }).toPass();
  await page.mouse.move(640, 300);
  // The wheel acts on what is under the pointer, which is why the mouse is moved over the chat
  // first. The button that then appears proves that the view has left the end.
  await page.mouse.wheel(0, -300);
  await expect(button(page, "Jump to latest")).toBeVisible();
  const place = await read.boundingBox();
  assistant.letGo();
  // Attached rather than visible, because the end lies below the part being read.
  await expect(message(page, "The end.")).toBeAttached();
  // Position and size must both be unchanged, so even a shift of one pixel fails.
  expect(await read.boundingBox()).toEqual(place);
  await button(page, "Jump to latest").click();
  await expect(messages(page).getByText("The end.")).toBeInViewport();
});

test("an answer that lacks an account leads to where it is connected, by one way", async ({
  page,
  service,
}) => {
  await openNewChat(page, service);
  const { assistant } = service.controls;
  const lacksOutlook = use("outlook_calendar_list_events", {}, "Outlook isn't connected");
  const offer = suggest({ kind: "connect", label: "Add Outlook", provider: "outlook" });
  // The answer brings its own link to connect the account. The card for the missing source would
  // repeat it, so it has to stay away.
  assistant.plan(lacksOutlook, say("I can't see it."), offer);
  await tell(page, "What is on tomorrow?");
  await expect(page.getByRole("link", { name: "Add Outlook" })).toBeVisible();
  const card = page.getByRole("region", { name: "Source not connected" });
  await expect(card).toHaveCount(0);

  // The same failed tool without a suggestion: now the card is the one way to connect, and it has
  // to appear.
  assistant.plan(lacksOutlook, say("I still can't."));
  await tell(page, "And now?");
  await card.getByRole("link", { name: "Connect Outlook" }).click();
  await expect(page).toHaveURL(/\/integrations\?category=all&connect=outlook$/);
});
