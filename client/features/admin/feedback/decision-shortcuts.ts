/** The keys that decide on a note and turn to the next one, by their place on the keyboard. */
export const LESSON_DECISION_SHORTCUTS = {
  approve: { code: "KeyA", cap: "A", ariaKey: "A" },
  deny: { code: "KeyD", cap: "D", ariaKey: "D" },
  previous: { code: "ArrowLeft", cap: "←", ariaKey: "ArrowLeft" },
  next: { code: "ArrowRight", cap: "→", ariaKey: "ArrowRight" },
} as const;

export type DecisionAction = keyof typeof LESSON_DECISION_SHORTCUTS;
type Shortcuts = Record<DecisionAction, { code: string; cap: string; ariaKey: string }>;

/** Where one reads from right to left, the next note lies to the left. */
export function decisionShortcuts(direction: "ltr" | "rtl"): Shortcuts {
  const { previous, next, ...decisions } = LESSON_DECISION_SHORTCUTS;
  return direction === "rtl" ? { ...decisions, previous: next, next: previous } : LESSON_DECISION_SHORTCUTS;
}

type KeyPress = Pick<
  KeyboardEvent,
  "code" | "altKey" | "ctrlKey" | "metaKey" | "repeat" | "isComposing" | "defaultPrevented"
>;

const actions = ["approve", "deny", "previous", "next"] as const satisfies DecisionAction[];

/** What a key press asks for, if anything. A key that is held down pages on, but decides only once. */
export function shortcutAction(press: KeyPress, direction: "ltr" | "rtl"): DecisionAction | undefined {
  if (press.defaultPrevented || press.isComposing || press.altKey || press.ctrlKey || press.metaKey) {
    return undefined;
  }
  const shortcuts = decisionShortcuts(direction);
  const action = actions.find((one) => shortcuts[one].code === press.code);
  return press.repeat && (action === "approve" || action === "deny") ? undefined : action;
}
