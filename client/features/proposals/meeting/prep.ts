import { z } from "zod";
import { listOf } from "~/client/api/valid-items";
import { daysBetween } from "~/client/shared/times";
import { meetingPrepKind, type Proposal } from "../proposals-api";

const text = z.string().catch("");
const link = z.string().optional().catch(undefined);

const fileSchema = z.object({
  source: z.enum(["invite", "mail", "chat"]).catch("invite"),
  name: z.string().min(1),
  url: link,
});
export type PrepFile = z.infer<typeof fileSchema>;

const exchangeSchema = z.object({
  channel: z.enum(["gmail", "outlook", "telegram", "whatsapp"]),
  at: text,
  snippet: text,
  subject: text,
  summary: text,
  /** The user wrote it. */
  out: z.boolean().catch(false),
  url: link,
});
export type PrepExchange = z.infer<typeof exchangeSchema>;

const promiseSchema = z.object({
  text: z.string().min(1),
  /** "me" where the user owes it. */
  by: z.string().catch("me"),
  due: text,
  /** It is one of the user's tasks. */
  tracked: z.boolean().catch(false),
  url: link,
});
export type PrepPromise = z.infer<typeof promiseSchema>;

const participantSchema = z.object({ name: text, address: text, contact_url: link });
const isNamed = (participant: z.infer<typeof participantSchema>) => displayName(participant) !== "";

const personSchema = participantSchema.extend({
  last: exchangeSchema.optional().catch(undefined),
  promises: listOf(promiseSchema),
  files: listOf(fileSchema),
});
export type PrepPerson = z.infer<typeof personSchema>;

const prepSchema = z.object({
  people: listOf(personSchema.refine(isNamed)).refine((people) => people.length > 0),
  /** Only some of those who take part are listed. */
  collapsed: z.boolean().catch(false),
  total: z.number().catch(0),
  others: listOf(participantSchema.refine(isNamed)),
  agenda: listOf(z.string().min(1)),
  files: listOf(fileSchema),
});

/** What to know before a meeting. */
export type MeetingPrep = z.infer<typeof prepSchema>;

export const readMeetingPrep = ({ kind, evidence }: Proposal): MeetingPrep | undefined =>
  kind === meetingPrepKind ? prepSchema.safeParse(evidence.prep).data : undefined;

export const displayName = ({ name, address }: Pick<PrepPerson, "name" | "address">): string =>
  name.trim() || address;

export const shortName = (person: Pick<PrepPerson, "name" | "address">): string =>
  displayName(person).split(/\s+/)[0] ?? "";

/** How many take part without being listed. */
export const moreCount = ({ collapsed, total, people, others }: MeetingPrep): number =>
  collapsed ? Math.max(others.length, total - people.length) : 0;

/** By the calendar: 0 for today, 1 for tomorrow. Null for what is no moment. */
export function daysFromToday(moment: string, now: number): number | null {
  const days = daysBetween(new Date(now), new Date(moment));
  return Number.isNaN(days) ? null : days;
}
