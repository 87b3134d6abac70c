import type { Clock } from "~/service/core/clock";
import { daysBetween } from "~/service/core/days";
import { createRecords } from "~/service/core/records";
import { Refusal } from "~/service/core/refusal";

export const renewalKinds = [
  "emirates_id",
  "residence_visa",
  "passport",
  "driving_licence",
  "car_registration",
  "car_insurance",
  "tenancy",
  "trade_licence",
  "health_insurance",
  "other",
] as const;

/** A document that runs out. Its number is nobody's business here. */
export type Renewal = {
  id: string;
  kind: (typeof renewalKinds)[number];
  label: string | null;
  expires_on: string;
  source: "mail" | "chat" | "settings";
  /** The circle's member who changed it last. */
  by: { name: string } | null;
  /** One that was found waits for its owner's word, and one that isn't theirs is kept only to be brought back. */
  state: "found" | "active" | "removed";
};

/** A document that somebody tracks runs out between a year ago and ten years from now. */
const reach = { earliest: -366, latest: 3653 };

type RenewalsOptions = { clock: Clock; sample: (accountId: string) => Renewal[] };

export function createRenewals({ clock, sample }: RenewalsOptions) {
  const records = createRecords({ sample });

  const daysLeft = (date: string) => daysBetween(clock.date(clock.daysOn()), date);

  const active = (accountId: string) =>
    records
      .all(accountId)
      .filter(({ state }) => state === "active")
      .sort((one, other) => one.expires_on.localeCompare(other.expires_on));

  return {
    ...records,
    daysLeft,
    /** Those that the account is reminded of, the next to run out first. */
    active,
    tracked(accountId: string, id: string): Renewal {
      const renewal = active(accountId).find((one) => one.id === id);
      if (!renewal) throw new Refusal(404, { code: "renewal_not_found" });
      return renewal;
    },
    checkDate(date: string) {
      const days = daysLeft(date);
      if (days <= reach.earliest || days >= reach.latest) {
        throw new Refusal(422, { code: "invalid_renewal_date" });
      }
    },
    /** As the client reads it. */
    answerOf: ({ state: _, ...renewal }: Renewal) => ({
      ...renewal,
      days_left: daysLeft(renewal.expires_on),
    }),
  };
}
