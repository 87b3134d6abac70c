/*
 * Draws the picture of each story slide from fixed coordinates, numbers from the deck and measures
 * from the stage. The components hold no state and run no timers of their own: they set `data-wa`
 * names, custom properties and the styles of `entering`, which carry delays and places in the
 * sequence. Most places use the inline start, so they follow the writing direction, while drawings
 * in SVG coordinates sit in a `data-wrapped-flip` wrapper. Texts that must fit a column are
 * measured before they are drawn.
 */
import { Check, Pointer, Reply } from "lucide-react";
import type { CSSProperties } from "react";
import { formatNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { BrandEyesMark } from "~/client/ui/brand";
import { recapItemIcon } from "../page/recap-icons";
import type { RecapReadKind } from "../page/recap-tiles";
import type { RecapItem } from "../recap-api";
import { orbitRings, wrappedBars, wrappedSparks } from "./decorations";
import { sizeWithin, widthOf } from "./fit-text";
import type { Kit, RowsBox } from "./geometry";
import { absoluteBox, entering, WrappedCount, WrappedOrb, WrappedSparkle } from "./pieces";
import { type RingPart, ringRadius, ringSize, ringStroke } from "./ring";
import { brandEyesBox } from "./stage";
import type { CountWindow } from "./story-clock";

/* The drawings of the slides, in the pixels of the upright stage. */

const cardFan = [
  { x: 106, turn: -15, from: -120 },
  { x: 130, turn: -4, from: 0 },
  { x: 154, turn: 9, from: 120 },
];
/**
 * Measured from the top of the card. The medal ends at 35 + 54 = 89, so the first line at 116 is
 * clear of it.
 */
const cardLines = [
  { y: 116, width: 96 },
  { y: 138, width: 96 },
  { y: 160, width: 58 },
];

/** Cards that were decided, the last one on top. */
export function WrappedCards() {
  // Later siblings are painted over earlier ones, so the card at index 2 lies on top. It alone
  // gets a face, and a reordered fan would need that index changed as well.
  return (
    <>
      {cardFan.map(({ x, turn, from }, index) => (
        <div
          key={x}
          data-wa="card"
          style={{
            ...entering({ index }),
            "--rot": `${turn}deg`,
            "--fx": `${from}px`,
            insetInlineStart: x,
            top: 534,
          }}
        >
          <div data-wrapped-card={index}>{index === 2 && <CardFace />}</div>
        </div>
      ))}
      <WrappedSparkle box={{ x: 308, y: 504, size: 24 }} look="foil" delay={1.2} />
      <WrappedSparkle box={{ x: 84, y: 762, size: 16 }} look="cream" delay={1.3} />
    </>
  );
}

function CardFace() {
  return (
    <>
      <div data-wa="pop" style={{ ...absoluteBox({ x: 49, y: 35, size: 54 }), ...entering({ delay: 1.05 }) }}>
        <span data-wrapped-medal="card">
          <Pointer aria-hidden size={30} strokeWidth={2.5} />
        </span>
      </div>
      {cardLines.map(({ y, width }, index) => (
        <div
          key={y}
          data-wa="lbl"
          data-wrapped-card-line
          style={{ ...entering({ delay: 1.15, index }), top: y, width }}
        />
      ))}
    </>
  );
}

/**
 * Built once when the module loads, so a new render reuses the same dots and their keys.
 */
const rings = orbitRings();

/** What was handled goes round the one who did it. */
export function WrappedOrbit() {
  // Dots enter in groups of up to five, and each group takes the index of its first dot. Indexes
  // run on across the rings: 10 dots give groups at 0 and 5, the next 14 give 10, 15 and 20. The
  // orb's middle is 139 + 56 = 195 and 234 + 56 = 290, the centre that the rings share. The size
  // compared with 10 has to match the big dot size in the decorations.
  return (
    <>
      {rings.map(({ box, arcs }, index) => (
        <div key={box.size} data-wa="orbit" style={{ ...absoluteBox(box), ...entering({ index }) }}>
          <div data-wrapped-orbit style={{ "--i": index }}>
            {arcs.map((dots) => (
              <div
                key={dots[0]?.index}
                data-wa="orbit-dot"
                className="absolute inset-0"
                style={entering({ index: dots[0]?.index })}
              >
                {dots.map(({ x, y, size, index: place }) => (
                  <div
                    key={place}
                    data-wrapped-orbit-dot={size === 10 ? "big" : "small"}
                    style={absoluteBox({ x, y, size })}
                  />
                ))}
              </div>
            ))}
          </div>
        </div>
      ))}
      <WrappedOrb box={{ x: 139, y: 234, size: 112 }} delay={0.05} />
    </>
  );
}

interface DeadlineRowsProps {
  box: RowsBox;
  items: readonly RecapItem[];
}

/**
 * The box needs one top for each item, as the tops are also the keys; the deck passes three items
 * at most. A title may run up to 12 pixels before the check: with the title at 60 and the check at
 * 300 it gets 228, and is cut off beyond that.
 */
export function WrappedDeadlineRows({ box, items }: DeadlineRowsProps) {
  const { t } = useTranslation("recap");
  const { x, tops, width, height, medal, title, check } = box;
  return items.map((item, row) => {
    const Icon = recapItemIcon(item);
    // Rows take the places 0, 2 and 4. Within a row the medal, title and check share the place and
    // differ by their delays of 0.7, 0.8 and 1.25.
    const index = 2 * row;
    return (
      <div
        key={tops[row]}
        aria-hidden
        className="absolute"
        style={{ insetInlineStart: x, top: tops[row], width, height }}
      >
        {row > 0 && <div data-wa="dust" data-wrapped-hairline style={entering({ index })} />}
        <div
          data-wa="pop"
          style={{
            ...absoluteBox({ x: 0, y: medal.top, size: medal.size }),
            ...entering({ delay: 0.7, index }),
            "--glow": `${medal.glow}px`,
          }}
        >
          <span data-wrapped-medal="row">
            <Icon aria-hidden size={medal.icon} strokeWidth={2.2} />
          </span>
        </div>
        <div
          data-wa="lbl"
          data-wrapped-text="label"
          className="absolute flex h-full items-center"
          style={{
            ...entering({ delay: 0.8, index }),
            insetInlineStart: title.x,
            width: check.x - title.x - 12,
            fontSize: title.size,
          }}
        >
          <bdi className="truncate leading-normal">{item.title || t("item.untitled")}</bdi>
        </div>
        <div
          data-wa="pop"
          className="text-[var(--color-wrapped-amber)]"
          style={{
            ...absoluteBox({ x: check.x, y: check.top, size: check.size }),
            ...entering({ delay: 1.25, index }),
          }}
        >
          <Check aria-hidden className="size-full" strokeWidth={2.5} />
        </div>
      </div>
    );
  });
}

const trail = "M 64 460 Q 170 410 137 367 Q 104 324 165 304 Q 226 284 197 240 Q 168 196 237 173 L 306 150";
/**
 * The start of the trail and four of its curves' control points, so the later bubbles sit at the
 * outer side of the bends and not quite on the line. Changing the path means changing these too.
 */
const trailPoints = [
  [64, 460],
  [170, 410],
  [104, 324],
  [226, 284],
  [168, 196],
] as const;
/**
 * A body of 66 by 50 with a tail down to 62. The drawing below uses the same 66 by 62, and its
 * offsets of 33 and 25 put the body's middle on the point.
 */
const bubble =
  "M 14 0 H 52 A 14 14 0 0 1 66 14 V 36 A 14 14 0 0 1 52 50 H 30 L 16 62 L 18 50 H 14 A 14 14 0 0 1 0 36 V 14 A 14 14 0 0 1 14 0 Z";
const lastBubble =
  "M 14 0 H 70 A 14 14 0 0 1 84 14 V 50 A 14 14 0 0 1 70 64 H 30 L 16 76 L 18 64 H 14 A 14 14 0 0 1 0 50 V 14 A 14 14 0 0 1 14 0 Z";

/** One reminder after the other, until the answer comes. */
export function WrappedReplyTrail() {
  // Bubbles grow stronger towards the answer: their outlines go from 0.4 to 0.8 and their icons
  // from 0.6 to 1. The last bubble's body is 84 by 64, so from 264 and 118 its middle falls on
  // 306, 150, where the trail ends.
  return (
    <>
      <div data-wrapped-flip>
        <svg aria-hidden width="390" height="600" data-wa="trail">
          <path d={trail} data-wrapped-trail />
        </svg>
      </div>
      {trailPoints.map(([x, y], index) => (
        <div
          key={x}
          data-wa="bubble"
          style={{ ...entering({ index }), insetInlineStart: x - 33, top: y - 25, width: 66, height: 62 }}
        >
          <svg aria-hidden width="66" height="62" data-wrapped-bubble="plain">
            <path d={bubble} strokeOpacity={0.4 + 0.1 * index} />
          </svg>
          <Reply
            aria-hidden
            size={20}
            strokeWidth={2}
            className="absolute start-[23px] top-[15px]"
            opacity={0.6 + 0.1 * index}
          />
        </div>
      ))}
      <div data-wa="bubble-last" style={{ insetInlineStart: 264, top: 118, width: 84, height: 76 }}>
        <div data-wrapped-glow />
        <svg aria-hidden width="84" height="76" data-wrapped-bubble="foil">
          <path d={lastBubble} />
        </svg>
        <Check aria-hidden size={28} strokeWidth={3} className="absolute start-[28px] top-[18px]" />
      </div>
    </>
  );
}

/** How each part of the ring is drawn, one after the other. */
const arcTimings = [
  { ms: 1000, ease: "cubic-bezier(.3,1.25,.5,1)", delay: 550 },
  { ms: 700, ease: "cubic-bezier(.3,1.3,.5,1)", delay: 1100 },
  { ms: 600, ease: "cubic-bezier(.3,1.3,.5,1)", delay: 1450 },
];
const ringEyes = brandEyesBox({ x: 84, y: 99, width: 68 });

type Parts = { parts: readonly RingPart<RecapReadKind>[] };

/**
 * The first part is drawn twice: at once in the halo, for the glow, and again among the arcs that
 * enter. Without parts there is no halo arc and the eyes stand alone.
 */
export function WrappedRing({ parts }: Parts) {
  const [first] = parts;
  return (
    <div data-wa="ring" style={absoluteBox({ x: 77, y: 434, size: ringSize })}>
      <div data-wrapped-flip>
        <svg aria-hidden width={ringSize} height={ringSize} data-wa="halo" data-wrapped-arc-glow>
          {first && <RingArc {...first} index={0} isDrawn />}
        </svg>
        <svg aria-hidden width={ringSize} height={ringSize}>
          {parts.map((part, index) => (
            <RingArc key={part.id} {...part} index={index} />
          ))}
        </svg>
      </div>
      <span
        className="absolute text-[var(--color-wrapped-cream)]"
        style={{ left: ringEyes.x, top: ringEyes.y, width: ringEyes.width }}
      >
        <BrandEyesMark className="w-full" />
      </span>
    </div>
  );
}

/** Longer than any arc, so that none begins a second time. */
const arcGap = 1000;

interface RingArcProps {
  length: number;
  turn: number;
  index: number;
  /** It stands there at once. */
  isDrawn?: boolean;
}

/**
 * An arc is a whole circle whose dash pattern shows a single dash. The stroke of a circle begins
 * at the right, and the turn moves that start clockwise: a length of 120 with a turn of 90 shows
 * 120 pixels from the bottom on. An index beyond the timings gets 0 ms and no delay.
 */
function RingArc({ length, turn, index, isDrawn = false }: RingArcProps) {
  const { ms, ease, delay } = arcTimings[index] ?? { ms: 0, ease: "linear", delay: 0 };
  return (
    <circle
      cx={ringSize / 2}
      cy={ringSize / 2}
      r={ringRadius}
      strokeWidth={ringStroke}
      strokeDasharray={`${length} ${arcGap}`}
      transform={`rotate(${turn} ${ringSize / 2} ${ringSize / 2})`}
      data-wa={isDrawn ? undefined : "arc"}
      data-wrapped-arc={index}
      style={{
        "--arc-ms": `${ms}ms`,
        "--arc-ease": ease,
        "--arc-delay": `${delay}ms`,
        "--arc-length": length,
      }}
    />
  );
}

/** By how many there are: where each begins, and how wide its texts may be. */
const legendColumns: Record<number, { xs: readonly number[]; room: number }> = {
  1: { xs: [40], room: 300 },
  2: { xs: [40, 214], room: 140 },
  3: { xs: [24, 140, 256], room: 92 },
};
const legendWindows: readonly CountWindow[] = [
  [1100, 800],
  [1200, 700],
  [1300, 600],
];
/**
 * The largest size of the numbers, and their fixed line height too, so the labels start at the
 * same height even when the numbers shrink.
 */
const legendNumber = 34;
const legendLabel = 16;

/** On one line if that makes the labels little smaller, else each word for itself. */
function legendLabelSize(labels: readonly string[], room: number): number {
  const sizeOf = (texts: readonly string[]) =>
    Math.min(...texts.map((text) => sizeWithin(text, "label", legendLabel, room)));
  const whole = sizeOf(labels);
  // The limit is 0.88 × 16 = 14.08. If the tightest label fits at 15, all take 15 on one line; if
  // it needs 13, the size comes from the widest single word, and the labels may wrap.
  return whole > 0.88 * legendLabel ? whole : sizeOf(labels.flatMap((label) => label.split(" ")));
}

export function WrappedReadLegend({ parts }: Parts) {
  const { t } = useTranslation("recap");
  const { xs, room } = legendColumns[parts.length] ?? { xs: [], room: 0 };
  // The tightest number sets one size for all. With three columns each has 92 − 12 = 80 pixels.
  // Without parts this is Infinity, but then no entry is drawn that could use it.
  const numberSize = Math.min(
    ...parts.map(({ count }) => sizeWithin(formatNumber(count), "number", legendNumber, room - 12)),
  );
  const labels = parts.map(({ id, count }) => t(`wrapped.legend.${id}`, { count }));
  const labelSize = legendLabelSize(labels, room);
  return parts.map(({ id, count }, index) => {
    const x = xs[index] ?? 0;
    // The width of the final number, set from the start, so the box keeps its size while the count
    // runs. A relative width of 1.8 at size 34 gives 61.2 pixels.
    const width = widthOf(formatNumber(count), "number") * numberSize;
    return (
      <div key={id} aria-hidden data-wrapped-legend={index}>
        <div
          data-wa="pop"
          data-wrapped-swatch
          style={{ ...absoluteBox({ x, y: 716, size: 12 }), ...entering({ delay: 1.1, index: 2 * index }) }}
        />
        <div className="absolute top-[700px]" style={{ insetInlineStart: x + 22, width: room }}>
          <div
            data-wa="lbl"
            data-wrapped-text="num"
            style={{
              ...entering({ delay: 1.1, index: 2 * index }),
              width,
              height: legendNumber,
              fontSize: numberSize,
              lineHeight: `${legendNumber}px`,
            }}
          >
            <span data-wrapped-foil={index === 0 ? "text" : undefined}>
              <WrappedCount value={count} window={legendWindows[index] ?? [0, 0]} />
            </span>
          </div>
          <p
            data-wa="lbl"
            data-wrapped-text="legend-label"
            style={{ ...entering({ delay: 1.1, index: 2 * index + 1 }), fontSize: labelSize }}
          >
            {labels[index]}
          </p>
        </div>
      </div>
    );
  });
}

/**
 * The outer element holds place, turn and opacity, and the inner one carries the entrance, so the
 * two don't compete for the same styles. The vertical place is the key because the horizontal one
 * just alternates between 87 and 103.
 */
export function WrappedBars() {
  return (
    <>
      {wrappedBars.map(({ x, y, turn, opacity }, index) => (
        <div
          key={y}
          data-wrapped-bar
          style={{ insetInlineStart: x, top: y, opacity, "--rot": `${turn}deg` } satisfies CSSProperties}
        >
          <div
            data-wa="bar"
            data-wrapped-bar-fill={index === 0 ? "foil" : "plain"}
            style={entering({ index })}
          />
        </div>
      ))}
      <WrappedSparkle box={{ x: 299, y: 107, size: 22 }} look="foil" delay={0.9} />
    </>
  );
}

/** On the upright stage the number stands below the orb: no spark points at it. */
const isOverNumber = (index: number) => Math.abs(index - wrappedSparks.length / 2) <= 4;

export function WrappedSparks({ place: { x, y, scale } }: { place: Kit }) {
  // Up to a scale of 1 the indexes 6 to 14 are left out, at angles from 108 to 252, which leaves
  // 11 of the 20 sparks. A larger scale shows them all.
  const shown = wrappedSparks.filter((_, index) => scale > 1 || !isOverNumber(index));
  return (
    <div className="absolute" style={{ insetInlineStart: x, top: y, "--scale": scale }}>
      {shown.map(({ angle, reach }) => (
        <div
          key={angle}
          data-wrapped-spark={reach > 150 ? "long" : "short"}
          style={{ "--a": `${angle}deg`, "--far": `${-reach}px` }}
        >
          <div data-wa="spark" />
        </div>
      ))}
    </div>
  );
}
