/*
 * Runs the wait for the service against scripted answers on a fake clock, and checks what it
 * resolves to and whether listeners hear of the return. Even a 401 counts as an answer, while 502
 * and 503 count as none.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { awaitService, onServiceBack } from "./outage";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test.each([
  { name: "one request that got no answer is no outage", answers: [401], isOutage: false },
  { name: "a service that starts anew", answers: ["unreachable", "unreachable", 200], isOutage: true },
  { name: "a gateway that answers in its place", answers: [502, 503, 200], isOutage: true },
])("$name", async ({ answers, isOutage }) => {
  const fetch = vi.fn();
  for (const status of answers) {
    if (typeof status === "number") fetch.mockResolvedValueOnce(new Response(null, { status }));
    else fetch.mockRejectedValueOnce(new TypeError("Failed to fetch"));
  }
  vi.stubGlobal("fetch", fetch);
  const onBack = vi.fn();
  const stop = onServiceBack(onBack);
  // Both callers must share one round of requests: with 502, 503 and 200 there are three fetches,
  // not six, and one call of onBack.
  const questions = Promise.all([awaitService(), awaitService()]);
  await vi.runAllTimersAsync();
  expect(await questions).toEqual([isOutage, isOutage]);
  expect(fetch).toHaveBeenCalledTimes(answers.length);
  expect(onBack).toHaveBeenCalledTimes(isOutage ? 1 : 0);
  stop();
});
