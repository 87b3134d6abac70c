import { z } from "zod";
import { validItems } from "~/client/api/valid-items";
import { PreSendFixKind } from "~/client/api/value-sets";

const fixSchema = z.object({ kind: PreSendFixKind, label: z.string().optional().catch(undefined) });
/** Something that the check before sending has found. */
const preSendFindingSchema = z.object({
  id: z.string().min(1),
  message: z.string().min(1),
  /** An unknown fix leaves a finding without one. */
  fix: fixSchema.optional().catch(undefined),
});
export type PreSendFinding = z.infer<typeof preSendFindingSchema>;

export const parsePreSendFindings = (value: unknown): PreSendFinding[] =>
  validItems(value, preSendFindingSchema);
