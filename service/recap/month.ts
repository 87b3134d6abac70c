/** What is counted of a month. The last three are what was read. */
export const lineIds = [
  "acted_on",
  "done_for_you",
  "deadlines_caught",
  "replies_chased",
  "mail_read",
  "group_messages_read",
  "chat_messages_read",
] as const;
export type LineId = (typeof lineIds)[number];

const readLines: readonly LineId[] = ["mail_read", "group_messages_read", "chat_messages_read"];

/** Something behind a figure. */
export type RecapItem = {
  type: "card" | "renewal" | "mail";
  /** Of a mail that can still be opened, its identifier. */
  id: string;
  /** Of a renewal, what is renewed. */
  kind: string;
  title: string;
  amount: number | null;
  due: string | null;
  at: string;
};

export type RecapMonth = {
  /** The month itself, such as "2026-09". */
  id: string;
  /** Each figure with the first few things behind it, if it names any. */
  lines: { id: LineId; count: number; items: RecapItem[] }[];
  /** Cards that the owner often put away, and the setting that would bring fewer. */
  tip: { setting: string; category: string | null; dismissed: number } | null;
  /** The day on which the owner joined, in that month only. */
  joinedOn: string | null;
  /** Whether there is enough to tell for a story. */
  hasStory: boolean;
  opened_at: string | null;
  dismissed_at: string | null;
  tip_kept_at: string | null;
};

export const totalOf = ({ lines }: RecapMonth): number =>
  lines.filter(({ id }) => !readLines.includes(id)).reduce((sum, { count }) => sum + count, 0);

/** The lines as the client reads them, beside those of the month before. */
export const linesOf = ({ lines }: RecapMonth, before: RecapMonth | undefined) =>
  lines.map(({ id, count, items }) => {
    const previous = before?.lines.find((line) => line.id === id)?.count ?? null;
    return {
      id,
      count,
      items,
      more: items.length > 0 ? count - items.length : 0,
      previous,
      change: previous === null ? null : count - previous,
    };
  });

/** Of a day such as "2026-10-14" the month so many before, such as "2026-09". */
export function monthsBefore(day: string, months: number): string {
  const date = new Date(`${day.slice(0, 7)}-01T00:00:00Z`);
  date.setUTCMonth(date.getUTCMonth() - months);
  return date.toISOString().slice(0, 7);
}
