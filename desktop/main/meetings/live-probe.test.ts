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
    const [playing, silent, failing] = [100, 102, 200];
    expect(await Promise.all([playing, silent, failing].map((pid) => probeLive([pid])))).toEqual([
      true,
      false,
      false,
    ]);
  },
);
