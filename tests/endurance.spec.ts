import { expect } from "@playwright/test";
import { endure } from "./endurance";
import { enterAsMaya, test } from "./journey";

test("every message stands once in its chat, with its answer, whatever happened on the way", async ({
  context,
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  const { faults } = await endure(context, service, { seed: 1, turns: 40, chats: 2 });
  expect(faults).toEqual([]);
});
