import { z } from "zod";
import type { Clock } from "~/service/core/clock";
import { Refusal } from "~/service/core/refusal";
import { withDraftChanges } from "./drafts";
import type { ProposalAction } from "./store";

/** What the user changed right on the card: the words of a reply, or the new date of a renewed document. */
export const editsSchema = z.union([
  z.strictObject({ subject: z.string(), body: z.string() }),
  z.strictObject({ at: z.iso.date() }),
]);

const dayMs = 24 * 60 * 60_000;
/** A renewed document runs out between a year ago and ten years from now. */
const renewalDays = { earliest: -366, latest: 3653 };

export function withEdits(
  clock: Clock,
  action: ProposalAction,
  edits: z.infer<typeof editsSchema>,
): ProposalAction {
  if ("at" in edits) {
    const days = (Date.parse(edits.at) - clock.now()) / dayMs;
    const isInReach = days > renewalDays.earliest && days < renewalDays.latest;
    if (action.kind !== "renewal_renewed" || !isInReach) {
      throw new Refusal(422, { code: "invalid_renewal_date" });
    }
    return { ...action, at: edits.at };
  }
  const isMail = action.channel === "gmail" || action.channel === "outlook";
  return withDraftChanges(action, { action: 0, ...(isMail ? edits : { body: edits.body }) });
}
