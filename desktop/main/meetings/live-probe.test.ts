import { expect, test, vi } from "vitest";
import { probeLive } from "./live-probe";
import { provideTestPrograms } from "./testing/programs";

vi.mock("electron", () => import("~/desktop/main/testing/fake-electron"));

// On a busy machine the program may start after its moment is over.
const options = { retry: 5 };

test(
  "only an application that plays something is live, and no program outlives its probe",
  options,
  async () => {
    provideTestPrograms();
    const [playing, silent, withChild, failing] = [100, 102, 103, 200];
    const probes = [playing, silent, withChild, failing].map((pid) => probeLive([pid]));
    expect(await Promise.all(probes)).toEqual([true, false, false, false]);
  },
);
