/*
 * Runs exportAddressBook against a shell script named osascript, covering the clean-up of its
 * output, the card count and the failure messages that pages rely on.
 */
import { mkdtempSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterEach, expect, test, vi } from "vitest";
import { exportAddressBook } from "./address-book";

vi.mock("./os", () => ({ isMacOS: true }));
afterEach(() => vi.unstubAllEnvs());

/** Takes the place of the system's script runner. */
function runnerThat(commands: string) {
  const folder = mkdtempSync(join(tmpdir(), "orvik-runner-"));
  writeFileSync(join(folder, "osascript"), `#!/bin/sh\n${commands}\n`, { mode: 0o755 });
  // The folder comes first in PATH, so this script is found before the system's own.
  vi.stubEnv("PATH", `${folder}:${process.env.PATH}`);
}

// The NOTE line contains BEGIN:VCARD but isn't equal to it, so the count is 2 and not 3.
test.each([
  ["echo", { vcard: "", count: 0 }],
  [
    String.raw`printf 'BEGIN:VCARD\r\nNOTE:x BEGIN:VCARD\r\nEND:VCARD\r\n\nBEGIN:VCARD\rEND:VCARD\n'`,
    { vcard: "BEGIN:VCARD\nNOTE:x BEGIN:VCARD\nEND:VCARD\n\nBEGIN:VCARD\nEND:VCARD", count: 2 },
  ],
])("the address book of %s", async (commands, answer) => {
  runnerThat(commands);
  expect(await exportAddressBook()).toEqual(answer);
});

// The sleeping script prints nothing; it is ended by the 2000 ms limit and recognised by its
// killed flag.
test.each([
  ["echo 'Not authorized to send Apple events. (-1743)' >&2; exit 1", "contacts:not-authorized"],
  ["echo 'AppleEvent timed out. (-1712)' >&2; exit 1", "contacts:timeout"],
  ["exec sleep 30", "contacts:timeout"],
  ["echo 'Contacts is gone' >&2; exit 1", "contacts:failed: "],
])("the failure of %s", async (commands, message) => {
  runnerThat(commands);
  await expect(exportAddressBook(2000)).rejects.toThrow(message);
});
