/*
 * Draws a slide's grains as one decorative SVG of circles. A grain's kind picks its colour and
 * strength, and the first kind also gets a wide amber disc that fades outwards.
 */
import { useId } from "react";
import { mergeClasses } from "~/client/ui/classes";
import type { Grain } from "./seeded";

/**
 * The index is a grain's kind, so the order counts. The grains of the shared picture repeat these
 * looks in the same order.
 */
const looks = [
  { colour: "light", opacity: 0.9, glows: true },
  { colour: "cream", opacity: 0.55 },
  { colour: "gold", opacity: 0.35 },
];

/** One drawing, in which grains stay round at any size. A faint disc is their glow. */
export function Dust({ grains, className }: { grains: readonly Grain[]; className?: string }) {
  const glow = useId();
  return (
    <svg aria-hidden className={mergeClasses("absolute inset-0 size-full", className)}>
      <radialGradient id={glow}>
        <stop offset="0" stopColor="var(--color-wrapped-amber)" stopOpacity=".42" />
        <stop offset="1" stopColor="var(--color-wrapped-amber)" stopOpacity="0" />
      </radialGradient>
      {grains.map(({ x, y, size, kind }) => {
        const look = looks[kind];
        // A grain's x and y are the corner of its box, so half its size leads to the middle.
        const centre = { cx: x + size / 2, cy: y + size / 2 };
        return (
          <g key={`${x} ${y}`}>
            {look?.glows && <circle {...centre} r={size * 1.9} fill={`url(#${glow})`} />}
            <circle
              {...centre}
              r={size / 2}
              fill={`var(--color-wrapped-${look?.colour})`}
              opacity={look?.opacity}
            />
          </g>
        );
      })}
    </svg>
  );
}
