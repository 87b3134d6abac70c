/*
 * Imports people from an account, a vCard file or the browser's address book, and checks the
 * selection, the closing message and, in most tests, the contacts stored afterwards. A test signs
 * in, opens the dialog through openImport, picks a source and waits for the list, in which some or
 * all people are already ticked; Import then takes over the ticked ones. namesOf asks the service
 * directly with the token from signing in, so its answer doesn't depend on what the page shows.
 */
import { expect, type Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { holdAnswer } from "./held-answer";
import { button, enterAsMaya, expectInOrder, test } from "./journey";

const { maya, omar } = cast;
/**
 * Asked when a file has been chosen, for the list, and again for the import itself, so a failure
 * that is set too early would hit the list.
 */
const importPath = "/v1/contacts/import";

async function openImport(page: Page) {
  await page.goto("/memory");
  await button(page, "Import people").click();
  // A locator is looked up anew at each use, so this one still works after the dialog was closed
  // and opened again.
  return page.getByRole("dialog", { name: "Import people" });
}

const namesOf = async (page: Page, token: string, name: string) => {
  const headers = { Authorization: `Bearer ${token}` };
  const { items } = await (await page.request.get(`/v1/contacts?q=${name}`, { headers })).json();
  return items.map((contact: { name: string }) => contact.name);
};

test("people come from an account, after a look at what would become of each", async ({ page, service }) => {
  const token = await enterAsMaya(page, service);
  service.controls.setConnection(maya.email, "outlook", "lapsed");
  const dialog = await openImport(page);
  await expect(dialog.getByRole("button", { name: /^Outlook/ })).toBeDisabled();
  await expect(dialog.getByRole("button", { name: /Mac|Phone/ })).toHaveCount(0);
  await expectInOrder(page);
  await dialog.getByRole("button", { name: /^Google/ }).click();
  await expect(dialog).toContainText("\u2068Google Contacts\u2069: 14 people.");
  await expect(dialog.getByText("7 of 13 selected")).toBeVisible();
  await expectInOrder(page);

  // The search has to leave a single checkbox, or press would fail for matching several. Space
  // unticks it: 7 selected become 6.
  const leaveMarcOut = async () => {
    await dialog.getByRole("searchbox").fill("marc");
    await dialog.getByRole("checkbox").press("Space");
  };
  await leaveMarcOut();
  // Leaving and opening again brings back 7, so the first unticking isn't kept and has to be
  // repeated.
  await page.keyboard.press("Escape");
  await button(page, "Import people").click();
  await dialog.getByRole("button", { name: /^Google/ }).click();
  await expect(dialog.getByText("7 of 13 selected")).toBeVisible();
  await leaveMarcOut();
  await button(page, "Import 6").click();
  await expect(dialog).toContainText("Done: 6 people from \u2068Google Contacts\u2069.");
  await button(page, "Close").last().click();
  expect(await namesOf(page, token, "hala")).toEqual(["Hala Zein"]);
  expect(await namesOf(page, token, "marc")).toEqual([]);
});

test("two people of one name come from a file as two", async ({ page, service }) => {
  const token = await enterAsMaya(page, service);
  const dialog = await openImport(page);
  const cards = ["+971500000171", "+971500000172"].map(
    (phone) => `BEGIN:VCARD\r\nVERSION:3.0\r\nFN:Sara Nasser\r\nTEL:${phone}\r\nEND:VCARD\r\n`,
  );
  const file = { name: "people.vcf", mimeType: "text/vcard", buffer: Buffer.from(cards.join("")) };
  await dialog.locator("input[type=file]").setInputFiles(file);
  await button(page, "Import 2").click();
  await expect(dialog).toContainText("Done: 2 people");
  expect(await namesOf(page, token, "sara")).toEqual(["Sara Nasser", "Sara Nasser"]);
});

test("three thousand people with their pictures come from a file, and none twice when the answer gets lost", async ({
  page,
  service,
}) => {
  const token = await enterAsMaya(page, service);
  const dialog = await openImport(page);
  // The picture is folded as vCards are, each continued line beginning with a space. It takes 99 +
  // 80 × 77 = 6,259 characters, so 3,000 people bring about 18.8 million. The request must stay
  // below 400,000, some 133 a person, which leaves no room for pictures.
  const picture = `PHOTO;ENCODING=b;TYPE=JPEG:${"A".repeat(70)}\r\n${` ${"B".repeat(74)}\r\n`.repeat(80)}`;
  const cards = Array.from(
    { length: 3000 },
    (_, index) =>
      `BEGIN:VCARD\r\nVERSION:3.0\r\nFN:Guest ${index}\r\n${picture}EMAIL:guest-${index}@example.org\r\nEND:VCARD\r\n`,
  );
  const file = { name: "people.vcf", mimeType: "text/vcard", buffer: Buffer.from(cards.join("")) };
  const sent = page.waitForRequest(`**${importPath}`);
  await dialog.locator("input[type=file]").setInputFiles(file);
  expect((await sent).postData()?.length).toBeLessThan(400_000);
  await expect(dialog.getByText("3000 of 3000 selected")).toBeVisible();
  await dialog.getByRole("checkbox").first().focus();
  await page.keyboard.press("End");
  await expect(dialog.getByRole("checkbox", { name: "Guest 2999" })).toBeFocused();

  service.controls.fail({ path: importPath, how: { kind: "refuse", status: 500 } });
  await button(page, "Import 3000").click();
  await expect(page.getByText("Server error. Please try again later.")).toBeVisible();
  await expect(dialog.getByText("3000 of 3000 selected")).toBeVisible();
  // This time the answer breaks off. The dialog must still reach Done without another press, and
  // the search below finds the last guest once, not twice.
  service.controls.fail({ path: importPath, how: { kind: "cut-body" } });
  await button(page, "Import 3000").click();
  await expect(dialog).toContainText("Done: 3000 people from \u2068vCard file (.vcf)\u2069.");
  expect(await namesOf(page, token, "guest-2999")).toEqual(["Guest 2999"]);
});

test("the browser's own address book hands over whom one picks; the import ends without its dialog too", async ({
  page,
  service,
}) => {
  await page.addInitScript((phone) => {
    // The first call hands over nobody, the second two people; shift takes one answer per call.
    // The first press therefore has to leave the source open to a second.
    const answers = [
      [],
      [
        { name: ["Hala Zein"], email: [], tel: ["+971500000184"] },
        { name: ["Omar F."], email: [], tel: [phone] },
      ],
    ];
    Object.assign(navigator, { contacts: { select: async () => answers.shift() } });
  }, omar.phone);
  await enterAsMaya(page, service);
  const dialog = await openImport(page);
  const source = dialog.getByRole("button", { name: /^Phone contacts/ });
  await source.click();
  await source.click();
  await expect(dialog.getByText("1 of 2 selected")).toBeVisible();
  const answer = await holdAnswer(page, importPath);
  await button(page, "Import 1").click();
  await answer.given;
  // The dialog goes while the answer is still held, so the result has to be told on the page
  // itself.
  await page.keyboard.press("Escape");
  await expect(dialog).toHaveCount(0);
  answer.release();
  await expect(page.getByText("Done: 1 person from Phone contacts.")).toBeVisible();
});
