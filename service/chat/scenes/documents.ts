/*
 * Saves the day on which a visa ends, as read from the message, and confirms it. The date is
 * worked out while the script is built, so the saved value and the sentence shown share one
 * result, and the renewal is written in the callback of the save beat.
 */
import { memberIn } from "~/service/circles/doer";
import { idOf } from "~/service/core/ids";
import { writeRenewal } from "~/service/renewals/write";
import { say, think, use } from "../beats";
import type { Scene } from "../scenes";

/**
 * Three letters of the month are enough, so "3 March" is found as "3 Mar".
 */
const namedDay = /\d{1,2} (jan|feb|mar|apr|may|jun|jul|aug|sep|oct|nov|dec)/i;

/** The next time that a day such as "3 March" comes. */
function nextDay(text: string, now: number): string {
  const [day = "3 Mar"] = namedDay.exec(text) ?? [];
  const year = new Date(now).getUTCFullYear();
  const thisYear = Date.parse(`${day} ${year} UTC`);
  // On 14 October 2026, "3 Mar" has passed and gives 2027-03-03, while "20 Dec" gives 2026-12-20.
  // Parsing in UTC keeps the day intact, since toISOString also counts in UTC.
  return new Date(thisYear > now ? thisYear : Date.parse(`${day} ${year + 1} UTC`))
    .toISOString()
    .slice(0, 10);
}

export const documentScenes: Scene[] = [
  {
    example: "My visa expires on 3 March",
    hears: /visa (ends|expires)/i,
    title: "A visa that runs out",
    script: ({ world: { accounts, clock }, ownerId, grants, text, dateOf }) => {
      const expires_on = nextDay(text, clock.now());
      // When a member asks, it is the owner's name that the answer gives as the one to be
      // reminded.
      const reminded = grants ? accounts.get(ownerId)?.displayName : "you";
      const kind = "residence_visa";
      return [
        think("A date is all that is needed to remind of it. The number stays out."),
        use("uae_renewal_save", { kind, expires_on }, "Saved", (world, who) => {
          // A member's own visa stands beside the owner's.
          const label = memberIn(who)?.name ?? null;
          // The label is part of the id, so a member's visa gets another id than the owner's,
          // whose label is null.
          const id = idOf("renewal", kind, ...(label ? [label] : []));
          writeRenewal(world, who, { id, source: "chat", kind, label, expires_on });
        }),
        say(
          `Noted: your visa ends on **${dateOf(expires_on)}**. I remind ${reminded} 60, 30 and 7 days before. It stands in the settings, under Renewals.`,
        ),
      ];
    },
  },
];
