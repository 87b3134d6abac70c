import { type TourTarget, tourHighlightPaddingPx } from "../tour-steps";

export type Box = Record<"top" | "left" | "width" | "height", number>;

/** Where a target stands in the window, with room around it; nothing while it can't be seen. */
export function measureTourTarget(target: TourTarget): Box | null {
  const element = document.querySelector(`[data-tour="${target}"]`);
  if (!element?.checkVisibility({ visibilityProperty: true })) return null;
  const { top, left, width, height } = element.getBoundingClientRect();
  if (width === 0 && height === 0) return null;
  return {
    top: top - tourHighlightPaddingPx,
    left: left - tourHighlightPaddingPx,
    width: width + 2 * tourHighlightPaddingPx,
    height: height + 2 * tourHighlightPaddingPx,
  };
}

/** The window's outline with a hole in it. */
export function spotlightClipPath({ top, left, width, height }: Box): string {
  const [right, bottom] = [left + width, top + height];
  const hole = [
    [left, top],
    [left, bottom],
    [right, bottom],
    [right, top],
    [left, top],
  ];
  const corners = hole.map(([x, y]) => `${x}px ${y}px`).join(", ");
  return `polygon(evenodd, 0 0, 100% 0, 100% 100%, 0 100%, 0 0, ${corners})`;
}
