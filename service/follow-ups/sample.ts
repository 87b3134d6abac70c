/*
 * Builds two pending follow-ups for Maya's account, a snooze and a reminder, and an empty list for
 * any other. They point to mails by ids that idOf derives from the subject.
 */
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { cast } from "~/service/sample/cast";
import type { FollowUp } from "./store";

/** The joiner's offer came back this morning, and an answer about the quote is wanted in two days. */
export const sampleFollowUps =
  (clock: Clock) =>
  (accountId: string): FollowUp[] => {
    if (accountId !== cast.maya.id) return [];
    // mail/sample.ts derives its ids from the subject in the same way, so one changed letter here
    // would point to no conversation. The index "3" stands for the fourth mail.
    const [offer, quote] = ["Our offer and the oak samples", "Quote 2231, Nasser kitchen"];
    return [
      {
        id: idOf("follow-up", offer),
        kind: "snooze",
        state: "pending",
        due_at: clock.since(0, "08:00"),
        who: "",
        title: offer,
        about: { area: "mail", id: idOf("thread", offer) },
      },
      {
        id: idOf("follow-up", quote),
        kind: "remind",
        state: "pending",
        due_at: clock.since(2, "09:00"),
        who: cast.samir.name,
        title: quote,
        about: { area: "mail", id: idOf("thread", quote), message: idOf("mail", quote, "3") },
      },
    ];
  };
