/*
 * Turns a recap into the ordered slides of its story. Counts are looked up by line id, slides with
 * a count of 0 drop out, and the intro and the total stand at the ends whatever the month held.
 * The tip comes just before the total.
 */
import type { SettingsSection } from "~/client/shared/settings/sections";
import { lineOf, RECAP_READ_KINDS, type RecapReadKind } from "../page/recap-tiles";
import { tipSettingsSection } from "../page/recap-tip";
import type { Recap, RecapItem, RecapTip } from "../recap-api";
import { type RingPart, readRingParts } from "./ring";

/**
 * Limits the rows that are drawn; the slide's count still covers all deadlines.
 */
const WRAPPED_DEADLINE_ROWS = 3;

export type StorySlide =
  | { kind: "intro" }
  | { kind: "acted"; count: number }
  | { kind: "handled"; count: number }
  | { kind: "replies"; count: number }
  | { kind: "deadlines"; count: number; items: RecapItem[] }
  | { kind: "read"; count: number; parts: RingPart<RecapReadKind>[] }
  | { kind: "tip"; count: number; tip: RecapTip; settings: SettingsSection }
  | { kind: "total"; count: number };
export type SlideOf<Kind extends StorySlide["kind"]> = Extract<StorySlide, { kind: Kind }>;

export interface StoryDeck {
  month: string;
  /** From 1 to 12. */
  monthNumber: number;
  slides: StorySlide[];
}

/** What a month's story tells. Nothing is said of what didn't happen. */
export function buildWrappedDeck({ month, lines, tip, total }: Recap): StoryDeck {
  // Without a section the tip slide is left out, so a slide of that kind has one to lead to.
  const settings = tipSettingsSection(tip);
  const { items, ...deadlines } = lineOf(lines, "deadlines_caught");
  const read = RECAP_READ_KINDS.map((id) => ({ id, count: lineOf(lines, id).count }));
  // The order here is the order in the story.
  const counted: SlideOf<"acted" | "handled" | "deadlines" | "replies" | "read">[] = [
    { kind: "acted", count: lineOf(lines, "acted_on").count },
    { kind: "handled", count: lineOf(lines, "done_for_you").count },
    { kind: "deadlines", count: deadlines.count, items: items.slice(0, WRAPPED_DEADLINE_ROWS) },
    { kind: "replies", count: lineOf(lines, "replies_chased").count },
    { kind: "read", count: read.reduce((sum, { count }) => sum + count, 0), parts: readRingParts(read) },
  ];
  // The month number is cut from the key: "2025-03" gives "03", and so 3.
  return {
    month,
    monthNumber: Number(month.slice(5, 7)),
    slides: [
      { kind: "intro" },
      ...counted.filter(({ count }) => count > 0),
      ...(tip && settings ? [{ kind: "tip" as const, count: tip.dismissed, tip, settings }] : []),
      { kind: "total", count: total },
    ],
  };
}
