/*
 * Follows a user's data export from the request in the security settings through the mailed link
 * to the downloaded archive, along with the ways this can go wrong. The helpers build on each
 * other: one asks by password, the next also waits for the mail and returns its link, and the last
 * follows the link until the archive is ready. Time is moved on the service's clock instead of
 * being waited for. What was saved is read back from the browser's private storage or from a
 * download, depending on whether the page finds a save dialog.
 */
import { readFile } from "node:fs/promises";
import { expect, type Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { readZip } from "~/service/testing";
import { alert, button, enterAs, enterAsMaya, expectInOrder, test, turnOnTwoFactor } from "./journey";
import { latestMail, type TestService } from "./service";

const securitySettings = "/chat?settings=security";
/**
 * The first pattern is for making a request and the second for asking how it stands. Neither
 * matches the other's address, so a test can cut them off separately.
 */
const requestPath = "**/v1/auth/web/me/exports";
const statusPath = "**/v1/me/exports";

const passwordField = (page: Page) => page.getByLabel("Password", { exact: true });
/** A slow page may show the archive only when it is done. */
const begun = (page: Page) => page.getByText(/^(Building|Ready)$/);

/** Plays a browser with a save dialog, in which the user takes the name that is offered. */
const offerSaveDialog = (page: Page) =>
  page.addInitScript(() => {
    globalThis.showSaveFilePicker = async ({ suggestedName }) => {
      const folder = await navigator.storage.getDirectory();
      return folder.getFileHandle(suggestedName, { create: true });
    };
  });

/** What the user finds where they saved it. */
async function savedArchive(page: Page): Promise<Buffer | null> {
  // Results of evaluate have to be serialisable, so the file travels as a data address. From
  // "data:application/zip;base64,UEsD" the part up to the comma is cut off and "UEsD" is decoded.
  const address = await page.evaluate(async () => {
    const folder = await navigator.storage.getDirectory();
    // Without the option to create it, a missing file rejects, which becomes null. That tells
    // "nothing saved" from an empty file. The date in the name follows the service's clock.
    const handle = await folder.getFileHandle("orvik-data-2026-10-14.zip").catch(() => null);
    if (!handle) return null;
    const reader = new FileReader();
    reader.readAsDataURL(await handle.getFile());
    // The load event fires in a later task, so listening after the read has begun does not miss
    // it.
    await new Promise((resolve) => reader.addEventListener("load", resolve));
    return String(reader.result);
  });
  return address === null ? null : Buffer.from(address.replace(/.*,/, ""), "base64");
}

/**
 * Takes the newest mail, so it must be called after the page has said that one was sent. An
 * earlier call could return an older link.
 */
const confirmLink = (service: TestService) => latestMail(service, service.samplePerson.email).link ?? "";

async function askByPassword(page: Page, { samplePerson }: TestService) {
  await button(page, "Export").click();
  await passwordField(page).fill(samplePerson.password);
  await page.keyboard.press("Enter");
}

async function askForExport(page: Page, service: TestService) {
  await page.goto(securitySettings);
  await askByPassword(page, service);
  await expect(page.getByText("Check your email")).toBeVisible();
  return confirmLink(service);
}

async function haveArchive(page: Page, service: TestService) {
  await page.goto(await askForExport(page, service));
  // The export must have begun before the clock moves, or the five seconds would pass before there
  // is anything to build.
  await expect(begun(page)).toBeVisible();
  service.controls.advanceClock(5);
  await expect(page.getByText("Ready", { exact: true })).toBeVisible();
}

test("all data is asked for by password, confirmed by mail, saved as an archive that opens, and deleted", async ({
  page,
  service,
}) => {
  // Must come before the first page is opened, as init scripts affect later loads.
  await offerSaveDialog(page);
  await enterAsMaya(page, service);
  await page.goto(securitySettings);
  await button(page, "Export").click();
  await expect(passwordField(page)).toBeFocused();
  await expectInOrder(page);
  await page.keyboard.type("wrong");
  await page.keyboard.press("Enter");
  await expect(alert(page, "password")).toBeVisible();
  await passwordField(page).fill(service.samplePerson.password);
  await page.keyboard.press("Enter");
  await expect(page.getByText("Check your email")).toBeVisible();
  await expect(button(page, "Send again")).toBeFocused();

  await page.goto(confirmLink(service));
  await expect(begun(page)).toBeVisible();
  // Once the link is taken, the address no longer carries the confirmation.
  expect(page.url()).not.toContain("confirm");
  await expect(button(page, "Security")).toBeFocused();
  service.controls.advanceClock(5);
  await button(page, "Download").click();
  await expect(page.getByText("Your data is saved.")).toBeVisible();
  const archive = await savedArchive(page);
  expect([...readZip(archive ?? new Uint8Array()).keys()]).toContain("index.html");

  await button(page, "Delete the export").click();
  await expect(page.getByText("The export is deleted.")).toBeVisible();
  // Deleting the archive does not lift the waiting time until the next export.
  await expect(page.getByText(/^Next export tomorrow/)).toBeVisible();
  await expect(button(page, "Export")).toBeFocused();
});

test("a mailed code with a recovery code does as well, and a browser without a save dialog", async ({
  page,
  service,
}) => {
  // Two-factor sign-in is turned on before the person enters. The first of the recovery codes is
  // kept for the proof below.
  const [recoveryCode = ""] = await turnOnTwoFactor(service);
  await page.addInitScript(() => {
    // Without the picker the page has to fall back on an ordinary download, which the test catches
    // as an event.
    globalThis.showSaveFilePicker = undefined;
  });
  await enterAs(page, service, service.samplePerson);
  await page.goto(securitySettings);
  await button(page, "Export").click();
  await button(page, "Email me a code instead").click();
  await expect(page.getByText("We sent a code to")).toBeVisible();
  const codeField = page.getByLabel("Code from the email");
  await expect(codeField).toBeFocused();
  const { code = "" } = latestMail(service, service.samplePerson.email);
  await page.keyboard.type(code);
  await page.keyboard.press("Enter");
  // The mailed code replaces the password but not the second factor, so the form still asks for
  // the app's code.
  await expect(alert(page, "Enter the code from your app")).toBeVisible();
  await button(page, "Use a recovery code instead").click();
  await expect(page.getByLabel("Recovery code")).toBeFocused();
  await page.keyboard.type(recoveryCode);
  await expectInOrder(page);

  await codeField.click();
  // Makes sure that the code is wrong: 123456 is answered with 000000, and 000000 itself with
  // 111111. The recovery code is not typed again afterwards, so the failed attempt must neither
  // clear nor spend it.
  await page.keyboard.type(code === "000000" ? "111111" : "000000");
  await page.keyboard.press("Enter");
  await expect(alert(page, "That code didn’t work.")).toBeVisible();
  await expect(codeField).toBeFocused();
  await page.keyboard.type(code);
  await page.keyboard.press("Enter");
  await expect(page.getByText("Check your email")).toBeVisible();

  await page.goto(confirmLink(service));
  await expect(begun(page)).toBeVisible();
  service.controls.advanceClock(5);
  // Listening starts before the click, since the download could begin before a later listener is
  // there.
  const download = page.waitForEvent("download");
  await button(page, "Download").click();
  const file = await download;
  expect(file.suggestedFilename()).toBe("orvik-data-2026-10-14.zip");
  expect([...readZip(await readFile(await file.path())).keys()]).toContain("index.html");
});

test("the mailed link waits for the sign-in, does nothing for somebody else, and may be followed twice", async ({
  page,
  service,
  elsewhere,
}) => {
  await enterAsMaya(page, service);
  const link = await askForExport(page, service);

  await enterAs(elsewhere, service, cast.omar);
  await elsewhere.goto(link);
  await expect(elsewhere.getByText("This link doesn’t start an export.")).toBeVisible();

  // Signs the other browser out, so the link must survive the sign-in that comes first. The small
  // window makes the check below meaningful: the export has to be scrolled into view.
  await elsewhere.context().clearCookies();
  await elsewhere.setViewportSize({ width: 390, height: 700 });
  await elsewhere.goto(link);
  await elsewhere.getByLabel("Email").fill(service.samplePerson.email);
  await passwordField(elsewhere).fill(service.samplePerson.password);
  await button(elsewhere, "Sign in").click();
  await expect(begun(elsewhere)).toBeInViewport();

  // The link has already started the export in the other browser. Following it again shows that
  // export and no complaint about the link.
  await page.goto(link);
  await expect(begun(page)).toBeVisible();
  await expect(page.getByText("This link")).toHaveCount(0);
});

test("a link that is followed too late says so, and another can be had", async ({ page, service }) => {
  await enterAsMaya(page, service);
  const link = await askForExport(page, service);
  // 25 hours, which is 90,000 seconds, take the link past its validity while the user stays signed
  // in.
  service.controls.advanceClock(25 * 3600);
  await page.goto(link);
  await expect(page.getByText("This link has expired.")).toBeVisible();
  await askByPassword(page, service);
  await expect(page.getByText("Check your email")).toBeVisible();
});

test("a download that breaks off or finds the disk full leaves nothing that looks like an archive", async ({
  page,
  service,
}) => {
  await offerSaveDialog(page);
  const token = await enterAsMaya(page, service);
  await haveArchive(page, service);
  const status = await page.request.get("/v1/me/exports", { headers: { Authorization: `Bearer ${token}` } });
  // The failure is planted on the address of this very archive, so its id is asked from the
  // service first.
  const path = `/v1/me/exports/${(await status.json()).export.id}/download`;
  const failed = page.getByText("The download didn’t finish.");

  service.controls.fail({ path, how: { kind: "cut-body" } });
  await button(page, "Download").click();
  await expect(failed).toBeVisible();
  expect(await savedArchive(page)).toBeNull();

  const devtools = await page.context().newCDPSession(page);
  await devtools.send("Storage.overrideQuotaForOrigin", { origin: service.url, quotaSize: 1_000_000 });
  await button(page, "Download").click();
  // The message of the first failure stays on the page, so the second is recognised by the count
  // of two.
  await expect(failed).toHaveCount(2);
  expect(await savedArchive(page)).toBeNull();

  // Leaving out the size lifts the limit. The same button must then succeed in spite of the two
  // failures before.
  await devtools.send("Storage.overrideQuotaForOrigin", { origin: service.url });
  await button(page, "Download").click();
  await expect(page.getByText("Your data is saved.")).toBeVisible();
});

test("a request whose answer is lost counts as made when the service says so, and else as in doubt", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  await page.goto(securitySettings);
  // Waits until the page has read the present state, so that this first reading does not use up
  // the single interruption planted below.
  await expect(button(page, "Export")).toBeEnabled();
  // With both addresses cut off, the page loses the request and also cannot ask what became of it,
  // so it has to admit doubt.
  await page.route(statusPath, (route) => route.abort(), { times: 1 });
  await page.route(requestPath, (route) => route.abort(), { times: 1 });
  await askByPassword(page, service);
  await expect(alert(page, "we don't know whether this went through")).toBeVisible();

  // Lets the request reach the service and then drops the answer. The status address is no longer
  // cut off, so the page can learn there that the export was asked for.
  const loseAnswer = async (route: Parameters<Parameters<Page["route"]>[1]>[0]) => {
    await route.fetch();
    await route.abort();
  };
  await page.route(requestPath, loseAnswer, { times: 1 });
  await button(page, "Continue").click();
  await expect(page.getByText("Check your email")).toBeVisible();
});
