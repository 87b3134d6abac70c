import type { CountedCard } from "./counted-cards";

type Rates = { accepted: number; dismissed: number };

type Habit = {
  kind: string;
  /** How likely somebody gets one on a day. */
  chance: number;
  /** What became of them two months before the start, and what becomes of them now. */
  first: Rates;
  latest: Rates;
  doneForYou?: number;
  undone?: number;
  /** Why most are dismissed. */
  reason: NonNullable<CountedCard["reason"]>;
};

// biome-ignore format: reads best as a table
const habits: readonly Habit[] = [
  { kind: "needs_reply", chance: 0.42, first: { accepted: 0.27, dismissed: 0.31 }, latest: { accepted: 0.64, dismissed: 0.1 }, doneForYou: 0.03, undone: 0.02, reason: "already_done" },
  { kind: "meeting_prep", chance: 0.28, first: { accepted: 0.3, dismissed: 0.24 }, latest: { accepted: 0.52, dismissed: 0.12 }, doneForYou: 0.12, reason: "not_relevant" },
  { kind: "follow_up", chance: 0.2, first: { accepted: 0.22, dismissed: 0.37 }, latest: { accepted: 0.47, dismissed: 0.18 }, doneForYou: 0.02, undone: 0.03, reason: "already_done" },
  { kind: "commitment", chance: 0.16, first: { accepted: 0.58, dismissed: 0.1 }, latest: { accepted: 0.36, dismissed: 0.27 }, undone: 0.02, reason: "wrong_person" },
  { kind: "brief", chance: 0.15, first: { accepted: 0.62, dismissed: 0.06 }, latest: { accepted: 0.66, dismissed: 0.05 }, reason: "not_relevant" },
  { kind: "contact_details", chance: 0.13, first: { accepted: 0.16, dismissed: 0.28 }, latest: { accepted: 0.34, dismissed: 0.14 }, doneForYou: 0.34, undone: 0.03, reason: "unspecified" },
  { kind: "deadline", chance: 0.11, first: { accepted: 0.37, dismissed: 0.14 }, latest: { accepted: 0.37, dismissed: 0.14 }, doneForYou: 0.04, reason: "not_relevant" },
  { kind: "conflict", chance: 0.09, first: { accepted: 0.44, dismissed: 0.2 }, latest: { accepted: 0.7, dismissed: 0.08 }, doneForYou: 0.06, undone: 0.04, reason: "already_done" },
  { kind: "leave_by", chance: 0.08, first: { accepted: 0.2, dismissed: 0.2 }, latest: { accepted: 0.32, dismissed: 0.16 }, reason: "other" },
  { kind: "keep_in_touch", chance: 0.06, first: { accepted: 0.26, dismissed: 0.3 }, latest: { accepted: 0.08, dismissed: 0.58 }, reason: "not_relevant" },
  { kind: "birthday", chance: 0.04, first: { accepted: 0.5, dismissed: 0.1 }, latest: { accepted: 0.4, dismissed: 0.2 }, reason: "not_relevant" },
  { kind: "renewal_30", chance: 0.02, first: { accepted: 0.48, dismissed: 0 }, latest: { accepted: 0.55, dismissed: 0 }, reason: "unspecified" },
];

/** The cards that somebody saw before the service's records begin, the same ones at each start. */
export function earlierCards(
  accountId: string,
  { from, until }: { from: number; until: number },
): CountedCard[] {
  const person = Number.parseInt(accountId.slice(0, 8), 16);
  const days = Array.from({ length: Math.max(0, until - from) }, (_, place) => from + place);
  return days.flatMap((day) =>
    habits.flatMap((habit, place) => {
      const draw = (turn: number) => fraction(person, day, place, turn);
      return draw(0) < habit.chance ? earlierCard(habit, day, draw) : [];
    }),
  );
}

function earlierCard(habit: Habit, day: number, draw: (turn: number) => number): CountedCard {
  const outcome = pick(chancesOf(habit, -day), draw(1)) ?? "expired";
  const reason = draw(2) < 0.6 ? habit.reason : (pick(otherReasons, draw(3)) ?? "other");
  return {
    kind: habit.kind,
    day,
    outcome,
    ...(outcome === "dismissed" && { reason }),
    isDelivered: draw(4) < 0.2,
    isTakenBack: outcome === "undone" && draw(5) < 0.5,
  };
}

const otherReasons = [
  ["not_relevant", 0.4],
  ["already_done", 0.25],
  ["unspecified", 0.2],
  ["wrong_person", 0.1],
] as const;

/** Some of the latest cards are still open. What is left has expired. */
function chancesOf({ first, latest, doneForYou = 0, undone = 0 }: Habit, age: number) {
  const open = age < 7 ? 0.14 : age < 14 ? 0.04 : 0;
  const snoozed = open / 2;
  const settled = 1 - open - snoozed;
  const progress = Math.max(0, 1 - age / 56);
  const rate = (name: keyof Rates) => first[name] + (latest[name] - first[name]) * progress;
  const rest = 1 - rate("accepted") - rate("dismissed") - doneForYou - undone;
  return [
    ["open", open],
    ["snoozed", snoozed],
    ["accepted", settled * rate("accepted")],
    ["dismissed", settled * rate("dismissed")],
    ["done_for_you", settled * doneForYou],
    ["undone", settled * undone],
    ["opened", settled * rest * 0.45],
    ["handled_elsewhere", settled * rest * 0.33],
  ] as const;
}

/** What a number between 0 and 1 falls on, if the chances reach so far. */
function pick<Choice>(chances: readonly (readonly [Choice, number])[], at: number): Choice | undefined {
  let passed = 0;
  return chances.find(([, chance]) => {
    passed += chance;
    return at < passed;
  })?.[0];
}

/** A number between 0 and 1: always the same for the same seeds, and without a pattern that one would see. */
function fraction(...seeds: number[]): number {
  const mixed = seeds.reduce((hash, seed) => {
    const next = Math.imul(hash ^ seed, 0x85ebca6b);
    return Math.imul(next ^ (next >>> 13), 0xc2b2ae35) ^ (next >>> 16);
  }, 1);
  return (mixed >>> 0) / 2 ** 32;
}
