/*
 * Builds Maya's sample mails at a fixed moment and checks their number, ids and dates.
 */
import { expect, test } from "vitest";
import { createClock } from "~/service/core/clock";
import { cast } from "~/service/sample/cast";
import { sampleMails } from "./sample";

test("two full mailboxes, in which no mail is taken for another or comes from the future", () => {
  const now = "2026-10-14T10:20:00+04:00";
  const mails = sampleMails(createClock(new Date(now)))(cast.maya.id);
  expect(mails.length).toBeGreaterThan(1900);
  // Ids come from subject and index, so two conversations with the same subject would fail here.
  expect(new Set(mails.map(({ id }) => id)).size).toBe(mails.length);
  expect(mails.filter(({ date }) => Date.parse(date) > Date.parse(now))).toEqual([]);
});
