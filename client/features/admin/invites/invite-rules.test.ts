/*
 * Checks which status and closing action follow from a code's record, and what the form accepts
 * and turns into a draft. Statuses and presets are worked out against a fixed moment, so the day
 * of the run doesn't matter to them. The date cases of the schema are built from the real clock
 * instead, since the schema is handed no moment.
 */
import { expect, test } from "vitest";
import { addDays } from "~/client/shared/times";
import { inviteDraftFromForm, inviteFormSchema, newInviteForm } from "./invite-form";
import { inviteEndAction, inviteStatus } from "./invite-rules";

const now = Date.parse("2026-10-14T10:20:00Z");
const before = "2026-10-10T00:00:00Z";
const longBefore = "2026-10-01T00:00:00Z";
const later = "2026-11-01T00:00:00Z";

const invite = {
  code: "K7Q2-MD4R",
  uses: 0,
  max_uses: 3,
  used_by_all: [],
  expires_at: null,
  revoked_at: null,
  note: "",
  created_at: longBefore,
};

// Unless a code was revoked, a past end outranks a full count. After a revocation the full count
// comes first, and the end matters only if it had passed by then: ended on the 1st and revoked on
// the 10th is expired, the other way round is revoked.
test.each([
  ["active", "delete", {}],
  ["active", "revoke", { uses: 1, expires_at: later }],
  ["full", "delete", { uses: 3 }],
  ["expired", "delete", { uses: 3, expires_at: before }],
  ["revoked", "delete", { revoked_at: longBefore, expires_at: before }],
  ["expired", "delete", { revoked_at: before, expires_at: longBefore }],
  ["full", "delete", { uses: 3, revoked_at: before, expires_at: longBefore }],
] as const)("a code is %s, and one can %s it: %o", (status, action, change) => {
  const changed = { ...invite, ...change };
  expect(inviteStatus(changed, now)).toBe(status);
  expect(inviteEndAction(changed, status)).toBe(action);
});

test.each([
  [{ uses: "custom", customUses: " 7 " }, null],
  [{ uses: "custom", customUses: "0" }, "admin:invites.usesRange"],
  [{ uses: "custom", customUses: "101" }, "admin:invites.usesRange"],
  [{ uses: "custom", customUses: "2.5" }, "admin:invites.usesRange"],
  [{ uses: "custom", customUses: " " }, "admin:invites.usesRange"],
  [{ expiry: "date" }, "admin:invites.pickDate"],
  [{ expiry: "date", date: new Date() }, "admin:invites.expiryInPast"],
  [{ expiry: "date", date: addDays(new Date(), 1) }, null],
  [{ note: "x".repeat(201) }, "admin:invites.noteTooLong"],
] as const)("a new code with %o is refused with %s", (change, refusal) => {
  const { error } = inviteFormSchema.safeParse({ ...newInviteForm, ...change });
  // Only the first issue is compared. A form that passes has no error, which becomes null.
  expect(error?.issues[0]?.message ?? null).toBe(refusal);
});

test("a code of seven days ends by the service's calendar, one with a date on that day", () => {
  const draft = (change: object) => inviteDraftFromForm({ ...newInviteForm, ...change }, now).expires_at;
  // Seven times 24 hours after 10:20 UTC on the 14th is still the 21st in UTC.
  expect(draft({ expiry: "7d" })).toBe("2026-10-21");
  // Months count from 0, so 11 is December.
  expect(draft({ expiry: "date", date: new Date(2026, 11, 1) })).toBe("2026-12-01");
});
