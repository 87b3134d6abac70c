/*
 * Checks how a name from outside becomes a new file's path, and which paths count as inside a
 * folder. Names are first tested as plain strings, then against real temporary folders, where
 * reservations, files on disk and links decide which number comes next. Reservations are kept per
 * full path, so a fresh folder for each test keeps them apart.
 */
import { mkdirSync, mkdtempSync, readFileSync, realpathSync, symlinkSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { basename, join } from "node:path";
import { expect, test, vi } from "vitest";
import { numberedFileName, safeFileName } from "./file-names";
import { realPathInside } from "./local-files";
import { releasePath, reserveNewPath, writeNewFile } from "./new-file";

vi.mock("electron", () => import("~/desktop/main/testing/fake-electron"));

/**
 * The temporary folder may itself be reached through a link; its real path is needed because the
 * results are compared with real paths.
 */
const newFolder = () => mkdtempSync(join(realpathSync(tmpdir()), "orvik-files-"));

// The limit is 255 bytes, not characters. "й" takes two: ".pdf" leaves 251, so 125 of them fit and
// one byte stays unused. An extension of 301 bytes is too long to be kept whole and is cut with
// the rest, to "a." and 253 letters.
test.each([
  ["notes.txt", "notes.txt"],
  ["../../etc/passwd", "_.._etc_passwd"],
  ["a\\b\u0000c?.txt", "a_b_c_.txt"],
  ["invoice\u202Efdp.exe", "invoicefdp.exe"],
  [" .. report.pdf. ", "report.pdf"],
  [" . . ", "download"],
  ["nul", "_nul"],
  ["COM¹ .tar.gz", "_COM¹ .tar.gz"],
  ["console.log", "console.log"],
  [`${"й".repeat(200)}.pdf`, `${"й".repeat(125)}.pdf`],
  [`a.${"b".repeat(300)}`, `a.${"b".repeat(253)}`],
])("%j is saved as %j", (name, safe) => {
  expect(safeFileName(name)).toBe(safe);
});

test("a numbered name keeps its extension and its limit", () => {
  expect(numberedFileName("a b.tar.gz", 2)).toBe("a b.tar (2).gz");
  // The suffix " (10).zip" takes 9 bytes, which leaves 246 for the stem.
  expect(numberedFileName(`${"x".repeat(251)}.zip`, 10)).toBe(`${"x".repeat(246)} (10).zip`);
});

test("saves at the same time and a running download take different names", async () => {
  const folder = newFolder();
  const download = reserveNewPath(folder, "Report.txt");
  // Each call reserves its path before its first await, so "one" gets number 2 and "two" number 3,
  // whichever is written first.
  const saves = ["one", "two"].map((text) => writeNewFile(folder, "report.txt", Buffer.from(text)));
  const names = (await Promise.all(saves)).map((path) => basename(path));
  expect([basename(download), ...names]).toEqual(["Report.txt", "report (2).txt", "report (3).txt"]);
  expect(readFileSync(join(folder, "report (3).txt"), "utf8")).toBe("two");

  releasePath(download);
  // The download never wrote its file, so releasing the path is enough to make the plain name free
  // again.
  expect(basename(reserveNewPath(folder, "report.txt"))).toBe("report.txt");
});

test("nothing is written through a link that leads nowhere", async () => {
  const folder = newFolder();
  // The link's target doesn't exist, yet the link itself occupies the name: the check looks at the
  // link without following it.
  symlinkSync(join(folder, "elsewhere"), join(folder, "a.txt"));
  expect(basename(await writeNewFile(folder, "a.txt", Buffer.from("x")))).toBe("a (2).txt");
});

test.each(["setup.EXE", "run.sh", "Disk.dmg"])("%s is refused", (name) => {
  expect(() => reserveNewPath(newFolder(), name)).toThrow("executable or launcher");
});

test("a path counts as inside by where it really leads", async () => {
  const [root, outside] = [newFolder(), newFolder()];
  mkdirSync(join(root, "deep"));
  writeFileSync(join(root, "deep", "in.txt"), "");
  writeFileSync(join(outside, "out.txt"), "");
  symlinkSync(root, join(outside, "way-in"));
  symlinkSync(outside, join(root, "way-out"));

  // A root that doesn't exist is passed over, and the next one still counts.
  const inside = (path: string) => realPathInside(["/missing", root], path);
  expect(await inside(join(outside, "way-in", "deep", "in.txt"))).toBe(join(root, "deep", "in.txt"));
  expect(await inside(join(root, "way-out", "out.txt"))).toBeNull();
  expect(await inside(`${root}/../${basename(outside)}/out.txt`)).toBeNull();
  // The folder itself is not inside itself.
  expect(await inside(root)).toBeNull();
});
