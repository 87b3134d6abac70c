import { z } from "zod";
import { Refusal } from "~/service/core/refusal";
import type { World } from "~/service/world";
import { withDraftChanges } from "./drafts";
import type { ProposalAction } from "./store";

/** What the user changed right on the card: the words of a reply, or the new date of a renewed document. */
export const editsSchema = z.union([
  z.strictObject({ subject: z.string(), body: z.string() }),
  z.strictObject({ at: z.iso.date() }),
]);

export function withEdits(
  { renewals }: World,
  action: ProposalAction,
  edits: z.infer<typeof editsSchema>,
): ProposalAction {
  if ("at" in edits) {
    if (action.kind !== "renewal_renewed") throw new Refusal(422, { code: "invalid_renewal_date" });
    renewals.checkDate(edits.at);
    return { ...action, at: edits.at };
  }
  const isMail = action.channel === "gmail" || action.channel === "outlook";
  return withDraftChanges(action, { action: 0, ...(isMail ? edits : { body: edits.body }) });
}
