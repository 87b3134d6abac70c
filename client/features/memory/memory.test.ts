/*
 * Checks what the memory page computes, without rendering it: search, rights, the preview in a
 * question, the layout of the map and its zooming and panning. `memory` makes an entry from the
 * fields that matter to a test, and `mapOf` sends counted categories through grouping and layout.
 * Several expectations are exact distances, so a changed spacing in the layout has to be changed
 * here as well.
 */
import { expect, test } from "vitest";
import type { CircleCapability } from "~/client/shared/circle/access";
import { memoryRights } from "./deeds/memory-rights";
import { memoryPreview } from "./dialogs/memory-values";
import { filterMemories, groupMemoriesByCategory } from "./entries/memory-entries";
import { layoutMemoryMap } from "./map/layout-map";
import { boxInWindow, withInSight, zoomedAt } from "./map/map-view";
import type { Memory, MemoryCategory } from "./memory-api";

/**
 * With no fields it is an empty general memory, which the searches below must leave out.
 */
const memory = (fields: Partial<Memory>): Memory => ({
  id: "m",
  content: "",
  category: "general",
  ...fields,
});

const person = memory({
  id: "p",
  category: "contact",
  content: "Client, Al Barsha",
  contact: { name: "Huda Nasser", identities: [{ kind: "phone", value: "+971500000179" }] },
});
/**
 * It belongs to `person` through `subject_id`, yet a search for the name finds the person alone.
 */
const fact = memory({ id: "f", category: "contact", subject_id: "p", content: "Берёт чёрный чай" });

test.each([
  ["nasser", undefined, ["p"]],
  ["500000179", undefined, ["p"]],
  [" ЧЕРНЫЙ", undefined, ["f"]],
  ["", "contact", ["p", "f"]],
  ["чай", "general", []],
] as const)("searching %j in %s finds %j", (query, category, found) => {
  // The third query differs from the stored word by a space, by capitals and by е in place of ё,
  // and still matches. The last one matches the text of `fact` but not its category: both
  // conditions have to hold.
  expect(filterMemories([person, fact, memory({})], query, category).map(({ id }) => id)).toEqual(found);
});

// Each row ends with the deeds for a contact, for a memory about that contact and for a general
// memory, in this order. In the second row, whoever may write is still offered nothing for the
// memory about a contact.
test.each([
  [
    "the owner",
    ["owner", "memory.write", "contacts.view"],
    ["open delete", "edit delete", "keep edit delete"],
  ],
  ["who may write", ["memory.write", "contacts.view"], ["open", "", "edit delete"]],
  ["who may look", ["contacts.view"], ["open", "", ""]],
  ["who may not see people", ["memory.write"], ["", "", "edit delete"]],
] as const)("%s is offered what the space allows", (_, capabilities, deeds) => {
  // `includes` on a list of literals takes only those literals, hence the widening to strings.
  const { deedsFor } = memoryRights((one: CircleCapability) =>
    (capabilities as readonly string[]).includes(one),
  );
  const changed = memory({ by: { name: "Lina" } });
  expect([person, fact, changed].map((one) => deedsFor(one).join(" "))).toEqual(deeds);
});

test("a question shows the beginning of a long memory", () => {
  // One emoji takes two UTF-16 units, so this text has a length of 160. The limit of 80 counts
  // whole characters, or the cut would come after 40 of them.
  expect(memoryPreview("🙂".repeat(80))).toBe("🙂".repeat(80));
  expect(memoryPreview("🙂".repeat(81))).toBe(`${"🙂".repeat(80)}…`);
});

/**
 * The category is part of each identifier, so that entries of different categories don't share
 * one.
 */
const mapOf = (...counts: [MemoryCategory, number][]) =>
  layoutMemoryMap(
    groupMemoriesByCategory(
      counts.flatMap(([category, count]) =>
        Array.from({ length: count }, (_, index) => memory({ id: `${category} ${index}`, category })),
      ),
    ),
  );
const rounded = ({ x, y }: { x: number; y: number }) => [Math.round(x), Math.round(y)];

test("a single memory stands straight above its category and the middle", () => {
  const { width, height, centre, categories, entries } = mapOf(["project", 1]);
  expect([width, height]).toEqual([300, 910]);
  // All three share x = 150, half the width. The category stands 760 − 340 = 420 above the middle,
  // and the memory 210 further up, at 630.
  expect([centre, ...categories, ...entries].map(rounded)).toEqual([
    [150, 760],
    [150, 340],
    [150, 130],
  ]);
});

test("memories fan out to both sides, and go on behind when a ring is full", () => {
  const three = mapOf(["general", 3]);
  expect(three.width).toBeCloseTo(583.9, 1);
  const [middle, clockwise, other] = three.entries.map(({ x }) => x);
  // Only the sides are compared: the second memory lies to the right of the first and the third to
  // its left.
  expect([Math.sign(Number(clockwise) - Number(middle)), Math.sign(Number(other) - Number(middle))]).toEqual([
    1, -1,
  ]);

  const { centre, entries } = mapOf(["general", 12]);
  const distances = entries.map(({ x, y }) => Math.round(Math.hypot(x - centre.x, y - centre.y)));
  // Eleven fill the ring at 630, and the twelfth goes 156 further out.
  expect(distances).toEqual([...Array(11).fill(630), 786]);
});

test("among hundreds no two touch", () => {
  const { entries } = mapOf(
    ["personal", 90],
    ["contact", 300],
    ["preference", 4],
    ["project", 200],
    ["general", 60],
  );
  // `slice` makes sure that each pair is compared once and none with itself. Two entries touch if
  // they are closer than 154 both across and down; enough room in one direction will do.
  const touching = entries.filter((one, index) =>
    entries
      .slice(index + 1)
      .some((other) => Math.abs(one.x - other.x) < 154 && Math.abs(one.y - other.y) < 154),
  );
  expect(touching).toEqual([]);
});

test("zooming stops at its ends and keeps what is under the pointer", () => {
  const pointer = { x: 300, y: 200 };
  const before = { tx: -40, ty: 25, scale: 2.4 };
  const after = zoomedAt(before, pointer, 9);
  expect(after.scale).toBe(2.5);
  const under = ({ tx, ty, scale }: typeof before) => [(pointer.x - tx) / scale, (pointer.y - ty) / scale];
  // Under the pointer lies (340 / 2.4, 175 / 2.4), about (142, 73). The shift has to follow the
  // scale that was reached, 2.5, and not the one asked for, or this point would slip away.
  expect(under(after).map(Math.round)).toEqual(under(before).map(Math.round));
  expect(zoomedAt(before, pointer, 0.01).scale).toBe(0.35);
});

test("a node comes into sight by the shortest way, or stays where it is", () => {
  const window = { width: 800, height: 600 };
  const view = { tx: 0, ty: 0, scale: 1 };
  expect(withInSight(view, { x: 400, y: 300 }, 140, window)).toEqual(view);
  const { left, top } = boxInWindow(
    withInSight(view, { x: 2000, y: 300 }, 140, window),
    { x: 2000, y: 300 },
    140,
  );
  // The point is the node's middle, so its top is 300 − 140 / 2 = 230. That it stays there shows
  // that only the sideways position was changed.
  expect([left + 140 <= 800, top]).toEqual([true, 230]);

  // On a phone, the button for the rest floats this far above the lower edge.
  const low = { x: 200, y: 700 };
  // Unmoved, the node would end at 700 + 28.5 = 728.5. That is inside the window of 735 but below
  // the limit of 629, so the view has to move.
  const onPhone = boxInWindow(withInSight(view, low, 57, { width: 390, height: 735 }), low, 57);
  expect(onPhone.top + onPhone.height).toBeLessThanOrEqual(735 - 106);
});
