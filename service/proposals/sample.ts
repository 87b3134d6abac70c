import type { Clock } from "~/service/core/clock";
import { type SampleFileName, sampleFiles } from "~/service/media/sample";
import { cast, type Person } from "~/service/sample/cast";
import { createDayNames, type DayNames } from "~/service/sample/day-names";
import { clashCards } from "./sample/clashes";
import { finishedCards } from "./sample/finished";
import { cardId } from "./sample/links";
import { paperCards } from "./sample/papers";
import { peopleCards } from "./sample/people";
import { draftsForMaya, draftsForOmar } from "./sample/prepared";
import { promiseCards } from "./sample/promises";
import { replyCards } from "./sample/replies";
import { linasWay, wayCards } from "./sample/ways";
import { type DraftFile, draftFileOf, type Proposal } from "./store";

/** A card before it has its place in time. Without a moment it came a while ago this morning. */
export type SampleCard = Omit<Proposal, "id" | "state" | "created_at" | "actions" | "evidence" | "inner"> &
  Partial<Pick<Proposal, "state" | "actions" | "evidence" | "inner">> & {
    came?: [day: number, time: string];
  };

/** When and where a card is written. */
export type Stage = DayNames & {
  clock: Clock;
  /** A moment so many minutes from now, on a time that people agree on. */
  soon: (minutes: number) => string;
  /** A file as a draft carries it. */
  file: (name: SampleFileName) => DraftFile;
};

const fiveMinutesMs = 5 * 60_000;

/** What waits for each account when it is first looked at, and what was finished. */
export function sampleProposals(clock: Clock) {
  const dayNames = createDayNames(clock);
  const soon = (minutes: number) => {
    const steps = Math.floor(clock.soon(minutes) / fiveMinutesMs);
    return new Date(steps * fiveMinutesMs).toISOString();
  };

  const files = sampleFiles(clock);
  const file = (name: SampleFileName) => {
    const found = files.find(({ filename }) => filename === name);
    if (!found) throw new Error(`There is no file ${name}.`);
    return draftFileOf(found);
  };
  const stage = { ...dayNames, clock, soon, file };

  return (accountId: string): Proposal[] => {
    const isOf = ({ id }: Person) => id === accountId;
    if (isOf(cast.omar)) return draftsForOmar(stage).map(placed).reverse();
    if (isOf(cast.lina)) return [placed(linasWay(stage))];
    if (!isOf(cast.maya)) return [];
    // The first one stands on top.
    return [
      ...wayCards(stage),
      ...replyCards(stage),
      ...promiseCards(stage),
      ...draftsForMaya(stage),
      ...clashCards(stage),
      ...paperCards(stage),
      ...peopleCards(stage),
      ...finishedCards(stage),
    ]
      .map(placed)
      .reverse();
  };

  function placed({ came = [0, "07:30"], ...card }: SampleCard): Proposal {
    return {
      id: cardId(card.kind, card.title),
      state: "new",
      created_at: clock.since(...came),
      actions: [],
      evidence: {},
      inner: {},
      ...card,
    };
  }
}
