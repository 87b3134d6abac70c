/*
 * Builds the limits that Maya's account starts with, while any other account gets an empty list.
 * The clock is bound first, and the function that comes back takes the account id.
 */
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { cast, type Person } from "~/service/sample/cast";
import type { OffLimit, OffLimitsTarget } from "./store";

const { salma, salem } = cast;

/** Whom Maya keeps to herself: her mother, and her doctor. */
export function sampleOffLimits(clock: Clock) {
  // Targets of one day are a minute apart in the order given: three of them get 21:40, 21:41 and
  // 21:42.
  const since = (day: number, targets: OffLimitsTarget[]): OffLimit[] =>
    targets.map((target, index) => ({
      ...target,
      id: idOf("off-limits", target.kind, target.value),
      created_at: clock.since(day, `21:${40 + index}`),
    }));

  return (accountId: string): OffLimit[] =>
    accountId === cast.maya.id
      ? [
          ...since(-96, [chatWith(salma), { kind: "sender", value: salma.email, name: salma.email }]),
          ...since(-10, [
            { kind: "domain", value: "dr-salem.example", name: "@dr-salem.example" },
            { kind: "label", source: "gmail", value: "Label_3", name: "Health" },
            chatWith(salem),
          ]),
        ]
      : [];
}

/**
 * Somebody without a chat service of their own counts as a Telegram contact.
 */
const chatWith = ({ name, chatId, chats }: Person): OffLimitsTarget => ({
  kind: "chat",
  source: chats ?? "telegram",
  value: chatId,
  name,
});
