import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { MeetingApp, MeetingSource } from "~/desktop/shared/contracts/meetings";
import { probeLive } from "./live-probe";
import { listMeetingApps } from "./meeting-apps";
import { createMeetingWatcher } from "./watcher";

vi.mock("electron", () => import("~/desktop/main/testing/fake-electron"));
vi.mock("./live-probe");
vi.mock("./meeting-apps", async (original) => ({
  ...(await original<typeof import("./meeting-apps")>()),
  listMeetingApps: vi.fn(),
}));

const appOf = (source: MeetingSource, pid: number): MeetingApp => ({ source, name: source, pids: [pid] });
const offered: MeetingSource[] = [];
let isBusy = false;
const watcher = createMeetingWatcher({
  isBusy: () => isBusy,
  onDetected: ({ source }) => offered.push(source),
});
const minute = 60_000;

beforeEach(() => {
  vi.useFakeTimers();
  vi.mocked(listMeetingApps).mockResolvedValue([appOf("zoom", 1), appOf("teams", 2), appOf("meet", 3)]);
  vi.mocked(probeLive).mockResolvedValue(true);
  watcher.start();
  watcher.start();
});

afterEach(() => {
  watcher.stop();
  vi.advanceTimersByTime(10 * minute);
  offered.length = 0;
  isBusy = false;
});

test("a live call is offered once in five minutes, one in a browser never", async () => {
  await vi.advanceTimersByTimeAsync(7_999);
  expect(offered).toEqual([]);
  await vi.advanceTimersByTimeAsync(1);
  expect(offered).toEqual(["zoom", "teams"]);

  await vi.advanceTimersByTimeAsync(4 * minute);
  watcher.dismiss("zoom");
  await vi.advanceTimersByTimeAsync(2 * minute);
  expect(offered).toEqual(["zoom", "teams", "teams"]);
  await vi.advanceTimersByTimeAsync(4 * minute);
  expect(offered).toEqual(["zoom", "teams", "teams", "zoom"]);
});

test("nothing is offered for a silent call, nor once a recording has started", async () => {
  vi.mocked(probeLive).mockImplementation(async ([pid]) => pid === 2);
  await vi.advanceTimersByTimeAsync(8_000);
  expect(offered).toEqual(["teams"]);

  vi.mocked(probeLive).mockImplementation(async () => {
    isBusy = true;
    return true;
  });
  await vi.advanceTimersByTimeAsync(10 * minute);
  expect(offered).toEqual(["teams"]);
});
