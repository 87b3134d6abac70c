/*
 * Steps through several quits in faked time. The set of unfinished writes and the deadline are
 * module state, so each step builds on the one before.
 */
import { app } from "electron";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { finishBeforeQuit, holdQuitForFiles } from "./quit-hold";

vi.mock("electron", () => import("~/desktop/main/testing/fake-electron"));

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

function quit() {
  const preventDefault = vi.fn();
  holdQuitForFiles({ preventDefault });
  return preventDefault.mock.calls.length > 0 ? "held" : "quits";
}

test("the quit waits for what is being written, but not for ever", async () => {
  expect(quit()).toBe("quits");
  const write = (ms: number) => finishBeforeQuit(new Promise((resolve) => setTimeout(resolve, ms)));
  void write(1_000);
  expect(quit()).toBe("held");
  // Begun after the quit was held, and still waited for: the end comes at 1,200 ms, not at 1,000.
  void write(1_200);
  await vi.advanceTimersByTimeAsync(1_199);
  expect(app.quit).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(app.quit).toHaveBeenCalledOnce();
  expect(quit()).toBe("quits");

  // The deadline of 1,500 ms from the first held quit still stands. At 1,200 ms this long write
  // can hold the quit for 300 more.
  void write(5_000);
  expect(quit()).toBe("held");
  await vi.advanceTimersByTimeAsync(300);
  expect(app.quit).toHaveBeenCalledTimes(2);
  expect(quit()).toBe("quits");
});
