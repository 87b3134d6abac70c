/*
 * Holds the refusals of three requests in one queue and releases them by hand: the first lets the
 * second go out, and a sign-out before the second ends leaves the third unsent.
 */
import { expect, test, vi } from "vitest";
import { AuthSessionStore } from "~/client/base/session";
import { inTurn } from "./in-turn";

test("a request waits for the one before it, however that ends, and is never sent for a user who has left", async () => {
  const refusals: ((error: Error) => void)[] = [];
  const send = vi.fn(() => new Promise((_, reject) => refusals.push(reject)));
  const answers = Promise.allSettled([1, 2, 3].map(() => inTurn("/v1/notes/1", send)));
  // The first finds no earlier turn, so `inTurn` sends it synchronously.
  expect(send).toHaveBeenCalledTimes(1);
  refusals[0]?.(new Error("refused"));
  await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(2));
  AuthSessionStore.getState().signOut();
  refusals[1]?.(new Error("refused"));
  expect((await answers)[2]).toMatchObject({ reason: { name: "AbortError" } });
  expect(send).toHaveBeenCalledTimes(2);
});
