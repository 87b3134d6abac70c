import { useEffect, useId, useState } from "react";
import { mergeClasses } from "./classes";

type BrandMarkMotion = "alive" | "search";

const strokeWidth = 6.5;
const ringRadius = 14.84;
const eyeY = 20;

interface BrandMarkEyeProps {
  x: number;
  ringPart: string;
}

/** One eye: a ring drawn once round from its top, and a pupil that looks up and ahead. */
function BrandMarkEye({ x, ringPart }: BrandMarkEyeProps) {
  const half = `a${ringRadius} ${ringRadius} 0 1 1 0`;
  return (
    <g data-mark-part="eye">
      <path
        data-mark-part={ringPart}
        d={`M${x} ${eyeY - ringRadius}${half} ${2 * ringRadius}${half} ${-2 * ringRadius}Z`}
        pathLength={1}
        fill="none"
        stroke="currentColor"
        strokeWidth={strokeWidth}
      />
      <g data-mark-part="pop">
        <circle cx={x + 2} cy={eyeY - 2} r={5.5} fill="currentColor" />
      </g>
    </g>
  );
}

interface BrandEyesMarkProps {
  motion?: BrandMarkMotion;
  className?: string;
}

/** The two eyes of the assistant, in the current text colour. */
export function BrandEyesMark({ motion, className }: BrandEyesMarkProps) {
  return (
    <svg
      viewBox="-4 -4 80.36 48"
      width={80.36}
      height={48}
      aria-hidden="true"
      data-mark-motion={motion}
      className={mergeClasses("h-auto shrink-0 overflow-visible", className)}
    >
      <g data-mark-part="eyes">
        <BrandMarkEye x={18.09} ringPart="ring-first" />
        <BrandMarkEye x={54.27} ringPart="ring-second" />
      </g>
    </svg>
  );
}

/**
 * The letters after the O, stroke by stroke. They run past cap height and baseline, where they are cut level. Stems
 * are strokes of their own, since what uncovers a stroke is a little wider than it.
 */
const strokes = [
  { part: "letter-r-stem", path: "M46.4 44V-4" },
  { part: "letter-r-bowl", path: "M46.4 5.1H56.2a9.08 9.08 0 0 1 0 18.16H46.4H55L67.6 44" },
  { part: "letter-v", path: "M72.4 -4L89.1 37.2L105.8 -4" },
  { part: "letter-i", path: "M115.6 -4V44" },
  { part: "letter-k-stem", path: "M129.4 -4V44" },
  { part: "letter-k-arms", path: "M151.5 -3L131.9 20H129.4H131.9L151.9 44" },
];

interface BrandWordmarkProps {
  /** The name for assistive technology. Leave it out where the name follows in text. */
  label?: string;
  motion?: "reveal";
  className?: string;
}

/** The product's name. Its O is an eye of the mark. */
export function BrandWordmark({ label, motion, className }: BrandWordmarkProps) {
  const id = useId();
  return (
    <svg
      viewBox="-4 -4 159.6 48"
      width={159.6}
      height={48}
      data-mark-motion={motion}
      role={label ? "img" : undefined}
      aria-label={label}
      aria-hidden={label ? undefined : true}
      className={mergeClasses("h-auto shrink-0", className)}
    >
      <clipPath id={`${id}-line`}>
        <rect x="-4" y="1.91" width="160" height="36.18" />
      </clipPath>
      <BrandMarkEye x={18.09} ringPart="ring-first" />
      <g clipPath={`url(#${id}-line)`} fill="none" strokeWidth={strokeWidth} strokeMiterlimit={10}>
        {strokes.map(({ part, path }) => (
          <g key={part}>
            {motion === "reveal" && (
              <mask
                id={`${id}-${part}`}
                maskUnits="userSpaceOnUse"
                x="-4"
                y="-4"
                width="160"
                height="48"
                style={{ maskType: "alpha" }}
              >
                <path
                  data-mark-part={part}
                  d={path}
                  pathLength={1}
                  stroke="#000"
                  strokeWidth={strokeWidth + 1}
                  strokeLinecap="square"
                  strokeLinejoin="round"
                />
              </mask>
            )}
            <path d={path} stroke="currentColor" mask={motion && `url(#${id}-${part})`} />
          </g>
        ))}
      </g>
    </svg>
  );
}

let mountedInPage = false;

/** True for the instances that first render before any of them has mounted since the page loaded. */
function useFirstMountInPage(): boolean {
  const [first] = useState(() => !mountedInPage);
  useEffect(() => {
    mountedInPage = true;
  }, []);
  return first;
}

/** The wordmark above a sign-in card. It draws itself once a page load. */
export function AuthBrandMark() {
  const first = useFirstMountInPage();
  return (
    <BrandWordmark
      motion={first ? "reveal" : undefined}
      className="glow-mark-sm mx-auto mb-5 w-40 text-brand-mark sm:w-wordmark-auth short:max-md:mb-3 short:max-md:w-30"
    />
  );
}
