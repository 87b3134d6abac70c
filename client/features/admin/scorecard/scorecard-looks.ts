/** How many of the last weeks one can choose to see. */
export const SCORECARD_WEEK_OPTIONS = [4, 8, 12, 26] as const;

/** Why cards are dismissed. Of two that are as common, the earlier one counts as the main reason. */
export const SCORECARD_DISMISS_REASONS = [
  "not_relevant",
  "already_done",
  "wrong_person",
  "unspecified",
  "other",
] as const;

export const OUTCOME_COLOR_CLASSES = {
  accepted: "bg-outcome-accepted",
  opened: "bg-outcome-opened",
  done_for_you: "bg-outcome-done-for-you",
  handled_elsewhere: "bg-outcome-handled",
  expired: "bg-outcome-expired",
  snoozed: "bg-outcome-snoozed",
  undone: "bg-outcome-undone",
  dismissed: "bg-outcome-dismissed",
  open: "bg-outcome-open",
} as const;

type Outcome = keyof typeof OUTCOME_COLOR_CLASSES;

/** What becomes of cards, in the order of the bars. Each card is in one of them. */
export const SCORECARD_OUTCOMES = [
  "accepted",
  "opened",
  "done_for_you",
  "handled_elsewhere",
  "expired",
  "snoozed",
  "undone",
  "dismissed",
  "open",
] as const satisfies readonly Outcome[];

export const SPARKLINE_TONE_CLASSES = {
  accepted: { line: "stroke-outcome-accepted", dot: "fill-outcome-accepted" },
  dismissed: { line: "stroke-outcome-dismissed", dot: "fill-outcome-dismissed" },
} as const;

/** In pixels. */
export const SPARKLINE_GEOMETRY = { width: 120, height: 28, margin: 3 } as const;

export const SCORECARD_ROW_GRID_CLASS =
  "grid grid-cols-2 gap-x-6 gap-y-2 lg:grid-cols-[minmax(0,1.1fr)_minmax(0,1.4fr)_minmax(0,1.4fr)_minmax(0,1.5fr)_minmax(0,1fr)]";
