/*
 * Takes a single bug report from a first attempt to open the form to the mail it becomes. The
 * draft filled in once is what the later steps look for, after Escape, a click outside, a smaller
 * window, a lost connection and a refusal. Once the report has gone out, the form must be empty
 * again.
 */
import { expect, type Page } from "@playwright/test";
import { supportAddress } from "~/service/support/routes";
import { accountMenu, button, enterAsMaya, expectInOrder, test } from "./journey";

const reportPath = "/v1/support/bug-report";
/**
 * The content is made up in memory, so a size limit can be tried to the byte without a file on
 * disk.
 */
const attach = (page: Page, name: string, bytes: number) =>
  page
    .locator("input[type=file]")
    .setInputFiles({ name, mimeType: "image/png", buffer: Buffer.alloc(bytes, 1) });

test("a report is kept through everything until it has been sent", async ({ page, service, context }) => {
  await enterAsMaya(page, service);
  await page.goto("/feed");
  const dialog = page.getByRole("dialog", { name: "Report a bug" });
  const description = page.getByLabel("What happened");
  const open = () => button(page, "Report a bug").last().click();
  async function expectKept() {
    await expect(description).toHaveValue("The oak is gone");
    await expect(dialog.getByText("oak.png")).toBeVisible();
  }

  // Choosing another circle gives the check on the request its meaning: the report must go out
  // with no circle although one is chosen.
  await accountMenu(page, "Maya").click();
  await page.getByRole("menuitemradio", { name: "Omar Farouk's circle" }).click();
  await expect(page.getByText("In Omar Farouk's circle · Custom")).toBeVisible();
  await context.setOffline(true);
  await open();
  await expect(page.getByText("Could not reach the server. Please check your connection.")).toBeVisible();
  await context.setOffline(false);
  await open();
  await expect(description).toBeFocused();
  // Five characters are typed, but three of them are blanks, and the two letters left aren't
  // enough to send.
  await description.fill("  no ");
  await expect(button(page, "Send")).toBeDisabled();
  await description.fill("The oak is gone");
  await attach(page, "oak.png", 2048);
  // This is 10,485,761 bytes, one more than 10 MB. Turning it down must not cost the text or the
  // file attached before.
  await attach(page, "forest.png", 10 * 1024 * 1024 + 1);
  await expect(page.getByText("File is over 10 MB.")).toBeVisible();
  await expectKept();
  await expectInOrder(page);

  await page.keyboard.press("Escape");
  await expect(dialog).toHaveCount(0);
  await expect(button(page, "Report a bug")).toBeFocused();
  await open();
  await page.mouse.click(5, 5);
  await expect(dialog).toHaveCount(0);
  await page.setViewportSize({ width: 390, height: 700 });
  await open();
  await expectKept();
  await expectInOrder(page);

  await context.setOffline(true);
  await button(page, "Send").click();
  await expect(page.getByText("the report may or may not have arrived")).toBeVisible();
  await context.setOffline(false);
  // The refusal holds for one request: the Send after it goes through with nothing reset.
  service.controls.fail({ path: reportPath, how: { kind: "refuse", status: 429 } });
  await button(page, "Send").click();
  await expect(page.getByText("Too many requests.")).toBeVisible();
  await expectKept();

  await button(page, "Send").click();
  await expect(page.getByText("Thanks! The report is on its way.")).toBeVisible();
  await expect(dialog).toHaveCount(0);
  // Failed attempts may be on record too, so the last one counts. If there were none, the value
  // would be undefined, which toBeNull doesn't accept.
  expect(service.controls.requests().findLast(({ path }) => path === reportPath)?.circle).toBeNull();
  const [mail] = service.controls.mails(supportAddress);
  expect(mail?.text).toContain("The oak is gone");
  expect(mail?.text).toContain("oak.png (2048 bytes)");
  await open();
  await expect(description).toHaveValue("");
});
