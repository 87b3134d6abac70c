import { type MouseEvent, useEffect, useState } from "react";

/*
 * Not every press means what it hits. A button takes none while what it began is under way (`busy`), and the rest of a
 * double click hits nothing where its first press has taken the button away. Beyond that:
 *
 * - `singlePress`, where a double click would do something twice, or hit what has taken the button's place.
 * - `useReadable`, where another question comes to stand under the pointer by itself: it can't be answered unread.
 * - `takeNoPressYet`, where things move to another place by themselves.
 * - `pointerReleased`, where the press itself would move the page, as by the message of the field that it leaves.
 * - `wasSecondPress`, where a press beside something closes it, and the first of two may just have opened it. The kit's
 *   dialogs see to that themselves.
 */

/** For a button whose action a double click must not repeat, nor aim at what has taken the button's place. */
export const singlePress =
  (act: () => void) =>
  ({ detail }: MouseEvent): void => {
    if (detail < 2) act();
  };

/** Long enough to see that something else stands where one was about to press. */
const readMs = 700;

/**
 * Whether something has been on screen long enough to be read since it last changed. What stands there from the
 * beginning can count as read.
 */
export function useReadable(thing: object | string, { atFirst = false } = {}): boolean {
  // The same thing may come anew with each answer of the service.
  const content = JSON.stringify(thing);
  const [read, setRead] = useState(atFirst ? content : undefined);
  useEffect(() => {
    const timer = setTimeout(() => setRead(content), readMs);
    return () => clearTimeout(timer);
  }, [content]);
  return read === content;
}

/** What acts at once when it is pressed. A menu may open: nothing has happened by that. */
const actingSelector = "a, button:not([aria-haspopup])";

/** For what has come to stand under the pointer in place of something else. By keyboard it works at once. */
export function takeNoPressYet(element: Element): void {
  for (const control of element.querySelectorAll(actingSelector)) {
    control.animate({ pointerEvents: ["none", "none"] }, readMs);
  }
}

let release: Promise<void> = Promise.resolve();

/**
 * Resolves as soon as nothing is being pressed. What moves the page waits for it: a button that moved away from
 * under the pointer would miss its click.
 */
export const pointerReleased = (): Promise<void> => release;

/** What the first of several clicks hit. It may be gone by now, and isn't kept for this. */
let firstHit: WeakRef<Element> | undefined;

globalThis.addEventListener?.(
  "click",
  (event) => {
    const { detail, target } = event;
    if (detail > 1 && !firstHit?.deref()?.isConnected) {
      event.preventDefault();
      event.stopImmediatePropagation();
    } else if (detail < 2 && target instanceof Element) {
      // A button may change its sign.
      firstHit = new WeakRef(target.closest("button, a") ?? target);
    }
  },
  true,
);

const doublePressMs = 500;
const nearbyPx = 8;

type Press = Pick<PointerEvent, "timeStamp" | "clientX" | "clientY">;

let lastPress: Press | undefined;
let isSecond = false;

/** Whether the last press followed another one at once. Who presses twice means what the first press did. */
export const wasSecondPress = (): boolean => isSecond;

const isSoonAfter = (first: Press, second: Press): boolean =>
  second.timeStamp - first.timeStamp < doublePressMs &&
  Math.hypot(second.clientX - first.clientX, second.clientY - first.clientY) < nearbyPx;

// Rendered at build time, the page has no pointer.
globalThis.addEventListener?.(
  "pointerdown",
  ({ timeStamp, clientX, clientY }) => {
    // The event itself would keep what was pressed in memory, with all that was typed there.
    const press = { timeStamp, clientX, clientY };
    isSecond = lastPress !== undefined && isSoonAfter(lastPress, press);
    lastPress = press;
    release = new Promise((resolve) => {
      // The click comes in the same task as the release.
      const end = () => setTimeout(resolve);
      addEventListener("pointerup", end, { once: true });
      addEventListener("pointercancel", end, { once: true });
    });
  },
  true,
);
