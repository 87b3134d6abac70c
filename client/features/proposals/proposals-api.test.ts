/*
 * Feeds readProposals a mocked answer with broken cards: one without an id is dropped, and an
 * unreadable action stays as a placeholder.
 */
import { expect, it, vi } from "vitest";

/**
 * Created through vi.hoisted because the factory of vi.mock is moved above this module's ordinary
 * variables.
 */
const request = vi.hoisted(() => vi.fn());
vi.mock("~/client/api/request", () => ({ apiMutator: request }));

const { readProposals } = await import("./proposals-api");

it("reads what it can of cards and keeps each action in its place", async () => {
  request.mockResolvedValue([
    { id: "p1", kind: "bill", actions: [null, { kind: "open", url: 7, findings: [{ id: "f" }] }], by: {} },
    { kind: "without an id" },
    { id: "p2", state: "odd", completed: "yes", evidence: [], actions: null },
  ]);
  const [first, second, ...rest] = await readProposals({ state: "recent" });
  expect(first?.actions).toMatchObject([{ kind: "" }, { kind: "open", url: undefined, findings: [] }]);
  expect(second).toMatchObject({ id: "p2", completed: false, evidence: {}, actions: [] });
  expect(rest).toEqual([]);
});
