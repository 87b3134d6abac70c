/*
 * Checks which message of an album each deed is given.
 */
import { expect, test, vi } from "vitest";
import { messengerMessageSchema } from "~/client/shared/chats/chats-api";
import { deedsFor } from "./message-deeds";

test("an album is forwarded whole, changed where its caption is, and otherwise known by its first picture", () => {
  const [first, second] = [1, 2].map((id) =>
    messengerMessageSchema.parse({ id, out: true, text: id === 2 ? "Both next to the oak" : "" }),
  );
  if (!first || !second) throw new Error("There are two.");
  // Same order as the object that deedsFor returns, so the calls below line up with the deeds by
  // position.
  const deeds = { reply: vi.fn(), forward: vi.fn(), react: vi.fn(), edit: vi.fn(), remove: vi.fn() };
  // Every deed gets the emoji, but only react passes it on.
  for (const act of Object.values(deedsFor([first, second], "all", deeds))) act("🔥");
  expect(Object.values(deeds).map(({ mock }) => mock.calls)).toEqual([
    [[first]],
    [[[1, 2]]],
    [[first, "🔥"]],
    [[second]],
    [[first]],
  ]);
});
