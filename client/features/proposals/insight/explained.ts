/*
 * Reads the explained summary out of a proposal's evidence, or gives undefined for another kind or
 * unusable data.
 */
import { z } from "zod";
import { EXPLAINED_KIND, type Proposal } from "../proposals-api";
import { filledText } from "./insight";

/**
 * A malformed ask, deadline or amount is dropped alone; a blank summary or an unknown source fails
 * the whole.
 */
const explainedSchema = z.object({
  summary: filledText,
  from: z.string(),
  source: z.enum(["mail", "messenger"]),
  ask: filledText.optional().catch(undefined),
  deadline: z.iso.date().optional().catch(undefined),
  amount: z
    .object({ value: z.number(), currency: z.string().regex(/^[A-Z]{3}$/) })
    .optional()
    .catch(undefined),
});

/** What a message says, in a few words. */
export type ExplainedSummary = z.infer<typeof explainedSchema>;

export const readExplained = ({ kind, evidence }: Proposal): ExplainedSummary | undefined =>
  kind === EXPLAINED_KIND ? explainedSchema.safeParse(evidence.explained).data : undefined;
