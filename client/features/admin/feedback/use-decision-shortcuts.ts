import { Direction } from "radix-ui";
import { useEffect, useEffectEvent } from "react";
import { type DecisionAction, shortcutAction } from "./decision-shortcuts";

/** Where keys type, choose or move something themselves. */
const SHORTCUT_IGNORE_SELECTOR =
  "input, textarea, select, [contenteditable]:not([contenteditable=false]), [role=textbox], [role=combobox], [role=listbox], [role=menu], [role=menubar], [role=slider]";

/** What lies over the screen. What is closed may still fade. */
const OVERLAY_OPEN_SELECTOR =
  ":is([role=dialog], [role=alertdialog], [role=menu], [role=listbox]):not([data-state=closed])";

const doubleTapMs = 250;
let lastDecision = { code: "", at: 0 };

/** Whoever taps a key twice means what the first tap did, and not the note that has come by then. */
function isSecondTap({ code, timeStamp: at }: KeyboardEvent): boolean {
  const isSecond = lastDecision.code === code && at - lastDecision.at < doubleTapMs;
  lastDecision = { code, at };
  return isSecond;
}

type Handlers = { [Action in DecisionAction]?: (() => void) | undefined };

/** Lets single keys act wherever the focus is, unless they do something else there. */
export function useDecisionShortcuts(handlers: Handlers, isEnabled = true): void {
  const direction = Direction.useDirection();
  const onKeyDown = useEffectEvent((event: KeyboardEvent) => {
    const action = shortcutAction(event, direction);
    const act = action && handlers[action];
    const isTaken = event.target instanceof Element && event.target.closest(SHORTCUT_IGNORE_SELECTOR);
    if (!act || isTaken || document.querySelector(OVERLAY_OPEN_SELECTOR)) return;
    event.preventDefault();
    if (event.code.startsWith("Arrow") || !isSecondTap(event)) act();
  });
  useEffect(() => {
    if (!isEnabled) return;
    const listen = (event: KeyboardEvent) => onKeyDown(event);
    addEventListener("keydown", listen);
    return () => removeEventListener("keydown", listen);
  }, [isEnabled]);
}
