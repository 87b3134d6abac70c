/*
 * Runs the real writer against a stubbed platform and reads from a shared list which writes went
 * through, and in which order. One writer and one store serve all tests, so each begins signed out
 * with nothing left to write.
 */
import { beforeEach, expect, it, vi } from "vitest";
import { AuthSessionStore } from "~/client/base/session";
import { startSessionWriter } from "./writer";

const written: unknown[] = [];
let nextWrite: () => Promise<void>;

vi.stubGlobal("platform", {
  auth: {
    setSession: ({ token }: { token: string }) => nextWrite().then(() => written.push(token)),
    clearSession: () => nextWrite().then(() => written.push("cleared")),
  },
});
vi.stubGlobal("console", { ...console, error: () => undefined });

const { flush } = startSessionWriter();
const { setSession, setPersistSession, signOut } = AuthSessionStore.getState();
const signIn = (token: string) => setSession({ token, refreshToken: "r" });

beforeEach(async () => {
  nextWrite = () => Promise.resolve();
  signOut();
  await flush();
  // Emptied only after the flush, since the sign-out may have been written as well.
  written.length = 0;
});

it("writes the last state of a task once, and what changes meanwhile after it", async () => {
  signIn("first");
  setPersistSession(true);
  signIn("second");
  // The snapshot is taken at once, with "second" in it; "third" comes later and costs the same
  // flush another round.
  const done = flush();
  signIn("third");
  await done;
  expect(written).toEqual(["second", "third"]);
});

it("keeps nothing of a session that is not to be remembered", async () => {
  setPersistSession(false);
  signIn("first");
  await flush();
  expect(written).toEqual(["cleared"]);
});

it("tells of a failed write and goes on with the next", async () => {
  nextWrite = () => Promise.reject(new Error("disk full"));
  signIn("first");
  await expect(flush()).rejects.toThrow("disk full");
  nextWrite = () => Promise.resolve();
  signIn("second");
  await flush();
  expect(written).toEqual(["second"]);
});
