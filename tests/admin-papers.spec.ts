/*
 * Follows four kinds of staff work through to what they cause: a data export with the user's
 * support code, a legal export, a presentation template, and announced holidays. Both exports end
 * in the same step, in which the staff member proves who they are, but they differ in who may
 * start them and who hears of it. Where a user is affected, `elsewhere` holds Maya's own session,
 * to supply the code or to show her card changing. Failures, delays and time come from the
 * service's controls.
 */
import { expect, type Page } from "@playwright/test";
import { samplePerson } from "~/service/account/sample";
import { cast } from "~/service/sample/cast";
import { alert, button, enterAs, enterAsMaya, expectInOrder, test } from "./journey";
import { latestMail, type TestService } from "./service";

const { amina, huda, jonas, maya } = cast;

test.use({ host: "admin.localhost" });

const field = (page: Page, name: string) => page.getByRole("textbox", { name, exact: true });

/** Staff prove who they are, and ask. */
async function proveAndExport(page: Page, { controls }: TestService, email: string) {
  // The fields that belong to one kind of export must be filled in before, since this ends by
  // pressing Export. The sample people share one password, whereas the app's code is made for the
  // given email.
  await field(page, "Your password").fill(samplePerson.password);
  await field(page, "Code from the app").fill(controls.authenticatorCode(email));
  await button(page, "Export").click();
}

test("a code that the user reads out lets the support export their data, once, and the user is told", async ({
  page,
  elsewhere,
  service,
}) => {
  await enterAsMaya(elsewhere, service);
  await elsewhere.goto("/chat?settings=security");
  await button(elsewhere, "Get a code").click();
  const code = await elsewhere.getByText(/^\d{6}$/).innerText();

  // Runs before the page's own scripts. Without the file picker, saving falls back to an ordinary
  // download, which the test can catch.
  await page.addInitScript(() => {
    globalThis.showSaveFilePicker = undefined;
  });
  await enterAs(page, service, jonas);
  await page.goto("/accounts");
  const ask = button(page, `Export ${maya.email}’s data with their support code`);
  await ask.click();
  await expect(field(page, "Support code")).toBeFocused();
  // Five of six digits. Export is disabled while other fields are empty; once they are filled it
  // can be pressed, and the message about the digits appears instead of an export.
  await page.keyboard.type(code.slice(0, 5));
  await expect(button(page, "Export")).toBeDisabled();
  await field(page, "Reason").fill("Missing files");
  await proveAndExport(page, service, jonas.email);
  await expect(page.getByText("Enter all 6 digits.")).toBeVisible();
  await expectInOrder(page);
  // Password and app code are still in place after that message, so completing the support code is
  // enough.
  await field(page, "Support code").fill(code);
  await button(page, "Export").click();
  await expect(page.getByRole("alertdialog")).toHaveCount(0);
  expect(latestMail(service, maya.email).subject).toBe("ORVIK's support exports your data");

  const row = page.getByRole("row", { name: maya.email });
  // The export may be finished before the row is first looked at, so either state will do.
  await expect(row).toContainText(/Building|Ready/);
  service.controls.advanceClock(5);
  const save = row.getByRole("button", { name: /^Ready · 24 h/ });
  // Nothing reloads the page here. It has to find out by itself that the export is ready, hence
  // the longer wait.
  await expect(save).toBeVisible({ timeout: 15_000 });
  // Listening starts before the click, or a quick download would be missed.
  const download = page.waitForEvent("download");
  await save.click();
  expect((await download).suggestedFilename()).toBe("orvik-data-2026-10-14.zip");

  await ask.click();
  // The same code a second time. The refusal empties and focuses the code field but keeps the
  // reason.
  await field(page, "Support code").fill(code);
  await field(page, "Reason").fill("Once more");
  await proveAndExport(page, service, jonas.email);
  await expect(alert(page, "That support code has expired.")).toBeVisible();
  await expect(field(page, "Support code")).toHaveValue("");
  await expect(field(page, "Support code")).toBeFocused();
  await expect(field(page, "Reason")).toHaveValue("Once more");
});

test("only an owner exports data for a legal case, of which nobody is told", async ({ page, service }) => {
  const legalExport = button(page, `Legal export of ${huda.email}`);
  await enterAs(page, service, jonas);
  await page.goto("/accounts");
  // Shows that the list has loaded. Without it, the absence checked next would also hold on a page
  // that is still empty.
  await expect(button(page, `Delete ${huda.email}`)).toBeAttached();
  await expect(legalExport).toHaveCount(0);

  await page.context().clearCookies();
  await enterAs(page, service, amina);
  await page.reload();
  await legalExport.click();
  await expect(page.getByText("The person won’t be told")).toBeVisible();
  await expect(field(page, "Case reference")).toBeFocused();
  // Typed without choosing a field, since the case reference has the focus.
  await page.keyboard.type("DXB-C-2026-2204");
  await proveAndExport(page, service, amina.email);
  const list = page.getByRole("region", { name: "Legal exports" });
  await expect(list.getByRole("row", { name: "DXB-C-2026-2204" })).toContainText(huda.email);
  // Unlike the export with a support code, this one sends the person no mail.
  expect(service.controls.mails(huda.email)).toEqual([]);
  await expectInOrder(page);
});

test("a template may have 25 MB, takes its time, and is asked about before it goes", async ({
  page,
  clock,
  service,
}) => {
  await enterAs(page, service, amina);
  await page.goto("/templator");
  const template = (bytes: number) => ({
    name: "Autumn.pptx",
    mimeType: "application/octet-stream",
    buffer: Buffer.alloc(bytes),
  });
  // 26,214,400 bytes. This size must pass, and one byte more must be turned down.
  const most = 25 * 1024 * 1024;
  const picker = page.getByRole("region", { name: "Presentations" }).locator("input");
  const uploads = () =>
    service.controls.requests().filter(({ method, path }) => method === "POST" && path === templates);
  // Declared below `uploads`, which is fine because that function reads it when called, near the
  // end.
  const templates = "/v1/admin/templates";
  await picker.setInputFiles(template(most + 1));
  await expect(page.getByText("File is over 25 MB.")).toBeVisible();

  // The delay keeps the answer away while the page's clock jumps five minutes ahead.
  service.controls.fail({ path: templates, method: "POST", how: { kind: "delay", ms: 3000 } });
  const sent = page.waitForRequest(
    (request) => request.method() === "POST" && request.url().endsWith(templates),
  );
  await picker.setInputFiles(template(most));
  // The jump must come while the upload is under way; before that, there would be no time limit of
  // the request for it to run past.
  await sent;
  // Far longer than an ordinary request may take.
  await clock.fastForward("05:00");
  await expect(page.getByText("Uploaded:")).toBeVisible({ timeout: 30_000 });
  // The list must match in length too, so the file that was too large never reached the service.
  expect(uploads()).toMatchObject([{ status: 201 }]);
  await expect(page.getByRole("row", { name: "Autumn.pptx" })).toContainText("Active");
  await expectInOrder(page);

  await button(page, "Delete Autumn.pptx").click();
  const question = page.getByRole("alertdialog", { name: "Autumn.pptx" });
  await expect(question.getByRole("button", { name: "Cancel" })).toBeFocused();
  await question.getByRole("button", { name: "Delete" }).click();
  await expect(page.getByText("Nothing uploaded yet")).toBeVisible();
});

test("announced days change the card of whoever has meetings on them, until they are withdrawn", async ({
  page,
  elsewhere,
  service,
}) => {
  await enterAsMaya(elsewhere, service);
  // Maya's feed stays open and isn't loaded again, so her card has to change by itself, from three
  // meetings to one and back.
  await elsewhere.goto("/feed?q=National+Day");
  const card = (title: string) => elsewhere.getByRole("article", { name: title });
  await expect(card("Three meetings fall on National Day")).toBeAttached();

  await enterAs(page, service, jonas);
  await page.goto("/holidays");
  await button(page, "Enter the announced days for National Day 2026").click();
  await expectInOrder(page);
  // December 3 to December 1 runs backwards and is refused. Correcting the last day to December 4
  // is enough, as the first day stays in the form.
  await page.getByLabel("First day off").fill("2026-12-03");
  await page.getByLabel("Last day off").fill("2026-12-01");
  await page.keyboard.press("Enter");
  await expect(alert(page, "The last day can't be before the first.")).toBeVisible();
  await page.getByLabel("Last day off").fill("2026-12-04");
  await page.getByLabel("Source").fill("WAM, 12 October");
  await page.keyboard.press("Enter");
  await expect(page.getByText("National Day 2026: announced days saved")).toBeVisible();
  await expect(page.getByRole("row", { name: "National Day Dec 2" }).first()).toContainText("Other days");
  await expect(card("One meeting falls on National Day")).toBeAttached();

  await button(page, "Withdraw the announced days for National Day 2026").click();
  await expect(card("Three meetings fall on National Day")).toBeAttached();
  await expectInOrder(page);
});
