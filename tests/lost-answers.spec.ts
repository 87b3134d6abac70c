/*
 * Lets the service carry out a request while the page sees only a broken connection, and checks
 * that pressing the same button again adds nothing twice. The tests start from a known number of
 * documents, mails or codes, arm the failure, submit, wait for the error, reconnect and submit
 * once more. Arming has to come before the first submit and reconnecting before the second, or
 * that one would be aborted too.
 */
import { expect, type Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { alert, button, enterAs, enterAsMaya, test } from "./journey";
import type { TestService } from "./service";

const { amina, omar } = cast;

/** The service adds something and nobody hears of it: the connection is gone until the answer is called. */
async function loseConnectionAfterAdding(page: Page, service: TestService, path: string) {
  service.controls.fail({ path, method: "POST", how: { kind: "cut-body" } });
  // The path must begin with the request's pathname, which leaves out the query: for /v1/renewals
  // a request to /v1/renewals?a=1 matches, one to /v1/renewals/7 doesn't.
  const isAbout = (url: URL) => path.startsWith(url.pathname);
  let isLost = false;
  await page.route(isAbout, async (route) => {
    await (isLost ? route.abort() : route.continue());
    // Set after the request was let through, so the first POST still reaches the service; from
    // then on whatever matches is aborted, reads included.
    isLost ||= route.request().method() === "POST";
  });
  // unroute finds the route by this very function; another one written alike would remove nothing.
  return () => page.unroute(isAbout);
}

test("a document that was added without an answer is tracked once", async ({ page, service }) => {
  await enterAsMaya(page, service);
  await page.goto("/chat?settings=renewals");
  const documents = page.getByRole("region", { name: "Tracked documents" }).getByRole("listitem");
  // count() doesn't wait, so without this line it could count a list that is still empty.
  await documents.first().waitFor();
  const before = await documents.count();
  const reconnect = await loseConnectionAfterAdding(page, service, "/v1/renewals");
  await button(page, "Add a document").click();
  await page.getByLabel("Expiry date").fill("2027-02-01");
  await button(page, "Save").click();
  await expect(page.getByText("Could not reach the server.").last()).toBeVisible();
  await reconnect();
  await button(page, "Save").click();
  await expect(page.getByText("Document saved")).toBeVisible();
  await expect(documents).toHaveCount(before + 1);

  // The same once more is another one: two people's passports may end on one day.
  await button(page, "Add a document").click();
  await page.getByLabel("Expiry date").fill("2027-02-01");
  await button(page, "Save").click();
  await expect(documents).toHaveCount(before + 2);
});

test("somebody whose invite went out without an answer gets one mail", async ({ page, service }) => {
  await enterAsMaya(page, service);
  await page.goto("/chat?settings=circle");
  const before = service.controls.mails(omar.email).length;
  await button(page, "Invite someone").click();
  const reconnect = await loseConnectionAfterAdding(page, service, "/v1/circle/invites");
  await page.getByLabel("Email").fill(omar.email);
  await button(page, "Send invite").click();
  await expect(alert(page, "Could not reach the server.")).toBeVisible();
  await reconnect();
  await button(page, "Send invite").click();
  await expect(button(page, `Resend the invite to ${omar.email}`)).toBeVisible();
  // One mail over both attempts. This check doesn't retry, so it follows the button that appears
  // once the invite is through.
  expect(service.controls.mails(omar.email)).toHaveLength(before + 1);
});

test.describe("in the console", () => {
  test.use({ host: "admin.localhost" });

  test("a code that was made without an answer is the one that is shown", async ({ page, service }) => {
    await enterAs(page, service, amina);
    await page.goto("/accounts");
    await expect(page.getByText("2 active")).toBeVisible();
    await button(page, "New code").click();
    const reconnect = await loseConnectionAfterAdding(page, service, "/v1/admin/invites");
    await button(page, "Generate").click();
    await expect(page.getByText("Could not reach the server.").last()).toBeVisible();
    await reconnect();
    await button(page, "Generate").click();
    // Read before Done closes the dialog. One code over both attempts turns 2 active into 3; a
    // second one would make it 4.
    const code = await page.getByRole("dialog").locator("code").innerText();
    await button(page, "Done").click();
    await expect(page.getByText("3 active")).toBeVisible();
    await expect(page.getByRole("row").filter({ hasText: code })).toBeVisible();
  });
});
