import { execFile } from "node:child_process";
import { writeFile } from "node:fs/promises";
import { promisify } from "node:util";
import { isMacOS, isWindows } from "~/desktop/main/system/os";

const XATTR = "/usr/bin/xattr";
const QUARANTINE_AGENT = "ORVIK";
/** Zone 3 is the Internet. */
const ZONE_IDENTIFIER = "[ZoneTransfer]\r\nZoneId=3\r\n";

/** Marks a file as come from outside, so that the system treats it with the care of a browser download. */
export async function markDownloaded(path: string) {
  if (isMacOS) {
    const seconds = Math.floor(Date.now() / 1000).toString(16);
    const quarantine = `0081;${seconds};${QUARANTINE_AGENT};`;
    await promisify(execFile)(XATTR, ["-w", "com.apple.quarantine", quarantine, path]);
  } else if (isWindows) {
    await writeFile(`${path}:Zone.Identifier`, ZONE_IDENTIFIER);
  }
}
