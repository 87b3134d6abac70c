import { expect, type Page } from "@playwright/test";
import { type Grants, presetGrants } from "~/service/circles/rights";
import { cast } from "~/service/sample/cast";
import { holdAnswer } from "./held-answer";
import { button, enterAs, enterAsMaya, test } from "./journey";
import type { TestService } from "./service";

const { lina, samir, elena } = cast;

/** Opens a composer as Lina, whom Maya lets prepare everything. Returns the circle in which she does. */
async function openComposer(page: Page, service: TestService, levels: Partial<Grants> = {}): Promise<string> {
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

  await button(page, "Waiting for \u2068Maya Haddad\u2069 · 4").click();
  const waiting = page.getByRole("dialog", { name: /^Waiting for/ });
  await waiting.getByRole("button", { name: /^Edit.*Elena Petrova/ }).click();
  await page.getByRole("textbox", { name: "Message" }).fill("The lamps are in, all six.");
  await button(page, "Save").click();
  await expect(waiting).toContainText("all six");
  await expect(card(owner, "The lamps are in, all six.")).toContainText(/Prepared by \W*Lina Saab/);
  await expect(card(owner, "Six lamps go up")).toContainText("New event");
  await waiting.getByRole("button", { name: /^Withdraw.*Six lamps go up/ }).click();
  await button(page, "Withdraw").click();
  await expect(card(owner, "Six lamps go up")).toHaveCount(0);

  const mail = card(owner, "The oak can come on Monday.");
  await expect(mail).toContainText("Frame.txt");
  await mail.getByRole("button", { name: "Send" }).click();
  await expect(mail).toContainText(/sent by \W*Maya Haddad/);
  expect(service.controls.mails(samir.email)).toMatchObject([{ files: ["Door.txt", "Frame.txt"] }]);
  await expect(waiting).not.toContainText("The oak");
  await card(owner, "all six").getByRole("button", { name: "Dismiss" }).click();
  await owner.getByRole("menuitem", { name: "Not relevant" }).click();
  await expect(waiting.getByRole("listitem")).toHaveCount(1);
});

test("who may no longer send prepares the same text", async ({ page, service }) => {
  await openComposer(page, service, { mail: "send" });
  await write(page, "Mail", samir.email, "The oak can come on Monday.");
  const refusal = { kind: "refuse", status: 403, code: "circle_not_allowed" } as const;
  service.controls.fail({ path: "/v1/trial/send", how: refusal });
  await button(page, "Mail: send").click();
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
  const upload = await holdAnswer(page, "/v1/media");
  await prepare(page, "Mail").click();
  await upload.given;
  await page.getByRole("link", { name: "Leave" }).click();
  await expect(button(page, "Mail: send")).toBeVisible();
  upload.release();
  await expect(page.getByText("Maya Haddad")).toBeVisible();
  const prepared = service.controls.requests().filter(({ path }) => path === "/v1/proposals/prepare");
  expect(prepared).toMatchObject([{ circle, status: 201 }]);
});
