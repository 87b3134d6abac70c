import type { LucideIcon } from "lucide-react";
import { type CSSProperties, createContext, type ReactNode, use } from "react";
import { formatNumber } from "~/client/i18n/formats";
import { BrandEyesMark } from "~/client/ui/brand";
import { singlePress } from "~/client/ui/stray-presses";
import { sizeWithin, widthOf } from "./fit-text";
import type { Box, Kit, PillBox, StackPlace } from "./geometry";
import { centredBrandEyesBox } from "./stage";
import { type CountWindow, useCountUp } from "./story-clock";

/** When a piece enters: so many seconds after its slide, and so many steps after the first of its kind. */
interface Entrance {
  delay?: number;
  index?: number;
}

export const entering = ({ delay, index }: Entrance): CSSProperties => ({
  "--d": delay === undefined ? undefined : `${delay}s`,
  "--i": index,
});

/** Places are counted from the side on which the language begins. */
export const absoluteBox = ({ x, y, size }: Box): CSSProperties => ({
  position: "absolute",
  insetInlineStart: x,
  top: y,
  width: size,
  height: size,
});

export interface StackPiece {
  box: { stack: number; mt?: number; ms?: number };
  content: ReactNode;
}

/** Texts in columns, each below the one before it. */
export function WrappedStacks({ stacks, pieces }: { stacks: readonly StackPlace[]; pieces: StackPiece[] }) {
  return stacks.map(({ x, y }, stack) => (
    <div
      key={`${x} ${y}`}
      data-wrapped-stack={x === null ? "centre" : "at"}
      style={{ top: y, insetInlineStart: x ?? undefined }}
    >
      {pieces
        .filter(({ box }) => box.stack === stack)
        .map(({ box, content }, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a slide's texts don't change
          <div key={place} style={{ marginTop: box.mt, marginInlineStart: box.ms }}>
            {content}
          </div>
        ))}
    </div>
  ));
}

/** So much of what a large number is smaller than meant brings it nearer to its label. */
const sinking = 0.36;
/** The tail of a comma reaches below the line, where the label stands. */
const tailRoom = 0.07;

interface WrappedNumberProps extends Entrance {
  value: number;
  size: number;
  room: number;
  window: CountWindow;
  isCentred?: boolean;
}

/** A large number that counts up. Its size and its place are those of the final one. */
export function WrappedNumber({ value, size, room, window, isCentred, ...entrance }: WrappedNumberProps) {
  const final = formatNumber(value);
  const shown = sizeWithin(final, "number", size, room);
  const sunk = isCentred ? 0 : (size - shown) * sinking;
  const lifted = /\p{P}/u.test(final) ? tailRoom * shown : 0;
  return (
    <div
      aria-hidden
      data-wa="num"
      data-wrapped-text="num"
      style={{
        ...entering(entrance),
        width: widthOf(final, "number") * shown,
        height: size,
        fontSize: shown,
        lineHeight: `${size}px`,
        textAlign: isCentred ? "center" : "start",
        top: sunk - lifted,
      }}
    >
      <span data-wa="halo" data-wrapped-halo style={entering({ delay: (window[0] + window[1]) / 1000 })}>
        {final}
      </span>
      <span data-wrapped-foil="text">
        <WrappedCount value={value} window={window} />
      </span>
    </div>
  );
}

export const WrappedCount = ({ value, window }: { value: number; window: CountWindow }) =>
  formatNumber(useCountUp(value, window));

interface TextProps extends Entrance {
  children: string;
  size: number;
  room: number;
}

export function WrappedLabel({ children, size, room, ...entrance }: TextProps) {
  return (
    <p
      aria-hidden
      data-wa="lbl"
      data-wrapped-text="label"
      style={{ ...entering(entrance), fontSize: sizeWithin(children, "label", size, room) }}
    >
      {children}
    </p>
  );
}

export function WrappedSerif({ children, size, room, ...entrance }: TextProps) {
  return (
    <p
      aria-hidden
      data-wa="lbl"
      data-wrapped-text="serif"
      style={{ ...entering(entrance), fontSize: sizeWithin(children, "serif", size, room) }}
    >
      {children}
    </p>
  );
}

/** The story's own name. */
export function WrappedWord({ children, size, room, ...entrance }: TextProps) {
  return (
    <p
      aria-hidden
      data-wa="num"
      data-wrapped-text="word"
      style={{ ...entering(entrance), fontSize: sizeWithin(children, "word", size, room) }}
    >
      <span data-wa="halo" data-wrapped-halo>
        {children}
      </span>
      <span data-wrapped-foil="text">{children}</span>
    </p>
  );
}

/** A drawing made for the upright stage, moved and enlarged as a whole. */
export function WrappedKit({ kit: { x, y, scale }, children }: { kit: Kit; children: ReactNode }) {
  return (
    <div data-wrapped-kit style={{ "--x": `${x}px`, "--y": `${y}px`, "--scale": scale }}>
      {children}
    </div>
  );
}

export function WrappedOrb({ box, ...entrance }: { box: Box } & Entrance) {
  const radius = box.size / 2;
  const eyes = centredBrandEyesBox(radius);
  return (
    <div data-wa="orb" style={{ ...absoluteBox(box), ...entering(entrance) }}>
      <div data-wrapped-orb style={{ "--r": `${radius}px` }}>
        <span style={{ left: eyes.x + radius, top: eyes.y + radius, width: eyes.width }}>
          <BrandEyesMark className="w-full" />
        </span>
      </div>
    </div>
  );
}

export const sparklePath =
  "M1 0C1.14 .86 1.14 .86 2 1C1.14 1.14 1.14 1.14 1 2C.86 1.14 .86 1.14 0 1C.86 .86 .86 .86 1 0Z";

interface SparkleProps extends Entrance {
  box: Box;
  look: "foil" | "cream";
}

/** Of a slide's two sparkles, the cream one glitters later. */
export function WrappedSparkle({ box, look, ...entrance }: SparkleProps) {
  return (
    <div data-wa="pop" style={{ ...absoluteBox(box), ...entering(entrance) }}>
      {look === "foil" && <div data-wrapped-glow />}
      <svg aria-hidden viewBox="0 0 2 2" data-wrapped-sparkle={look}>
        <path d={sparklePath} />
      </svg>
    </div>
  );
}

const foilStops = [
  ["deep", 0],
  ["pale", 0.24],
  ["light", 0.44],
  ["gold", 0.6],
  ["cream", 0.82],
  ["antique", 1],
] as const;

/** The foil of everything that is drawn. */
export function WrappedSvgDefs() {
  const stops = foilStops.map(([colour, offset]) => (
    <stop key={colour} offset={offset} stopColor={`var(--color-wrapped-${colour})`} />
  ));
  return (
    <svg aria-hidden width="0" height="0" className="absolute">
      <linearGradient id="wrapped-foil" x1="0" y1=".1" x2="1" y2=".9">
        {stops}
      </linearGradient>
      <linearGradient id="wrapped-ring" gradientUnits="userSpaceOnUse" x1="0" y1="23.6" x2="236" y2="212.4">
        {stops}
      </linearGradient>
    </svg>
  );
}

/** What the buttons of slides do. */
export type StoryAction = "close" | "replay" | "share" | "keepTip" | "changeSetting";

/** Only buttons read it: whatever else changes, a slide is drawn once. */
export const StoryActionsContext = createContext<Partial<Record<StoryAction, () => void>>>({});

interface StoryButtonProps {
  look: "primary" | "secondary" | "replay";
  action: StoryAction;
  style: CSSProperties;
  children: ReactNode;
}

export function StoryButton({ look, action, style, children }: StoryButtonProps) {
  const press = use(StoryActionsContext)[action];
  return (
    <button type="button" data-wrapped-button={look} style={style} onClick={press && singlePress(press)}>
      {children}
    </button>
  );
}

interface Pill {
  label: string;
  icon?: LucideIcon;
  action: StoryAction;
}

const pillPadding = 18;
const pillIcon = 18;

/** Buttons side by side, the first one in gold. */
export function WrappedPills({ box, buttons, delay }: { box: PillBox; buttons: Pill[]; delay: number }) {
  const { width, height, gap, font } = box;
  return (
    <div className="flex" style={{ gap }}>
      {buttons.map(({ label, icon: Icon, action }, index) => {
        const room = width - 2 * pillPadding - (Icon ? pillIcon + 8 : 0);
        return (
          <div key={action} data-wa="btn" style={{ ...entering({ delay, index }), width, height }}>
            <StoryButton
              look={index === 0 ? "primary" : "secondary"}
              action={action}
              style={{ fontSize: sizeWithin(label, "label", font, room) }}
            >
              {Icon && <Icon aria-hidden size={pillIcon} strokeWidth={2} />}
              {label}
            </StoryButton>
          </div>
        );
      })}
    </div>
  );
}
