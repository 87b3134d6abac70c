/*
 * Checks that the time limit ends a call although a child of the program holds its output open,
 * which delays "close".
 */
import { expect, test, vi } from "vitest";
import { captureArguments, runSidecar } from "./sidecar";
import { provideTestPrograms } from "./testing/programs";

vi.mock("electron", () => import("~/desktop/main/testing/fake-electron"));

test("the time limit of a program also holds when another one keeps its output open", async () => {
  provideTestPrograms();
  expect(await runSidecar("capture", captureArguments([103]), 1_000)).toMatchObject({ code: null });
});
