/*
 * Checks how the capture program's list of processes becomes a list of meeting applications. The
 * first table goes through listMeetingApps with a test program whose output and exit code come
 * from the environment. The second calls groupApps directly, without any program.
 */
import { expect, test, vi } from "vitest";
import { groupApps, listMeetingApps } from "./meeting-apps";
import { provideTestPrograms } from "./testing/programs";

vi.mock("electron", () => import("~/desktop/main/testing/fake-electron"));
provideTestPrograms();

const zoom = { pid: 5, name: "zoom.us", bundle: "ignored" };

// Bad entries are dropped one by one: pid 0, a missing name and null go, zoom stays. A nonzero
// exit code, a lone object or text that is not JSON empties the whole list.
test.each([
  { output: JSON.stringify([zoom, { pid: 0, name: "zoom.us" }, { pid: 6 }, null]), exitCode: 0, count: 1 },
  { output: JSON.stringify([zoom]), exitCode: 1, count: 0 },
  { output: JSON.stringify(zoom), exitCode: 0, count: 0 },
  { output: "no access", exitCode: 0, count: 0 },
])("the capture program lists $output with code $exitCode", async ({ output, exitCode, count }) => {
  vi.stubEnv("ORVIK_TEST_PROCESSES", output);
  vi.stubEnv("ORVIK_TEST_LIST_EXIT_CODE", String(exitCode));
  const apps = [{ source: "zoom", name: "zoom.us", pids: [5] }];
  expect(await listMeetingApps()).toEqual(apps.slice(0, count));
});

test.each([
  {
    case: "a browser with its helpers is one application",
    names: ["Google Chrome Helper (Renderer)", "Google Chrome", "Finder"],
    apps: [{ source: "meet", name: "Google Chrome", pids: [1, 2] }],
  },
  {
    case: "a helper alone gives its name",
    names: ["Google Chrome Helper (Renderer)"],
    apps: [{ source: "meet", name: "Google Chrome Helper (Renderer)", pids: [1] }],
  },
  {
    case: "meeting applications come before browsers",
    names: ["Safari", "Microsoft Teams (work or school)", "zoom.us", "Яндекс ТЕЛЕМОСТ"],
    apps: [
      { source: "zoom", name: "zoom.us", pids: [3] },
      { source: "teams", name: "Microsoft Teams (work or school)", pids: [2] },
      { source: "telemost", name: "Яндекс ТЕЛЕМОСТ", pids: [4] },
      { source: "meet", name: "Safari", pids: [1] },
    ],
  },
  { case: "a name is matched by whole words", names: ["Archive Utility", "zoom-us", "SafariLink"], apps: [] },
])("$case", ({ names, apps }) => {
  // Process ids follow the position, so the third name has pid 3.
  expect(groupApps(names.map((name, index) => ({ pid: index + 1, name })))).toEqual(apps);
});
