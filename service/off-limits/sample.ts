import { idOf } from "~/service/core/ids";
import { cast, offLimits } from "~/service/sample/cast";

/** What ORVIK must never read: a messenger's chat by its identifier, a mail's sender by the address. */
export type OffLimit = { id: string; kind: "chat" | "sender"; value: string };

export function sampleOffLimits(accountId: string): OffLimit[] {
  if (accountId !== cast.maya.id) return [];
  return offLimits.flatMap(({ chatId, email }) => [
    { id: idOf("off-limits", chatId), kind: "chat", value: chatId },
    { id: idOf("off-limits", email), kind: "sender", value: email },
  ]);
}
