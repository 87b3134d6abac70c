import { expect } from "@playwright/test";
import { endure } from "./endurance";
import { enterAsMaya, test } from "./journey";

// A fault that hits one run in ten must show.
test.describe.configure({ retries: 0 });

test("every message stands once in its chat, with its answer, whatever happened on the way", async ({
  context,
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  const { faults } = await endure(context, service, { seed: 1, turns: 40, chats: 2 });
  expect(faults).toEqual([]);
});
