import type { Chat } from "./chat";

const minute = 60_000;
const day = 24 * 60 * minute;

/** How exactly a messenger says when somebody was there, by how long ago that is. */
const steps = [
  { withinMs: 5 * minute, status: "online" },
  { withinMs: 2 * day, status: "offline" },
  { withinMs: 4 * day, status: "recently" },
  { withinMs: 7 * day, status: "last_week" },
  { withinMs: Number.POSITIVE_INFINITY, status: "last_month" },
] as const;

/** Whether the other person of a private chat is there, by when they last wrote in it. */
export function presenceIn({ kind, messages }: Chat, now: number) {
  const last = kind === "user" ? messages.findLast(({ out }) => !out) : undefined;
  if (!last) return {};
  const status = steps.find(({ withinMs }) => now - Date.parse(last.date) < withinMs)?.status;
  return { status, last_seen: status === "offline" ? last.date : null };
}
