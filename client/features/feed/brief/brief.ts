/*
 * Turns unknown data into one of three typed briefs; the types are inferred from the schemas, so
 * the two can't drift apart. Small helpers with a catch replace a bad field by a default, while a
 * field without one decides whether its entry survives in the list. The union at the end tries
 * wrap-up, then weekly, then daily, and the first match wins. The functions after it turn a parsed
 * renewal or bill into a word for its state or action.
 */
import { z } from "zod";
import { listOf } from "~/client/api/valid-items";
import { renewalKindOf } from "~/client/shared/renewal-kinds";

/* A brief is data from outside: an entry of the wrong shape is left out, and takes nothing along. */

const text = z.string().optional().catch(undefined);
const flag = z.boolean().catch(false);
const count = z.number().catch(0);
const texts = listOf(z.string().min(1));
/**
 * One bad required field drops the whole object: weather with only { place: 7 } becomes undefined,
 * not a half-filled forecast.
 */
const orNothing = <Shape extends z.ZodRawShape>(shape: Shape) => z.object(shape).optional().catch(undefined);

const eventSchema = z.object({
  id: z.string(),
  /** Where a list has several days. */
  day: text,
  time: z.string().catch(""),
  end: text,
  all_day: flag,
  title: z.string(),
  reminder: flag,
  location: text,
  prep: text,
  conflict: text,
});
export type BriefEvent = z.infer<typeof eventSchema>;

const mailSchema = z.object({
  id: z.string(),
  mail_id: z.string().catch(""),
  vip: flag,
  important: flag,
  sender: z.string(),
  subject: z.string().catch(""),
  why: text,
});
export type BriefMailItem = z.infer<typeof mailSchema>;

const chatSchema = z.object({
  id: z.string(),
  vip: flag,
  title: z.string(),
  source: z.enum(["telegram", "whatsapp"]).catch("telegram"),
  unread: count,
  why: text,
});
export type BriefChatItem = z.infer<typeof chatSchema>;

const billSchema = z.object({
  id: z.string(),
  name: z.string(),
  amount: z.number().nullable().catch(null),
  status: z.enum(["due", "overdue", "low_balance", "violation"]).catch("due"),
  due: text,
  link: text,
});
export type BriefBill = z.infer<typeof billSchema>;

/**
 * A renewal without a numeric days_left is dropped from its list, since renewalStatus has nothing
 * to go by without it.
 */
const renewalSchema = z.object({
  id: z.string(),
  kind: z.unknown().optional().transform(renewalKindOf),
  name: z.string(),
  label: text,
  /** Below zero once it has run out. */
  days_left: z.number(),
  expires_on: z.string().catch(""),
  link: text,
});
export type BriefRenewal = z.infer<typeof renewalSchema>;

/**
 * A plain shape, so that orNothing can wrap it and WeeklyStats can still be inferred without the
 * undefined. A missing number counts as 0.
 */
const stats = {
  tasks_done: count,
  tasks_open: count,
  awaiting: count,
  meetings: count,
  meeting_hours: count,
  mail_from_people: count,
};
export type WeeklyStats = z.infer<z.ZodObject<typeof stats>>;

const entrySchema = z.object({ id: z.string(), title: z.string() });
export type WrapupEntry = z.infer<typeof entrySchema>;

const heading = { greeting: z.string().catch(""), summary: z.string().catch("") };
const lists = {
  agenda: listOf(eventSchema),
  mail: listOf(mailSchema),
  bills: listOf(billSchema),
  tasks: texts,
};

/**
 * Takes whatever kind it is given and writes "daily" over it, so it would match a weekly digest
 * too. It has to stay last in the union.
 */
const dailySchema = z.object({
  kind: z.unknown().transform(() => "daily" as const),
  ...heading,
  ...lists,
  last_month: orNothing({ month: z.string() }),
  weather: orNothing({
    place: z.string(),
    high_c: z.number(),
    low_c: z.number(),
    condition: z.string().catch(""),
    advice: texts,
  }),
  prayer: orNothing({ city: z.string(), times: z.string(), ramadan: text }),
  chats: listOf(chatSchema),
  renewals: listOf(renewalSchema),
  actions: texts,
  done: texts,
});
export type DailyBrief = z.infer<typeof dailySchema>;

/**
 * The literal kind has no catch on purpose of the union: data of another kind fails here and goes
 * on to the next schema.
 */
const weeklySchema = z.object({
  kind: z.literal("weekly"),
  period: z.string().catch(""),
  ...heading,
  ...lists,
  stats: orNothing(stats),
  focus: texts,
  highlights: texts,
  follow_ups: texts,
});
export type WeeklyBrief = z.infer<typeof weeklySchema>;

const wrapupSchema = z.object({
  kind: z.literal("wrapup"),
  date: z.string().catch(""),
  done_today: listOf(z.object({ title: z.string() })),
  open_tasks: listOf(entrySchema),
  promises: listOf(entrySchema),
  tomorrow: orNothing({
    time: z.string().catch(""),
    title: z.string(),
    location: text,
    online: flag,
    leave_by: text,
    travel_minutes: count,
    prep: text,
  }),
});
export type WrapupContent = z.infer<typeof wrapupSchema>;

/** What is neither a weekly digest nor an evening wrap-up is a morning brief. */
export const briefContentSchema = z.union([wrapupSchema, weeklySchema, dailySchema]);

/**
 * -2 gives "expired", 0 "today", 1 "tomorrow" and 12 "days".
 */
export const renewalStatus = ({ days_left: days }: BriefRenewal) => {
  if (days < 0) return "expired";
  if (days === 0) return "today";
  return days === 1 ? "tomorrow" : "days";
};

/**
 * A status that could not be read has become "due" in parsing, so without a due date it ends as
 * "new" as well.
 */
export const billStatusKey = ({ status, due }: BriefBill) => (status === "due" && !due ? "new" : status);

export const billActionKey = ({ status }: BriefBill) =>
  status === "low_balance" || status === "violation" ? "topUp" : "pay";
