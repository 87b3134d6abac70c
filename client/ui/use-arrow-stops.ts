import { type FocusEvent, type KeyboardEvent, useRef, useState } from "react";

/** What the arrow keys move between: elements with this attribute. */
const stopSelector = "[data-stop]";

const directions: Record<string, readonly [x: number, y: number]> = {
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
};

/**
 * Makes a surface with many things on it one stop of the Tab key. It begins at what is chosen there. Arrow keys
 * lead to whatever lies that way; its elements with `data-stop` take no part in the Tab order.
 *
 *     <div {...useArrowStops()}> <button data-stop tabIndex={-1}>…
 */
export function useArrowStops() {
  const [isWithin, setWithin] = useState(false);
  const last = useRef<HTMLElement>(null);

  function onFocus({ target, currentTarget }: FocusEvent<HTMLElement>) {
    if (target !== currentTarget) {
      setWithin(true);
      if (target.matches(stopSelector)) last.current = target;
      return;
    }
    const find = (state = "") => currentTarget.querySelector<HTMLElement>(`${stopSelector}${state}`);
    const remembered = last.current?.isConnected ? last.current : null;
    (remembered ?? find("[aria-pressed=true]") ?? find())?.focus();
  }

  function onBlur({ relatedTarget, currentTarget }: FocusEvent<HTMLElement>) {
    if (!currentTarget.contains(relatedTarget)) setWithin(false);
  }

  function onKeyDown(event: KeyboardEvent<HTMLElement>) {
    const direction = directions[event.key];
    const { target, currentTarget } = event;
    if (!direction || !(target instanceof HTMLElement) || !target.matches(stopSelector)) return;
    event.preventDefault();
    nearestStop(currentTarget, target, direction)?.focus();
  }

  return { tabIndex: isWithin ? -1 : 0, onFocus, onBlur, onKeyDown };
}

/** The closest one that way. What lies askew counts as farther. */
function nearestStop(surface: HTMLElement, from: HTMLElement, [x, y]: readonly [number, number]) {
  const middle = (element: HTMLElement) => {
    const { left, top, width, height } = element.getBoundingClientRect();
    return [left + width / 2, top + height / 2] as const;
  };
  const [fromX, fromY] = middle(from);
  let nearest: { stop: HTMLElement; distance: number } | null = null;
  for (const stop of surface.querySelectorAll<HTMLElement>(stopSelector)) {
    const [toX, toY] = middle(stop);
    const ahead = (toX - fromX) * x + (toY - fromY) * y;
    const aside = Math.abs((toX - fromX) * y) + Math.abs((toY - fromY) * x);
    if (ahead <= 1) continue;
    const distance = ahead + 3 * aside;
    if (!nearest || distance < nearest.distance) nearest = { stop, distance };
  }
  return nearest?.stop;
}
