/*
 * Exercises the contact card in a browser against a running service, from the places where it
 * opens: a mention in the chat, a suggestion by the assistant and an entry of the memory. A test
 * signs in, reaches the card, and then checks both what the page shows and what stays true after
 * closing, reloading or moving elsewhere. Failures are planted in the service through its controls
 * before the click that meets them, so their order against the clicks matters. The expected counts
 * build on the sample contacts and on earlier steps of the same test.
 */
import { expect, type Page } from "@playwright/test";
import { say, suggest } from "~/service/chat/beats";
import { cast } from "~/service/sample/cast";
import { holdAnswer } from "./held-answer";
import { alert, button, enterAs, enterAsMaya, expectInOrder, test } from "./journey";
import type { TestService } from "./service";

const { khalid, lina, rana, rita } = cast;

/**
 * A locator is looked up anew at each use, so the same call serves to work in the open card and to
 * assert that it has gone.
 */
const card = (page: Page) => page.getByRole("dialog", { name: "Contact card" });

/** Somebody's record, as the service keeps it. */
const recordOf = async (page: Page, token: string, { id }: { id: string }) =>
  (await page.request.get(`/v1/contacts/${id}`, { headers: { Authorization: `Bearer ${token}` } })).json();

async function ask(page: Page, { controls }: TestService, text: string, address = "/chat") {
  controls.assistant.setPace(0);
  await page.goto(address);
  await page.getByRole("textbox", { name: "Ask ORVIK anything…" }).pressSequentially(text);
  if (text.includes("@")) {
    await expect(page.getByRole("option")).toHaveCount(1);
    await page.keyboard.press("Enter");
  }
  await page.keyboard.press("Enter");
}

test("a contact opened from a mention is corrected, and nothing else of the record changes", async ({
  page,
  service,
}) => {
  const token = await enterAsMaya(page, service);
  // Taken before the failures are planted, because this read uses the same path and would meet one
  // of them. It is the baseline for the later comparisons of the record.
  const before = await recordOf(page, token, khalid);
  service.controls.fail({
    path: `/v1/contacts/${khalid.id}`,
    times: 2,
    how: { kind: "refuse", status: 500 },
  });
  await ask(page, service, "What does @kha");
  const mention = page.getByRole("log").getByRole("button", { name: /^Open card/ });
  await mention.click();
  await expect(card(page).getByRole("alert")).toBeVisible();
  // While the record could not be read there is no Save, so an unread record cannot be
  // overwritten.
  await expect(button(page, "Save")).toHaveCount(0);
  await button(page, "Retry").click();

  const description = card(page).getByLabel("Description");
  // This text is abandoned with Escape. The reopened card must show the stored note again, not the
  // draft.
  await description.fill("Pottery school, Warehouse 14");
  await expectInOrder(page);
  await page.keyboard.press("Escape");
  await expect(mention).toBeFocused();
  await mention.press("Enter");
  await expect(description).toHaveValue(before.note);
  await description.fill("Pottery school, Warehouse 14");
  await card(page).getByLabel("New note").fill("Rings twice");

  // The first Save is refused and the card keeps what was typed, so the second click sends the
  // same changes without typing them again.
  service.controls.fail({
    path: `/v1/contacts/${khalid.id}`,
    method: "PATCH",
    how: { kind: "refuse", status: 500 },
  });
  await button(page, "Save").click();
  await expect(page.getByText("Server error. Please try again later.")).toBeVisible();
  await expect(description).toHaveValue("Pottery school, Warehouse 14");
  await button(page, "Save").click();
  await expect(card(page)).toHaveCount(0);
  // Comparing the whole record shows that no other field moved. The facts must have grown by
  // exactly one, so the refused Save may not have left a second copy of the new note.
  expect(await recordOf(page, token, khalid)).toEqual({
    ...before,
    note: "Pottery school, Warehouse 14",
    facts: [...before.facts, { id: expect.any(String), content: "Rings twice", by: null }],
  });

  await mention.click();
  const slow = { kind: "delay", ms: 1500 } as const;
  // Adding a note takes 1.5 seconds here, so Save is clicked while that request may still be under
  // way. The total of two more facts than at the start, one from each round, shows that the note
  // is neither lost nor stored twice.
  service.controls.fail({ path: `/v1/contacts/${khalid.id}/facts`, how: slow });
  await card(page).getByLabel("New note").fill("Fires on Sundays");
  await page.keyboard.press("Enter");
  await button(page, "Save").click();
  await expect(card(page)).toHaveCount(0);
  expect((await recordOf(page, token, khalid)).facts).toHaveLength(before.facts.length + 2);

  await mention.click();
  await description.fill("Nobody");
  await button(page, "Cancel").click();
  await mention.click();
  await expect(description).toHaveValue("Pottery school, Warehouse 14");
});

test("a suggested contact is saved once, though the answer gets lost, and can be mentioned", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  const contact = { name: "Basil Karam", identities: [{ kind: "phone", value: "+971500000183" }] };
  service.controls.assistant.plan(
    say("Basil drives them over."),
    suggest({ kind: "add_contact", label: "Keep Basil's number", contact }),
  );
  await ask(page, service, "Who brings the pendants?");
  await button(page, "Keep Basil's number").click();
  const dialog = page.getByRole("dialog", { name: "New contact" });
  await expect(dialog.getByLabel("Address or number")).toHaveValue("+971500000183");
  // An emptied name is refused in the dialog and the focus lands in that field, which the bare
  // keyboard typing below relies on.
  await dialog.getByLabel("Name", { exact: true }).fill("");
  await button(page, "Save").click();
  await expect(alert(page, "Enter a name")).toBeVisible();
  await expect(dialog.getByLabel("Name", { exact: true })).toBeFocused();
  await page.keyboard.type("Basil Karam");
  // The answer to the creation breaks off, yet one click on Save has to be enough to close the
  // dialog.
  service.controls.fail({ path: "/v1/contacts", method: "POST", how: { kind: "cut-body" } });
  await button(page, "Save").click();
  await expect(dialog).toHaveCount(0);

  await page.getByRole("textbox", { name: "Ask ORVIK anything…" }).pressSequentially("@bas");
  // A list with one pattern demands exactly one option, so a contact created twice would fail
  // here.
  await expect(page.getByRole("option")).toHaveText([/Basil Karam/]);
});

test("VIPs are added and removed in the card and in the settings, and one who is refused comes back", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  await page.goto("/chat?settings=notifications");
  const vips = page.getByRole("region", { name: "VIP" }).getByRole("listitem");
  // The count runs 8, 7 on removal, 8 when the refusal brings the contact back, 7 on the second
  // removal, 8 with the new VIP, and 7 after the star is released in the card.
  await expect(vips).toHaveCount(8);
  await expectInOrder(page);

  // The name stands between two invisible characters that isolate its writing direction from the
  // sentence around it. The label does not match without them.
  const remove = button(page, `Remove \u2068${khalid.name}\u2069 from VIPs`);
  const path = `/v1/contacts/${khalid.id}/vip`;
  service.controls.fail({ path, how: { kind: "refuse", status: 500 } });
  // Holding the answer back makes the interim state observable: the entry disappears at once,
  // before the service has refused. The hold must be in place before the click.
  const refusal = await holdAnswer(page, path);
  await remove.click();
  await expect(vips).toHaveCount(7);
  refusal.release();
  await expect(page.getByText("Server error. Please try again later.")).toBeVisible();
  // The contact returns to the fourth place instead of being appended at the end.
  await expect(vips.nth(3)).toContainText(khalid.name);
  await remove.click();
  await expect(remove).toHaveCount(0);

  await button(page, "Add").click();
  const dialog = page.getByRole("dialog", { name: "Add a VIP" });
  await expect(dialog.getByRole("button", { name: "Nabil Mourad" })).toHaveCount(0);
  await dialog.getByRole("searchbox").fill("nabil");
  // Somebody the list leaves out can still be found by searching, but not chosen.
  await expect(dialog.getByRole("button", { name: "Nabil Mourad" })).toBeDisabled();
  await dialog.getByRole("searchbox").fill("slow-room");
  await expectInOrder(page);
  await dialog.getByRole("button", { name: rana.name }).click();
  await expect(dialog).toHaveCount(0);
  await expect(vips).toContainText([rana.name]);
  await button(page, "Back to chat").click();

  await ask(page, service, "What does @ran");
  await page
    .getByRole("log")
    .getByRole("button", { name: /^Open card/ })
    .click();
  const star = card(page).getByRole("button", { name: "VIP" });
  await expect(star).toHaveAttribute("aria-pressed", "true");
  await star.click();
  await expect(star).toHaveAttribute("aria-pressed", "false");
  await page.goto("/chat?settings=notifications");
  await expect(vips).toHaveCount(7);
});

test("a member who may only look reads the card, and one who may write bears their name on it", async ({
  page,
  service,
}) => {
  const headers = { Authorization: `Bearer ${await enterAs(page, service, lina)}` };
  const [{ id }] = await (await page.request.get("/v1/circles", { headers })).json();
  const mention = page.getByRole("log").getByRole("button", { name: /^Open card/ });
  await ask(page, service, "What does @khal", `/chat?circle=${id}`);
  await mention.click();
  await expect(card(page).getByText("@khalid_yaqoub_example")).toBeVisible();
  await expect(card(page).getByText("VIP", { exact: true })).toBeVisible();
  // With reading rights the card has a single button, so the VIP mark above is plain text and
  // there is nothing to save or add with.
  await expect(card(page).getByRole("button")).toHaveCount(1);
  await expectInOrder(page);

  const off = { calendar: "off", tasks: "off", mail: "off", messengers: "off", memory: "off" } as const;
  const grants = { ...off, needs_you: "off", chat: "prepare", contacts: "prepare" } as const;
  // The access changes in the service while the page is open, so the page is loaded anew before
  // the card is expected to offer editing.
  service.controls.storeAccess(lina.email, { preset: "custom", grants });
  await page.reload();
  await mention.click();
  await card(page).getByLabel("New note").fill("Comes by on Saturdays");
  await card(page).getByRole("button", { name: "Add" }).last().click();
  await expect(card(page).getByText("Comes by on Saturdays")).toBeVisible();
  await expect(card(page).getByLabel("New note")).toHaveValue("");
  await expect(card(page).getByText(`Last changed by \u2068${lina.name}\u2069`)).toHaveCount(2);
});

test("a name changed on the memory's card is new everywhere, and whoever is deleted there is gone from everywhere", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  await page.goto("/memory?category=contact&settings=notifications");
  const vips = page.getByRole("region", { name: "VIP" }).getByRole("listitem");
  // Showing the VIPs first means the page has read them before the changes. From here on the test
  // moves by clicks without loading the page again, so the later list has to reflect the changes
  // by itself.
  await expect(vips).toHaveCount(8);
  await button(page, "Back to chat").click();
  // Takes the name as an argument because the same entry is looked up under its old and its new
  // name.
  const entry = (name: string) => page.getByRole("article").filter({ hasText: name });
  await entry(rita.name)
    .getByRole("button", { name: /^Open card/ })
    .click();
  await card(page).getByLabel("Name", { exact: true }).fill("Rita S. Almada");
  await button(page, "Save").click();
  await expect(entry("Rita S. Almada")).toBeVisible();
  await entry(khalid.name).getByRole("button", { name: "Memory actions" }).first().click();
  await page.getByRole("menuitem", { name: "Delete" }).click();
  await page.getByRole("alertdialog").getByRole("button", { name: "Delete" }).click();

  await page.getByRole("button", { name: /^Account menu/ }).click();
  await page.getByRole("menuitem", { name: "Settings" }).click();
  await button(page, "Notifications").click();
  // One deletion turns 8 into 7, and the renamed contact appears under the new name without a
  // reload.
  await expect(vips).toHaveCount(7);
  await expect(vips.last()).toContainText("Rita S. Almada");
  await button(page, "Back to chat").click();
  await page.getByRole("link", { name: "New chat" }).click();
  const composer = page.getByRole("textbox", { name: "Ask ORVIK anything…" });
  await composer.pressSequentially("@Khalid");
  await expect(page.getByText("No contact “Khalid”")).toBeVisible();
  await composer.fill("");
  await composer.pressSequentially("@Rita");
  await expect(page.getByRole("option")).toHaveText([/Rita S. Almada/]);
});
