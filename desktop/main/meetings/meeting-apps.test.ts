import { expect, test, vi } from "vitest";
import { groupApps } from "./meeting-apps";

vi.mock("electron", () => import("~/desktop/main/testing/fake-electron"));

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
  expect(groupApps(names.map((name, index) => ({ pid: index + 1, name })))).toEqual(apps);
});
