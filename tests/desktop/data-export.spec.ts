/*
 * Takes a data export from the request in settings to a file in Downloads. The test plays the
 * user's browser for the mailed link, then has the first download cut off and lets the second one
 * through. This shows both that a broken transfer leaves no partial file and that the same export
 * can be fetched again.
 */
import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { expect } from "@playwright/test";
import { clientOf, readZip } from "~/service/testing";
import { button } from "../journey";
import { latestMail } from "../service";
import { builtClient, home, signIn, test } from "./served-desk";

test("an export is saved into Downloads and shown there, and one that breaks off leaves nothing", async ({
  desk,
  service,
}) => {
  const { samplePerson, controls } = service;
  const { page, ask } = await desk.start(builtClient);
  await signIn(page, samplePerson);
  await home(page).click();
  await page.getByRole("menuitem", { name: "Settings" }).click();
  await button(page, "Security").click();
  await button(page, "Export").click();
  await page.getByRole("alertdialog").getByLabel("Password", { exact: true }).fill(samplePerson.password);
  await page.keyboard.press("Enter");
  await expect(page.getByText("Check your email")).toBeVisible();

  // The link opens in the user's browser.
  const call = clientOf(service);
  // Signs in apart from the window, which gives the direct calls a token of their own.
  const { body } = await call("POST", "/v1/auth/login", { body: { ...samplePerson } });
  const token = body.access_token;
  // The token is what follows the "=" in the link; without a mail it would be undefined.
  const [, linkToken] = latestMail(service, samplePerson.email).link?.split("=") ?? [];
  await call("POST", "/v1/me/exports/confirm", { token, body: { token: linkToken } });
  controls.advanceClock(5);
  await expect(button(page, "Delete the export")).toBeVisible();

  const downloads = join(desk.home, "Downloads");
  const { body: status } = await call("GET", "/v1/me/exports", { token });
  const path = `/v1/me/exports/${Object(status.export).id}/download`;
  // Needs the export's id, which is why the status is asked for first.
  controls.fail({ path, how: { kind: "cut-body" } });
  await button(page, "Download").click();
  await expect(page.getByText("The download didn’t finish.")).toBeVisible();
  expect(readdirSync(downloads)).toEqual([]);

  await button(page, "Download").click();
  await expect(page.getByText("Your data is saved.")).toBeVisible();
  const [saved = ""] = await ask("revealedFiles");
  // The dot before the name matches either kind of path separator.
  expect(saved).toMatch(/Downloads.orvik-data-\d{4}-\d\d-\d\d\.zip$/);
  expect([...readZip(readFileSync(saved)).keys()]).toContain("index.html");
});
