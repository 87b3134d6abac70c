/*
 * Checks how proposals become waiting drafts and how edited forms become changes again. The cases
 * cover whose name a mail shows, how recipients are split and which event fields are sent after an
 * edit.
 */
import { afterEach, expect, test } from "vitest";
import { draftChanges } from "~/client/features/proposals/prepared-draft";
import type { Proposal, ProposalAction } from "~/client/features/proposals/proposals-api";
import { toWaitingDraft, waitingEvent, waitingEventValues, waitingMailSchema } from "./waiting-drafts";

const zone = process.env.TZ;
afterEach(() => {
  process.env.TZ = zone;
});

/**
 * Fills in only what the reader needs. `attachments` must be a list, since a mail's files are
 * mapped from it, and the cast covers the fields left out.
 */
function draftOf(evidence: object, action: Partial<ProposalAction>) {
  const proposal = { id: "p", kind: "circle_draft", evidence, actions: [{ attachments: [], ...action }] };
  return toWaitingDraft(proposal as unknown as Proposal);
}

test.each([
  [
    "the owner's name for the same address",
    { to: "Anna", address: "ANNA@x.org" },
    '"Lind, Anna" <anna@x.org>',
    "Anna",
  ],
  [
    "the address that was changed since",
    { to: "Anna", address: "anna@x.org" },
    "omar@x.org, anna@x.org",
    "omar@x.org",
  ],
])("a mail's recipient is %s", (_, evidence, to, recipient) => {
  expect(draftOf({ draft: "mail", ...evidence }, { to })).toMatchObject({ recipient });
});

test("a name with a comma is one recipient", () => {
  const before = { to: "", cc: "", bcc: "", subject: "", body: "Hello" };
  const accepts = (to: string) => waitingMailSchema(before).safeParse({ ...before, to }).success;
  expect(['"Lind, Anna" <anna@x.org>, omar@x.org', "Lind, Anna <anna@x.org>", " "].map(accepts)).toEqual([
    true,
    false,
    false,
  ]);
});

// The title and times come from `before`, the location from the action. 08:00 UTC is 10:00 in
// Berlin's summer time; moving the start to 10:30 carries the end along to 11:00, so the hour's
// length stays. Title and location are absent from the changes because nobody touched them.
test("a changed event keeps what nobody touched", () => {
  process.env.TZ = "Europe/Berlin";
  const before = {
    title: "Fitting",
    start: "2026-10-23T08:00:00Z",
    end: "2026-10-23T09:00:00Z",
    all_day: false,
  };
  const draft = draftOf(
    { draft: "event_update", before },
    { event: { location: "Studio" } as ProposalAction["event"] },
  );
  if (draft?.kind !== "event_update") throw new Error("The draft can't be read.");
  const values = waitingEventValues(draft.event);
  expect(values).toMatchObject({ title: "Fitting", startTime: "10:00", location: "Studio" });
  expect(draftChanges(draft.event, waitingEvent(draft.event, { ...values, startTime: "10:30" }))).toEqual({
    start: "2026-10-23T10:30:00+02:00",
    end: "2026-10-23T11:00:00+02:00",
    all_day: false,
  });
});

// Start and end lie three days apart, so a start on 30 December must give an end on 2 January,
// across the turn of the year.
test("an event of several days keeps their number", () => {
  const texts = { title: "Fair", location: "", description: "" };
  const event = { ...texts, start: "2026-10-25", end: "2026-10-28", all_day: true };
  const values = { ...waitingEventValues(event), date: "2026-12-30" };
  expect(draftChanges(event, waitingEvent(event, values))).toEqual({
    start: "2026-12-30",
    end: "2027-01-02",
    all_day: true,
  });
});
