/*
 * Checks the recap's tiles and the parts of its story with small inputs whose results can be
 * worked out by hand: the deck, clock, stage, ring, dust, colours, share layout and delivery.
 * Time, the sharing environment and saving are passed in as plain values and functions, so no test
 * waits for a real clock or opens a share sheet.
 */
import { describe, expect, it, test, vi } from "vitest";
import { buildRecapTiles, lastTileSpan } from "../page/recap-tiles";
import type { Recap, RecapLine } from "../recap-api";
import { buildWrappedDeck } from "./deck";
import { readRingParts, ringRadius } from "./ring";
import { seededRandom, wrappedDust } from "./seeded";
import { deliverSharePicture } from "./share-delivery";
import { shareLayout, WRAPPED_SHARE_SIZE } from "./share-layout";
import { fitWrappedStage, splitSegments } from "./stage";
import { countUp, createStoryClock } from "./story-clock";
import { withAlpha } from "./story-colours";

const line = (id: string, count: number, change: number | null = null): RecapLine => ({
  id,
  count,
  change,
  items: [],
  more: 0,
});

/**
 * Only the month, lines and tip vary. The total of 7 is fixed and isn't the sum of the lines.
 */
const recapOf = (month: string, lines: RecapLine[], tip: Recap["tip"] = null): Recap => ({
  id: month,
  month,
  months: [{ month }],
  previous_month: null,
  total: 7,
  partial: false,
  joined_on: null,
  since: `${month}-01`,
  timezone: "Asia/Dubai",
  lines,
  tip,
  wrapped: true,
  complete: true,
  opened_at: null,
  dismissed_at: null,
  tip_kept_at: null,
});

test("messages read are the sum of what is known of their three kinds", () => {
  // The three kinds give 4 + 3 + 2 = 9, and the known changes 2 - 5 = -3; the null is left out.
  // The 99s show that the line's own figures aren't used.
  const tiles = buildRecapTiles([
    line("messages_read", 99, 99),
    line("mail_read", 4, 2),
    line("group_messages_read", 3),
    line("chat_messages_read", 2, -5),
  ]);
  expect(tiles.at(-1)).toMatchObject({ id: "messages_read", count: 9, change: -3 });
  expect(tiles[0]).toMatchObject({ id: "acted_on", count: 0, change: null });
});

test.each([
  [5, 2, 2],
  [5, 3, 2],
  [4, 2, 1],
  [4, 3, 3],
  [1, 3, 3],
])("the last of %i tiles in %i columns is %i wide", (tiles, columns, span) => {
  // The last tile fills what is left of its row: five tiles in three columns leave two in the
  // second row, so the last one takes two columns.
  expect(lastTileSpan(tiles, columns)).toBe(span);
});

test("a story tells only what happened, and gives a tip that leads somewhere", () => {
  const tip = { setting: "proactive_level_replies", category: "replies", dismissed: 3 };
  const kinds = (recap: Recap) => buildWrappedDeck(recap).slides.map(({ kind }) => kind);
  expect(kinds(recapOf("2026-01", []))).toEqual(["intro", "total"]);
  // The lines come in the other order than the slides, so this also checks that the deck keeps an
  // order of its own.
  expect(kinds(recapOf("2026-12", [line("chat_messages_read", 1), line("acted_on", 2)], tip))).toEqual([
    "intro",
    "acted",
    "read",
    "tip",
    "total",
  ]);
  // The same tip with another setting gets no slide.
  expect(kinds(recapOf("2026-12", [], { ...tip, setting: "group_digest_chats" }))).toEqual([
    "intro",
    "total",
  ]);
});

describe("the clock of a slide", () => {
  it("leaves out its pauses, also one in which the slide began", () => {
    // Paused at 1400, the clock stays at 400 whatever follows. The restart at 6400 moves both the
    // start and the pause there; ending the pause at 6500 moves the start on by 100, so at 6530
    // just 30 have passed.
    let now = 1000;
    const clock = createStoryClock(() => now);
    now += 400;
    clock.setPaused(true);
    now += 5000;
    expect(clock.elapsed()).toBe(400);
    clock.restart();
    now += 100;
    clock.setPaused(false);
    now += 30;
    expect(clock.elapsed()).toBe(30);
  });

  it.each([
    [400, 0],
    [1000, 875],
    [1500, 1000],
    [9000, 1000],
  ])("after %i ms a number has counted to %i", (elapsed, shown) => {
    // At 1000 ms half of the window is over: 1 - 0.5 ** 3 = 0.875, so 875. Before the window
    // progress is held at 0, after it at 1.
    expect(countUp(1000, elapsed, [500, 1000])).toBe(shown);
  });
});

test.each([
  [{ width: 390, height: 844 }, "portrait", 1],
  [{ width: 800, height: 600 }, "landscape", 800 / 1440],
  [{ width: 0, height: 0 }, "landscape", 1],
])("a window of %j shows the %s stage", (window, layout, scale) => {
  // For 800 by 600 the width is the tighter side: 800 / 1440 is less than 600 / 810. A window
  // without a size would give a scale of 0, and gets 1 instead.
  expect(fitWrappedStage(window)).toMatchObject({ layout, scale });
});

test("the bars of four slides share the stage's width", () => {
  // The insets take 28 and the three gaps 12, which leaves 350 for four bars of 87.5. Each starts
  // 91.5 after the one before, and the last ends at 376, an inset short of 390.
  const bars = splitSegments(4, 390, { inset: 14, gap: 4 });
  expect(bars.map(({ x }) => x)).toEqual([14, 105.5, 197, 288.5]);
  expect(bars[0]?.width).toBe(87.5);
});

test("the smallest part of the ring is still drawn, and a single one is all of it", () => {
  const parts = readRingParts([
    { id: "mail", count: 2000 },
    { id: "groups", count: 0 },
    { id: "chats", count: 10 },
  ]);
  // A count of 0 gets no part at all, while 10 beside 2000 keeps a length above zero.
  expect(parts.map(({ id }) => id)).toEqual(["mail", "chats"]);
  expect(parts[1]?.length).toBeGreaterThan(0);
  expect(readRingParts([{ id: "mail", count: 9 }])).toEqual([
    { id: "mail", count: 9, length: 2 * Math.PI * ringRadius, turn: -90 },
  ]);
});

test("a month's dust is the same on every device", () => {
  // These are exact values on purpose: any change to the generator's arithmetic would move every
  // grain, and shows up here first.
  expect([0, 1].map((seed) => seededRandom(seed)())).toEqual([0.26642920868471265, 0.6270739405881613]);
  const grains = wrappedDust({ seed: 11, count: 42, x: 20, y: 110, width: 350, height: 420 });
  expect(grains.map(({ kind }) => kind).join("")).toBe("012".repeat(14));
});

test.each([
  ["#c79a5b", 0.5, "#c79a5b80"],
  ["#C79A5B", 2, "#C79A5Bff"],
  ["oklch(0.7 0.1 70)", 0.5, "oklch(0.7 0.1 70)"],
])("%s with an alpha of %d is %s", (colour, alpha, expected) => {
  // Half of 255 is 127.5, rounded to 128, which is 80 in hex. An alpha of 2 is held at 1, and a
  // colour not in six hex digits comes back untouched.
  expect(withAlpha(colour, alpha)).toBe(expected);
});

test("however long the number, the share picture holds it, and stays in balance", () => {
  // The function stands for measuring the number: its width is twice its size here, and five times
  // for the long one, which has to shrink until it just fills the room.
  const short = shareLayout((size) => 2 * size, false);
  const long = shareLayout((size) => 5 * size, false);
  const middle = ({ number }: typeof short) => number.y + number.size / 2;
  expect(5 * long.number.size).toBeCloseTo(long.room);
  expect(middle(long)).toBeCloseTo(middle(short));
  // From right to left the mark keeps its distance from the opposite edge, whatever the number's
  // width.
  const mirrored = shareLayout((size) => size, true);
  expect(mirrored.mark.x).toBeCloseTo(WRAPPED_SHARE_SIZE.width - short.mark.x - short.mark.width);
});

describe("the picture of a month", () => {
  const file = new File([], "orvik-wrapped-2026-09.png");
  // Makes a share function that rejects with an error of the given name, as a browser's own share
  // errors are told apart by name.
  const refused = (name: string) => () => Promise.reject(Object.assign(new Error(name), { name }));
  // The one environment in which sharing works; each case below changes a single property of it.
  const phone = { isDesktop: false, isTouched: true, canShare: () => true, share: async () => {} };

  it.each([
    ["goes to the share sheet of a phone", phone, "shared"],
    ["is forgotten when the sheet is closed", { ...phone, share: refused("AbortError") }, "cancelled"],
    ["is saved where the system refuses", { ...phone, share: refused("NotAllowedError") }, "saved"],
    ["is saved where files can't be shared", { ...phone, canShare: () => false }, "saved"],
    ["is saved for whoever has a mouse", { ...phone, isTouched: false }, "saved"],
    ["is saved on the desktop", { ...phone, isDesktop: true }, "saved"],
  ])("%s", async (_case, environment, outcome) => {
    const save = vi.fn(async () => {});
    expect(await deliverSharePicture(file, environment, save)).toBe(outcome);
    // A closed sheet must not save the picture behind the user's back, so only "saved" may call
    // this.
    expect(save).toHaveBeenCalledTimes(outcome === "saved" ? 1 : 0);
  });

  it("says so when the sheet fails otherwise", async () => {
    // Neither a closed sheet nor a refusal, so the error has to reach the caller.
    const broken = { ...phone, share: refused("DataError") };
    await expect(deliverSharePicture(file, broken, async () => {})).rejects.toThrow("DataError");
  });
});
