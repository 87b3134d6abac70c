/*
 * Gives the sample person a handful of documents at fixed distances from today, and any other
 * account none.
 */
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { cast } from "~/service/sample/cast";
import type { Renewal } from "./store";

/** Of each kind the sample person has one. */
export const sampleRenewalId = (kind: Renewal["kind"]) => idOf("renewal", kind);

type Document = [
  kind: Renewal["kind"],
  day: number,
  label: string | null,
  source: Renewal["source"],
  state?: Renewal["state"],
];

/**
 * The number counts days from the clock's today: on 14 October 2026 the car registration's 7 gives
 * 21 October. No kind may appear twice, since the id is made from the kind alone.
 */
const documents: Document[] = [
  ["other", -4, "Parking, Dyers' Yard", "chat"],
  ["car_registration", 7, "Karim's car", "mail"],
  ["car_insurance", 16, "Karim's car", "mail"],
  ["trade_licence", 30, "Haddad Saab", "settings"],
  ["tenancy", 59, "The blue door", "settings"],
  ["passport", 140, null, "mail", "found"],
];

export const sampleRenewals =
  (clock: Clock) =>
  (accountId: string): Renewal[] =>
    (accountId === cast.maya.id ? documents : []).map(([kind, day, label, source, state = "active"]) => ({
      id: sampleRenewalId(kind),
      kind,
      label,
      expires_on: clock.date(day),
      source,
      by: null,
      state,
    }));
