import { minuteMs } from "~/client/shared/times";
import type { Proposal } from "../proposals-api";

type Evidence = Proposal["evidence"];

const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null && !Array.isArray(value);

/** A part of the evidence that has fields of its own; empty where it is missing. */
export function evidencePart(evidence: Evidence, name: string): Record<string, unknown> {
  const part = evidence[name];
  return isObject(part) ? part : {};
}

const isText = (value: unknown): value is string => typeof value === "string";

export const textIn = (value: unknown): string | undefined =>
  isText(value) && value.trim() !== "" ? value : undefined;

/** Whom and what a card is about, on one line. */
export function proposalAboutLine({ from, subject, chat }: Evidence): string {
  const parts = [textIn(from), textIn(subject ?? chat)];
  return [...new Set(parts.filter((part) => part !== undefined))].join(" · ");
}

/** The names that a card's texts may hold. */
export function cardNames(evidence: Evidence): string[] {
  const { contacts, contact, from, chat } = evidence;
  return [contacts, contact, from, chat, evidencePart(evidence, "explained").from].flat().filter(isText);
}

/** Set where the card is about one of the user's VIP people. */
export const vipContactId = (evidence: Evidence): string | undefined =>
  textIn(evidencePart(evidence, "vip").contact_id);

const writtenOffset = /([+-])(\d{2}):?(\d{2})$/;

/** Whether the card is about a promise that has to be kept today, by the calendar of whoever noted its date. */
export function isPromiseDueToday(evidence: Evidence, now: number): boolean {
  const { due_today, kept, due } = evidencePart(evidence, "promise");
  if (due_today !== true || kept) return false;
  if (due === undefined || due === null) return true;
  if (!isText(due) || Number.isNaN(Date.parse(due))) return false;
  const [, sign, hours = "0", minutes = "0"] = writtenOffset.exec(due) ?? [];
  const offset = (Number(hours) * 60 + Number(minutes)) * minuteMs * (sign === "-" ? -1 : 1);
  const dayThere = (instant: number) => new Date(instant + offset).toISOString().slice(0, 10);
  return dayThere(Date.parse(due)) === dayThere(now);
}
