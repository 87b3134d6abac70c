/*
 * Imports people from a Mac's address book with a shell script in place of the system's runner,
 * first refusing access and then handing over one card. The same dialog is used for both, so a
 * refusal must leave the way open for another try.
 */
import { chmodSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { expect } from "@playwright/test";
import { button } from "../journey";
import { builtClient, signIn, test } from "./served-desk";

const people = "BEGIN:VCARD\nVERSION:3.0\nFN:Hala Zein\nTEL:+971500000184\nEND:VCARD";

test("a Mac's address book is read once the user lets it", async ({ desk, service }) => {
  // Takes the place of the system's script runner, which asks the user first.
  const runner = join(desk.home, "osascript");
  const answer = (commands: string) => writeFileSync(runner, `#!/bin/sh\n${commands}\n`);
  answer("echo 'Not authorized to send Apple events. (-1743)' >&2; exit 1");
  // Needed once, since rewriting the file later keeps its mode.
  chmodSync(runner, 0o755);
  const { page } = await desk.start({
    ...builtClient,
    ORVIK_PREVIEW_PLATFORM: "darwin",
    PATH: `${desk.home}:${process.env.PATH}`,
  });
  await signIn(page, service.samplePerson);
  await page.getByRole("link", { name: "Memory", exact: true }).click();
  await button(page, "Import people").click();
  const dialog = page.getByRole("dialog", { name: "Import people" });
  const source = dialog.getByRole("button", { name: /^Contacts on this Mac/ });
  await source.click();
  await expect(dialog.getByRole("alert")).toContainText("macOS did not let ORVIK reach Contacts.");
  await button(page, "Back").click();

  // The quoted marker keeps the shell from expanding anything in the card.
  answer(`cat <<'CARDS'\n${people}\nCARDS`);
  await source.click();
  await expect(dialog.getByRole("checkbox", { name: "Hala Zein" })).toBeChecked();
});
