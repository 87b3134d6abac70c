import type { RecapLine } from "../recap-api";

const RECAP_STATS = [
  "acted_on",
  "done_for_you",
  "deadlines_caught",
  "replies_chased",
  "messages_read",
] as const;
export type RecapStat = (typeof RECAP_STATS)[number];

/** What "messages_read" is made of. */
export const RECAP_READ_KINDS = ["mail_read", "group_messages_read", "chat_messages_read"] as const;
export type RecapReadKind = (typeof RECAP_READ_KINDS)[number];

export interface RecapTile {
  id: RecapStat;
  count: number;
  /** Against the month before; null where nothing is known of that. */
  change: number | null;
  lines: RecapLine[];
}

export const lineOf = (lines: readonly RecapLine[], id: string): RecapLine =>
  lines.find((line) => line.id === id) ?? { id, count: 0, items: [], more: 0, change: null };

export const buildRecapTiles = (lines: readonly RecapLine[]): RecapTile[] =>
  RECAP_STATS.map((id) => {
    const ids: readonly string[] = id === "messages_read" ? RECAP_READ_KINDS : [id];
    const own = ids.map((line) => lineOf(lines, line));
    const changes = own.flatMap(({ change }) => change ?? []);
    return {
      id,
      count: sum(own.map(({ count }) => count)),
      change: changes.length > 0 ? sum(changes) : null,
      lines: own,
    };
  });

const sum = (values: number[]): number => values.reduce((all, value) => all + value, 0);

/** How many columns the last of so many tiles takes, so that its row is full. */
export const lastTileSpan = (tiles: number, columns: number): number => {
  const beside = tiles % columns;
  return beside === 0 ? 1 : columns - beside + 1;
};
