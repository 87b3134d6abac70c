/*
 * Pins down how a scan record becomes counts by kind and rows by account. Both tests spread or
 * pass the same empty record and change just the fields they are about.
 */
import { expect, test } from "vitest";
import { firstScanRows, summariseFindings } from "./findings";

const nothing = { state: "running", sources: [], kinds: [], total_found: 0, shown: 0 };

test("findings are told by kind, and what has no kind of its own only counts", () => {
  // The 3 and 2 both become "unanswered", which makes 5. The 9 birthdays have no kind here and
  // show up just in the total: 3 + 9 + 2 + 1 + 0 = 15. The commitment with 0 drops out, and "bill"
  // comes first although it is listed later.
  const kinds = [
    { kind: "needs_reply", total_found: 3 },
    { kind: "birthday", total_found: 9 },
    { kind: "follow_up", total_found: 2 },
    { kind: "bill", total_found: 1 },
    { kind: "commitment", total_found: 0 },
  ];
  expect(summariseFindings({ ...nothing, kinds, total_found: 15, shown: 10 })).toEqual({
    total: 15,
    shown: 10,
    byKind: [
      { kind: "bill", count: 1 },
      { kind: "unanswered", count: 5 },
    ],
  });
});

test("an account that the scan doesn't name is left out once it names any", () => {
  const connected = new Set(["telegram"] as const);
  const rowsOf = (record: typeof nothing) =>
    firstScanRows(["google", "telegram", "notion"], connected, record).map(({ provider, state }) => [
      provider,
      state,
    ]);
  // With no sources named yet, the connected set decides. Notion is no scanned account and gets no
  // row.
  expect(rowsOf(nothing)).toEqual([
    ["telegram", "queued"],
    ["google", "skipped"],
  ]);
  // Telegram is connected, yet skipped, since the scan now names a source and it isn't that one.
  const sources = [{ source: "gmail" as const, state: "running" as const, read: 12, found: undefined }];
  expect(firstScanRows(["google", "telegram"], connected, { ...nothing, sources })).toMatchObject([
    { provider: "google", state: "running", read: 12 },
    { provider: "telegram", state: "skipped" },
  ]);
});
