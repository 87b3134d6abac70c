/*
 * Runs the desktop application three times on one home folder and follows a session from its first
 * sign-in to its end. The first run changes the password, the second starts still signed in and
 * deletes the account, and the third has to ask for a sign-in. Two recordings are planted before
 * the first start, one for the person who signs in and one for somebody else, so that the deletion
 * can be seen to take the one and spare the other.
 */
import { randomUUID } from "node:crypto";
import { mkdirSync, readdirSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { expect, type Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { accountMenu, button } from "../journey";
import { builtClient, home, signIn, test } from "./served-desk";

/**
 * Set in the first run and typed as the current password in the second, so the deletion also shows
 * that the change took hold.
 */
const next = "quiet-harbour-77";

/**
 * Finds the menu by Maya's name, so she must be signed in already.
 */
async function openSecurity(page: Page) {
  await accountMenu(page, "Maya Haddad").click();
  await page.getByRole("menuitem", { name: "Open settings" }).click();
  await button(page, "Security").click();
}

/** A meeting that was recorded at this desk and waits for its upload. */
function keepRecording(home: string, recordingId: string, account: string) {
  const folder = join(home, "data/meetings", recordingId);
  mkdirSync(folder, { recursive: true });
  const context = {
    title: "Site visit",
    source: "zoom",
    calendarEventId: null,
    calendarProvider: null,
    meetingUrl: null,
    attendees: [],
  };
  const recording = {
    recordingId,
    context,
    account,
    startedAt: "2026-10-14T06:00:00Z",
    endedAt: "2026-10-14T06:30:00Z",
    stage: "recorded",
    userNotes: "",
    language: "",
    segments: null,
  };
  writeFileSync(join(folder, "meta.json"), JSON.stringify(recording));
}

test("a new password keeps the session over a restart, and a deleted account ends it", async ({
  desk,
  service,
}) => {
  const { password } = service.samplePerson;
  const [ofMaya, ofLina] = [randomUUID(), randomUUID()];
  keepRecording(desk.home, ofMaya, cast.maya.id);
  keepRecording(desk.home, ofLina, cast.lina.id);
  const first = await desk.start(builtClient);
  await signIn(first.page, service.samplePerson);
  await openSecurity(first.page);
  await first.page.getByLabel("Current password", { exact: true }).fill(password);
  await first.page.getByLabel("New password", { exact: true }).fill(next);
  await first.page.getByLabel("Confirm new password").fill(next);
  await button(first.page, "Change password").click();
  await expect(first.page.getByText("Password updated")).toBeVisible();
  await first.quit();

  const second = await desk.start(builtClient);
  await button(second.page, "Start the day").click();
  await expect(home(second.page)).toBeVisible();
  await openSecurity(second.page);
  await button(second.page, "Delete").click();
  await second.page.getByRole("alertdialog").getByLabel("Current password").fill(next);
  await button(second.page, "Delete for good").click();
  await expect(second.page.getByText("Account deleted.")).toBeVisible();
  await expect(button(second.page, "Sign in")).toBeVisible();
  // Polled because the folder may go after the message shows. The exact list fails if Maya's
  // recording stays or Lina's goes too.
  await expect.poll(() => readdirSync(join(desk.home, "data/meetings"))).toEqual([ofLina]);
  await second.quit();

  // A fresh start shows that the session is gone from the disk as well, not just from the last
  // window.
  const { page } = await desk.start(builtClient);
  await expect(button(page, "Sign in")).toBeVisible();
});
