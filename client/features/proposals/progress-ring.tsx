/*
 * Draws a small ring of three separate arcs that shows how far a card has come. The step decides
 * which arc is current, and the tone gives that arc its colour. Arcs before it get a pale stroke
 * and arcs after it the track stroke. A progress value fills only part of the current arc, over a
 * track of its own. The same step, tone and progress also make up the spoken label, since the
 * picture alone says nothing to a screen reader.
 */
import type { TextKey } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "~/client/ui/classes";

/** Three steps: the user's, ORVIK's, done. */
export interface RingState {
  /**
   * Counted from 1, as the arc positions and the spoken label both use the number as it is.
   */
  step: 1 | 2 | 3;
  tone: "yourTurn" | "acting" | "done" | "failed" | "muted";
  /** In percent. */
  progress?: number;
}

const strokes = {
  yourTurn: "stroke-feed-status-awaiting",
  acting: "stroke-feed-status-running",
  done: "stroke-feed-status-done",
  failed: "stroke-feed-status-failed",
  muted: "stroke-faint",
} satisfies Record<RingState["tone"], string>;
const trackStroke = "stroke-border-strong";
const passedStroke = "stroke-faint/45";

const steps = [1, 2, 3] as const;
const size = 14;
const strokeWidth = 2;
/**
 * Half the stroke is left free on each side: (14 - 2) / 2 = 6, so the line's outer edge just
 * touches the view box instead of being cut off.
 */
const radius = (size - strokeWidth) / 2;
/** How much of the circle a step takes, in degrees. The steps' middles lie a third of it apart. */
const arcSpan = 76;
/**
 * Degrees run clockwise from the top. Step 1 covers 22 to 98, step 2 142 to 218 and step 3 262 to
 * 338, which leaves gaps of 44 degrees, partly covered by the round line ends.
 */
const arcStart = (step: number) => 120 * step - 60 - arcSpan / 2;

/**
 * Sine gives x and the negated cosine y, because y grows downwards in SVG: angle 0 is the top,
 * "7.000 1.000", and 90 is the right, "13.000 7.000".
 */
function point(angle: number): string {
  const turn = (angle * Math.PI) / 180;
  const middle = size / 2;
  return `${(middle + radius * Math.sin(turn)).toFixed(3)} ${(middle - radius * Math.cos(turn)).toFixed(3)}`;
}

/**
 * The flags "0 1" ask for the shorter way round, drawn clockwise. That holds only while a span
 * stays under 180 degrees.
 */
const arc = (from: number, span: number) => `M${point(from)}A${radius} ${radius} 0 0 1 ${point(from + span)}`;

export function ProgressRing({ ring, className }: { ring: RingState; className?: string }) {
  const { t } = useTranslation("feed");
  const values = { step: ring.step, total: steps.length, state: t(ringStateKey(ring)) };
  const label =
    ring.progress === undefined
      ? t("r2b.ring.label", values)
      : t("r2b.ring.labelProgress", { ...values, progress: ring.progress });
  return (
    <svg
      role="img"
      aria-label={label}
      data-feed-ring={ring.tone}
      data-step={ring.step}
      viewBox={`0 0 ${size} ${size}`}
      fill="none"
      strokeWidth={strokeWidth}
      strokeLinecap="round"
      className={mergeClasses("size-3.5 shrink-0 overflow-visible rtl:-scale-x-100", className)}
    >
      {steps.map((step) => {
        const from = arcStart(step);
        if (step !== ring.step) {
          return (
            <path
              key={step}
              d={arc(from, arcSpan)}
              className={step < ring.step ? passedStroke : trackStroke}
            />
          );
        }
        // Without progress the whole arc is filled. Values outside 0 to 100 are clamped, so the
        // fill can't run into the next step; 50 fills 38 of the 76 degrees.
        const share = Math.min(Math.max(ring.progress ?? 100, 0), 100) / 100;
        return (
          <g key={step}>
            {ring.progress !== undefined && <path d={arc(from, arcSpan)} className={trackStroke} />}
            <path d={arc(from, arcSpan * share)} className={strokes[ring.tone]} />
          </g>
        );
      })}
    </svg>
  );
}

function ringStateKey({ tone, step }: RingState) {
  // Muted has two meanings, told apart by the step: at step 1 the card is snoozed, later it was
  // stopped.
  const state = tone === "muted" ? (step === 1 ? "snoozed" : "stopped") : tone;
  return `feed:r2b.ring.state.${state}` as const satisfies TextKey;
}
