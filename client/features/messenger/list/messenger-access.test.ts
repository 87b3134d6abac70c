/*
 * Checks messengerAccess with one row for each situation: a status query, a chats query, whether
 * Telegram has signed out, and the answer expected. Small helpers build the queries from a common
 * idle state, so a row spells out only what matters to it. The times are small numbers of which
 * just the order counts.
 */
import { expect, test } from "vitest";
import { ApiError } from "~/client/api/errors";
import { type MessengerAccess, messengerAccess } from "./messenger-access";

type Situation = Parameters<typeof messengerAccess>[0];
type Case = [string, Situation["status"], Situation["chats"], Situation["isSignedOut"], MessengerAccess];

const asked = { error: null, isFetching: false, dataUpdatedAt: 0, errorUpdatedAt: 0 };
/**
 * An answer comes at time 1 and a refusal at time 2 unless a row says otherwise, so refused chats
 * are newer than the status by default.
 */
const answered = <Answer>(data: Answer, at = 1) => ({ ...asked, data, dataUpdatedAt: at });
const refused = (status: number, at = 2) => ({
  ...asked,
  data: undefined,
  error: new ApiError(status, "", null),
  errorUpdatedAt: at,
});
const waiting = { ...asked, data: undefined };
const connected = answered({ connected: true });
const unconnected = answered({ connected: false });

// The two 409 rows differ in time alone. With the status at 1 and the refusal at 2, the status may
// be out of date and the result is "checking"; with the status at 3 it is newer than the refusal,
// nothing is being fetched, and the result is "error". An empty list of chats counts as data, so
// it gives "ready".
test.each<Case>([
  ["nothing is known yet", waiting, waiting, false, "checking"],
  ["the status can't be had", refused(500), waiting, false, "error"],
  ["no messenger is connected", unconnected, waiting, false, "connect"],
  ["nobody knows yet why not", unconnected, waiting, undefined, "checking"],
  ["Telegram has signed out, and nothing else is there", unconnected, waiting, true, "reconnect"],
  ["the chats are there", connected, answered([]), true, "ready"],
  ["they are on their way", connected, waiting, false, "ready"],
  ["they can't be had", connected, refused(500), false, "error"],
  ["they can't be renewed", connected, { ...refused(500), data: [] }, false, "ready"],
  ["the connection has ended since the status was asked for", connected, refused(409), false, "checking"],
  ["the status still says the same", answered({ connected: true }, 3), refused(409), false, "error"],
])("%s", (_, status, chats, isSignedOut, access) => {
  expect(messengerAccess({ status, chats, isSignedOut })).toBe(access);
});
