/** The keys that decide on a note and turn to the next one, by their place on the keyboard. */
export const LESSON_DECISION_SHORTCUTS = {
  approve: { code: "KeyA", cap: "A", ariaKey: "A" },
  deny: { code: "KeyD", cap: "D", ariaKey: "D" },
  previous: { code: "ArrowLeft", cap: "←", ariaKey: "ArrowLeft" },
  next: { code: "ArrowRight", cap: "→", ariaKey: "ArrowRight" },
} as const;

type Shortcuts = Record<
  keyof typeof LESSON_DECISION_SHORTCUTS,
  { code: string; cap: string; ariaKey: string }
>;

/** Where one reads from right to left, the next note lies to the left. */
export function decisionShortcuts(direction: "ltr" | "rtl"): Shortcuts {
  const { previous, next, ...decisions } = LESSON_DECISION_SHORTCUTS;
  return direction === "rtl" ? { ...decisions, previous: next, next: previous } : LESSON_DECISION_SHORTCUTS;
}
