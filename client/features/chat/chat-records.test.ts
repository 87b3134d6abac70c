/*
 * Checks that spaceOf reads a new chat's space from its key and a conversation's from its
 * messages, and gives undefined without either.
 */
import { expect, test } from "vitest";
import { type ChatState, draftsIn, emptySession, spaceOf } from "./chat-records";

const circle = { membershipId: "cm_1" };
const written = { id: "m", role: "user", text: "Hello", at: 0, status: "sent", space: circle } as const;
const state: ChatState = {
  drafts: {},
  conversations: {},
  sessions: { known: { ...emptySession, messages: [written] } },
};

// draftsIn(circle) gives "draft:cm_1:", so "draft:cm_1:1" names the circle in its second part.
test.each([
  ["a new chat of the user's own", `${draftsIn("own")}1`, "own"],
  ["a new chat in a circle", `${draftsIn(circle)}1`, circle],
  ["a conversation in which one has written", "known", circle],
  ["any other conversation", "unknown", undefined],
])("%s is in its space, wherever the page is", (_, sessionKey, space) => {
  expect(spaceOf(state, sessionKey)).toEqual(space);
});
