import { z } from "zod";
import { validItems } from "~/client/api/valid-items";
import type { Proposal, ProposalAction } from "../proposals-api";

export const filledText = z.string().refine((text) => text.trim() !== "");
const maybeText = filledText.optional().catch(undefined);

const contextRowSchema = z.object({
  kind: z.string().catch(""),
  text: filledText,
  ref: z.object({ url: maybeText }).optional().catch(undefined),
});
const contextRowLimit = 4;

const insightSchema = z.object({
  /** What the message asks for, and the message itself. */
  ask: maybeText,
  original: z.object({ text: filledText }).optional().catch(undefined),
  context: z
    .unknown()
    .optional()
    .transform((rows) => validItems(rows, contextRowSchema).slice(0, contextRowLimit)),
  next_step: z.object({
    kind: z.string().catch(""),
    text: z.string().catch(""),
    /** The place of the action that carries the step out. */
    action: z.number().int().nonnegative().optional().catch(undefined),
  }),
});

/** What somebody asks, what the assistant found about it, and the step it proposes. */
export type ProposalInsight = z.infer<typeof insightSchema>;
export type ContextRow = ProposalInsight["context"][number];

export const readInsight = ({ evidence }: Proposal): ProposalInsight | undefined =>
  insightSchema.safeParse(evidence.insight).data;

/** Nothing is left to do: the card only tells. */
export const isQuiet = (insight: ProposalInsight | undefined): boolean => insight?.next_step.kind === "none";

/** The proposed step leads. Where nothing is left to do, there is nothing to send or to note either. */
export function orderInsightActions(
  insight: ProposalInsight | undefined,
  actions: readonly ProposalAction[],
  runnable: readonly number[],
): readonly number[] {
  if (!insight) return runnable;
  if (isQuiet(insight)) {
    return runnable.filter((index) => !["draft_reply", "task"].includes(actions[index]?.kind ?? ""));
  }
  const lead = runnable.filter((index) => index === insight.next_step.action);
  return [...lead, ...runnable.filter((index) => !lead.includes(index))];
}

/** The task that the leading button adds as well. */
export function insightTask(
  actions: readonly ProposalAction[],
  runnable: readonly number[],
): ProposalAction | undefined {
  const others = runnable.slice(1).map((index) => actions[index]);
  return others.find((action) => action?.kind === "task" && action.text?.trim());
}
