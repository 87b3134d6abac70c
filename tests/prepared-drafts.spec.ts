/*
 * Tests drafts that one member, Lina, prepares and the owner, Maya, sends or turns down. Two pages
 * stand for two people or devices: one is driven through the interface, while the other either
 * follows along or changes the draft over the API. holdAnswer and the service's controls make late
 * answers, refusals and lost news happen at a chosen moment, so it has to be set up before the
 * click that it concerns.
 */
import { expect, type Page } from "@playwright/test";
import { type Grants, presetGrants } from "~/service/circles/rights";
import { idOf } from "~/service/core/ids";
import { cast } from "~/service/sample/cast";
import { holdAnswer } from "./held-answer";
import { button, enterAs, enterAsMaya, test } from "./journey";
import type { TestService } from "./service";

const { lina, maya, samir, elena } = cast;

/** Opens a composer as Lina, whom Maya lets prepare everything. Returns the circle in which she does. */
async function openComposer(page: Page, service: TestService, levels: Partial<Grants> = {}): Promise<string> {
  // Single levels override the assistant preset, as with mail set to "send" in the test of a
  // refused sending. Access is stored before Lina signs in and asks for her circles.
  const grants = { ...presetGrants.assistant, ...levels };
  service.controls.storeAccess(lina.email, { preset: "custom", grants });
  const headers = { Authorization: `Bearer ${await enterAs(page, service, lina)}` };
  const [{ id }] = await (await page.request.get(`${service.url}/v1/circles`, { headers })).json();
  await page.goto(`/pages/composer.html?circle=${id}`);
  return id;
}

async function write(page: Page, kind: string, to: string, text: string): Promise<void> {
  await page.getByRole("textbox", { name: `${kind} to` }).fill(to);
  await page.getByRole("textbox", { name: `${kind} text` }).fill(text);
}

const prepare = (page: Page, kind: string) => button(page, `${kind}: prepare for Maya Haddad`);
const card = (page: Page, text: string) => page.getByRole("article").filter({ hasText: text });
/**
 * The file's content is its own name, which is enough to tell files apart.
 */
const file = (name: string) => ({ name, mimeType: "text/plain", buffer: Buffer.from(name) });

test("a member prepares, changes and withdraws, and the owner sends or turns down", async ({
  page,
  elsewhere: owner,
  service,
}) => {
  await enterAsMaya(owner, service);
  await owner.goto("/feed");
  const circle = await openComposer(page, service);
  await write(page, "Mail", samir.email, "The oak can come on Monday.");
  await page.getByLabel("Mail files").setInputFiles([file("Door.txt"), file("Frame.txt")]);
  await prepare(page, "Mail").click();
  await write(page, "Message", elena.chatId, "The lamps are in.");
  await prepare(page, "Message").click();
  await expect(page.getByRole("region", { name: /^Waiting for/ })).toContainText("The lamps are in.");
  await page.goto(`/calendar?view=week&circle=${circle}`);
  await button(page, "New event").click();
  await page.getByLabel("Title").fill("Six lamps go up");
  await button(page, "Prepare for Maya Haddad").click();

  // The two escapes are invisible marks that isolate the direction of a name, and they are part of
  // the button's text. Three of the four were prepared above, so one was waiting already.
  await button(page, "Waiting for \u2068Maya Haddad\u2069 · 4").click();
  const waiting = page.getByRole("dialog", { name: /^Waiting for/ });
  await waiting.getByRole("button", { name: /^Edit.*Elena Petrova/ }).click();
  await page.getByRole("textbox", { name: "Message" }).fill("The lamps are in, all six.");
  await button(page, "Save").click();
  await expect(waiting).toContainText("all six");
  // The pattern lets the invisible marks before the name pass.
  await expect(card(owner, "The lamps are in, all six.")).toContainText(/Prepared by \W*Lina Saab/);
  await expect(card(owner, "Six lamps go up")).toContainText("New event");
  await waiting.getByRole("button", { name: /^Withdraw.*Six lamps go up/ }).click();
  await button(page, "Withdraw").click();
  // The owner's page isn't reloaded, so the card has to vanish by itself.
  await expect(card(owner, "Six lamps go up")).toHaveCount(0);

  const mail = card(owner, "The oak can come on Monday.");
  await expect(mail).toContainText("Frame.txt");
  await mail.getByRole("button", { name: "Send" }).click();
  await expect(mail).toHaveCount(0);
  // One mail is expected, with both files in the order in which they were chosen.
  expect(service.controls.mails(samir.email)).toMatchObject([{ files: ["Door.txt", "Frame.txt"] }]);
  await expect(waiting).not.toContainText("The oak");
  await card(owner, "all six").getByRole("button", { name: "Dismiss" }).click();
  await owner.getByRole("menuitem", { name: "Not relevant" }).click();
  // Of the four, one was withdrawn, one sent and one dismissed, which leaves the one that was
  // there from the start.
  await expect(waiting.getByRole("listitem")).toHaveCount(1);
  await owner.goto("/feed?done=true&q=oak+can");
  // A locator is looked up anew at each use, so the same one finds the card among what is done.
  await expect(mail).toContainText(/sent by \W*Maya Haddad/);
});

test("who may no longer send prepares the same text", async ({ page, service }) => {
  await openComposer(page, service, { mail: "send" });
  await write(page, "Mail", samir.email, "The oak can come on Monday.");
  // Kept as literal types, since in an object of its own "refuse" would otherwise widen to string.
  const refusal = { kind: "refuse", status: 403, code: "circle_not_allowed" } as const;
  service.controls.fail({ path: "/v1/trial/send", how: refusal });
  await button(page, "Mail: send").click();
  // Nothing is typed again: the text has to survive the refusal.
  await prepare(page, "Mail").click();
  await expect(page.getByRole("region", { name: /^Waiting for/ })).toContainText("The oak");
});

test("a mail goes to the circle that it was written in, also when the member leaves while its files go up", async ({
  page,
  service,
}) => {
  const circle = await openComposer(page, service);
  await write(page, "Mail", samir.email, "The oak can come on Monday.");
  await page.getByLabel("Mail files").setInputFiles(file("Door.txt"));
  // Holds back the answer to the upload, so that the member can leave between the upload and the
  // preparing that follows it.
  const upload = await holdAnswer(page, "/v1/media");
  await prepare(page, "Mail").click();
  await upload.given;
  await page.getByRole("link", { name: "Leave" }).click();
  await expect(button(page, "Mail: send")).toBeVisible();
  upload.release();
  await expect(page.getByText("Maya Haddad")).toBeVisible();
  const prepared = service.controls.requests().filter(({ path }) => path === "/v1/proposals/prepare");
  // An array has to match in length too, so this also shows that the mail was prepared only once.
  expect(prepared).toMatchObject([{ circle, status: 201 }]);
});

/** A mail that Lina has prepared for Maya, and what she can do with it from elsewhere. */
async function prepareMail(device: Page, service: TestService) {
  // The circle's id is made from the owner's id and the member's, in that order, and is sent as a
  // header because these requests come from no page.
  const headers = {
    Authorization: `Bearer ${await enterAs(device, service, lina)}`,
    "X-Orvik-Circle": `cm_${idOf(maya.id, lina.id)}`,
  };
  const ask = async (method: string, path: string, data: object) => {
    const answer = await device.request.fetch(`${service.url}/v1/proposals/${path}`, {
      method,
      headers,
      data,
    });
    // The answer's text is given as the message, so that a failure shows what the service said.
    expect(answer.ok(), await answer.text()).toBe(true);
    return answer;
  };
  const mail = { to: samir.email, cc: "", bcc: "", subject: "Oak", body: "The oak can come on Monday." };
  const prepared = await ask("POST", "prepare", { kind: "mail", source: "gmail", reply_to: null, ...mail });
  const { id } = await prepared.json();
  return {
    path: `/v1/proposals/${id}/draft`,
    // Stands for a change from another device: only the given fields are sent, along with the
    // action's index.
    change: (changes: object) => ask("PATCH", `${id}/draft`, { action: 0, ...changes }),
  };
}

test("a draft that is being changed on its card outlives a late answer and what the member changes", async ({
  page,
  elsewhere,
  service,
}) => {
  const draft = await prepareMail(elsewhere, service);
  await enterAsMaya(page, service);
  await page.goto("/feed");
  const mail = card(page, "The oak can come on Monday.");
  const field = (name: string) => page.getByRole("textbox", { name, exact: true });
  await mail.getByRole("button", { name: "Edit" }).click();
  await expect(field("To")).toBeFocused();
  await field("Subject").fill("Oak door");
  // The first save is held while the form is cancelled and opened again, so its answer arrives
  // when newer text is already being written.
  const answer = await holdAnswer(page, draft.path);
  await button(page, "Save draft").click();
  await answer.given;
  await button(page, "Cancel").click();
  await mail.getByRole("button", { name: "Edit" }).click();
  await field("Message").fill("The oak can come on Friday.");
  answer.release();
  await expect(page.getByText("Draft saved")).toBeVisible();

  // Lina changes two fields that Maya isn't writing in. The message Maya has typed must stay in
  // the form.
  await draft.change({ to: elena.email, subject: "Oak for the door" });
  await expect(page.getByText(/Edited by \W*Lina Saab/)).toBeVisible();
  await expect(field("Message")).toHaveValue("The oak can come on Friday.");
  const saved = page.waitForRequest((request) => request.url().endsWith(draft.path));
  await button(page, "Save draft").click();
  // Compared exactly: sending the unchanged fields as well would overwrite Lina's new recipient
  // and subject.
  expect((await saved).postDataJSON()).toEqual({ action: 0, body: "The oak can come on Friday." });
  await expect(card(page, "The oak can come on Friday.")).toContainText("Oak for the door");
});

test("a member's draft opens as it is by now, and only what they change of it is saved", async ({
  page,
  elsewhere,
  service,
}) => {
  const draft = await prepareMail(elsewhere, service);
  await enterAs(page, service, lina);
  await page.goto(`/feed?circle=cm_${idOf(maya.id, lina.id)}`);
  await button(page, "Waiting for \u2068Maya Haddad\u2069 · 2").click();
  const edit = page.getByRole("button", { name: /^Edit.*Samir/ });
  const field = (name: string) => page.getByRole("textbox", { name, exact: true });
  await edit.click();
  await field("Subject").fill("Given up");
  // Drops the edit without saving, so "Given up" must not turn up when the form is opened again.
  await page.keyboard.press("Escape");
  await draft.change({ subject: "Oak for the door" });
  // Waits until the change has reached the list, because the form is opened from there next.
  await expect(page.getByRole("dialog")).toContainText("Oak for the door");

  await edit.click();
  await expect(field("Subject")).toHaveValue("Oak for the door");
  await field("Cc").fill(elena.email);
  const saved = page.waitForRequest((request) => request.url().endsWith(draft.path));
  await button(page, "Save").click();
  // Only the field that was changed goes out, although the form holds the whole draft.
  expect((await saved).postDataJSON()).toEqual({ action: 0, cc: elena.email });
  await expect(field("Cc")).toHaveCount(0);
});

test("what the owner sends is what they were shown, also when they haven't heard of a change", async ({
  page,
  elsewhere,
  service,
}) => {
  const draft = await prepareMail(elsewhere, service);
  // Cuts off the stream of events before the page opens, so the owner's card goes on showing
  // Monday after the draft has changed to Friday.
  await page.route("**/v1/events", (route) => route.abort());
  await enterAsMaya(page, service);
  await page.goto("/feed");
  const mail = card(page, "The oak can come on Monday.");
  await expect(mail).toBeVisible();
  await draft.change({ body: "The oak can come on Friday." });
  await mail.getByRole("button", { name: "Send" }).click();

  const changed = card(page, "The oak can come on Friday.").getByRole("button", { name: "Send" });
  await expect(page.getByText("This draft changed meanwhile")).toBeVisible();
  // The first attempt sends nothing: the owner gets a notice and the new text, and only a second
  // press sends it.
  expect(service.controls.mails(samir.email)).toEqual([]);
  await expect(changed).toBeEnabled();
  await changed.click();
  await expect
    .poll(() => service.controls.mails(samir.email))
    .toMatchObject([{ text: "The oak can come on Friday." }]);
});
