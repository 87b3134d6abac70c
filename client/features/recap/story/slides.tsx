/*
 * Turns one slide of the story into its drawing, its texts and its buttons. A switch picks the
 * content by the slide's kind; each kind but the intro goes through one shared component, which
 * sets out the drawing, the counting number and its label, and takes further pieces from the
 * slides that say more. Places and sizes come in with the geometry, words from the translations,
 * and delays from the table of count windows or from the slide's own markup. Buttons carry just
 * the name of an action, so what a press does isn't decided here.
 */
import { RotateCcw, Settings2, Share } from "lucide-react";
import { memo, type ReactNode } from "react";
import { assertNever } from "~/client/base/assert-never";
import { useTranslation } from "~/client/i18n/use-translation";
import type { SlideOf, StoryDeck, StorySlide } from "./deck";
import {
  WrappedBars,
  WrappedCards,
  WrappedDeadlineRows,
  WrappedOrbit,
  WrappedReadLegend,
  WrappedReplyTrail,
  WrappedRing,
  WrappedSparks,
} from "./drawings";
import type { StoryGeometry } from "./geometry";
import {
  entering,
  type StackPiece,
  StoryButton,
  WrappedKit,
  WrappedLabel,
  WrappedNumber,
  WrappedOrb,
  WrappedPills,
  WrappedSerif,
  WrappedSparkle,
  WrappedStacks,
  WrappedWord,
} from "./pieces";
import type { CountWindow } from "./story-clock";
import { wrappedFarewell, wrappedMonthTitle, wrappedSlideLabel } from "./story-texts";

/**
 * Kind narrows the slide alone. Deck and geometry come whole to every slide, and each component
 * takes its own part, such as geometry.tip.
 */
interface SlideProps<Kind extends StorySlide["kind"]> {
  slide: SlideOf<Kind>;
  deck: StoryDeck;
  geometry: StoryGeometry;
}

/** When each slide's number counts, in milliseconds, and when the number and its label enter, in seconds. */
const WRAPPED_COUNT_WINDOWS = {
  acted: { window: [120, 900], number: 0, label: 0.25 },
  handled: { window: [550, 900], number: 0.55, label: 1 },
  deadlines: { window: [120, 650], number: 0, label: 0.25 },
  replies: { window: [200, 700], number: 0.2, label: 0.6 },
  read: { window: [120, 1000], number: 0, label: 0.25 },
  tip: { window: [300, 850], number: 0.3, label: 0.75 },
  total: { window: [500, 1000], number: 0.5, label: 0.95 },
} satisfies Record<string, { window: CountWindow; number: number; label: number }>;

/**
 * The kinds that count are the keys of the table above. A new one needs an entry there, and
 * geometry under the same name, before CountedSlide can show it.
 */
type CountedKind = keyof typeof WRAPPED_COUNT_WINDOWS;

/**
 * The memo compares slide, deck and geometry by identity: a parent that builds one of them anew on
 * each render makes the slide render each time too.
 */
export const WrappedSlideContent = memo(function WrappedSlideContent({
  slide,
  ...props
}: SlideProps<StorySlide["kind"]>) {
  switch (slide.kind) {
    case "intro":
      return <IntroSlide slide={slide} {...props} />;
    case "acted":
      return (
        <CountedSlide slide={slide} {...props}>
          <WrappedCards />
        </CountedSlide>
      );
    case "handled":
      return <HandledSlide slide={slide} {...props} />;
    case "deadlines":
      return (
        <CountedSlide slide={slide} {...props}>
          <WrappedDeadlineRows box={props.geometry.deadlines.rows} items={slide.items} />
        </CountedSlide>
      );
    case "replies":
      return (
        <CountedSlide slide={slide} {...props}>
          <WrappedReplyTrail />
        </CountedSlide>
      );
    // Ring and legend are given the same parts. Filtering or sorting them for one alone would make
    // the two disagree.
    case "read":
      return (
        <CountedSlide slide={slide} {...props}>
          <WrappedRing parts={slide.parts} />
          <WrappedReadLegend parts={slide.parts} />
        </CountedSlide>
      );
    case "tip":
      return <TipSlide slide={slide} {...props} />;
    case "total":
      return <TotalSlide slide={slide} {...props} />;
    // With a case for every kind, nothing is left for slide to be here. A kind added to the deck
    // without a case of its own ends up in this call.
    default:
      return assertNever(slide, "slide");
  }
});

/**
 * Without a number there is no count window, so the order of entry lies in the delays below: the
 * orb at 0.15 s, the month's title at 0.5 s, the big word at 0.68 s and both sparkles at 0.75 s.
 */
function IntroSlide({ deck, geometry: { intro } }: SlideProps<"intro">) {
  const { t } = useTranslation("recap");
  const { orb, sparkles, stacks, room, your, wrapped } = intro;
  return (
    <>
      <WrappedOrb box={orb} delay={0.15} />
      <WrappedSparkle box={sparkles[0]} look="foil" delay={0.75} />
      <WrappedSparkle box={sparkles[1]} look="cream" delay={0.75} index={2} />
      <WrappedStacks
        stacks={stacks}
        pieces={[
          {
            box: your,
            content: (
              <WrappedSerif size={your.size} room={room} delay={0.5}>
                {wrappedMonthTitle(deck, t)}
              </WrappedSerif>
            ),
          },
          {
            box: wrapped,
            content: (
              <WrappedWord size={wrapped.size} room={room} delay={0.68}>
                {t("wrapped.wrapped")}
              </WrappedWord>
            ),
          },
        ]}
      />
    </>
  );
}

/**
 * Takes the union of the counted kinds, so one component serves them all. The extra pieces are
 * optional because only handled, tip and total have some.
 */
interface CountedSlideProps extends SlideProps<CountedKind> {
  /** The drawing. */
  children: ReactNode;
  /** What is said below the label. */
  more?: StackPiece[];
}

/** A number, what it counts, and a drawing. */
function CountedSlide({ slide, geometry, children, more = [] }: CountedSlideProps) {
  // A tip's label may name its cards in words from the settings, so wrappedSlideLabel wants both
  // translations, though the other kinds use just the first.
  const { t } = useTranslation("recap");
  const { t: settingsText } = useTranslation("settings");
  // The kind is the key to both the geometry and the count window. number.stack is an index into
  // stacks: a stack whose x is null has its number centred, while an index without a stack gives
  // undefined, which doesn't count as null.
  const { kit, stacks, room, number, label } = geometry[slide.kind];
  // The window is in milliseconds, the delays in seconds, and the two have to be kept in step by
  // hand. For handled, the number enters at 0.55 s, just as its count begins at 550 ms; the count
  // runs for 900 ms, until 1450 ms, and the label enters meanwhile at 1 s.
  const { window, ...delays } = WRAPPED_COUNT_WINDOWS[slide.kind];
  return (
    <>
      <WrappedKit kit={kit}>{children}</WrappedKit>
      <WrappedStacks
        stacks={stacks}
        pieces={[
          {
            box: number,
            content: (
              <WrappedNumber
                value={slide.count}
                size={number.size}
                room={room}
                window={window}
                delay={delays.number}
                isCentred={stacks[number.stack]?.x === null}
              />
            ),
          },
          {
            box: label,
            content: (
              <WrappedLabel size={label.size} room={room} delay={delays.label}>
                {wrappedSlideLabel(slide, { t, settingsText })}
              </WrappedLabel>
            ),
          },
          ...more,
        ]}
      />
    </>
  );
}

/**
 * The aside enters at 1 s, together with the label, whose delay stands in the table of count
 * windows; whoever moves one should look at the other. wrappedSlideName says the same aside in its
 * sentence.
 */
function HandledSlide(props: SlideProps<"handled">) {
  const { t } = useTranslation("recap");
  const { aside, room } = props.geometry.handled;
  return (
    <CountedSlide
      {...props}
      more={[
        {
          box: aside,
          content: (
            <div className="text-[var(--color-wrapped-amber)]">
              <WrappedSerif size={aside.size} room={room} delay={1} index={1}>
                {t("wrapped.aside")}
              </WrappedSerif>
            </div>
          ),
        },
      ]}
    >
      <WrappedOrbit />
    </CountedSlide>
  );
}

/**
 * The question enters with the label at 0.75 s. The buttons follow at 1.1 s, just before the count
 * ends at 300 + 850 = 1150 ms.
 */
function TipSlide(props: SlideProps<"tip">) {
  const { t } = useTranslation("recap");
  const { ask, buttons, room } = props.geometry.tip;
  return (
    <CountedSlide
      {...props}
      more={[
        {
          box: ask,
          content: (
            <WrappedSerif size={ask.size} room={room} delay={0.75} index={1.5}>
              {t("wrapped.tip.ask")}
            </WrappedSerif>
          ),
        },
        {
          box: buttons,
          content: (
            <WrappedPills
              box={buttons}
              delay={1.1}
              buttons={[
                { label: t("wrapped.tip.change"), icon: Settings2, action: "changeSetting" },
                { label: t("wrapped.tip.keep"), action: "keepTip" },
              ]}
            />
          ),
        },
      ]}
    >
      <WrappedBars />
    </CountedSlide>
  );
}

/**
 * The farewell enters with the label at 0.95 s and the pills at 1.25 s, while the number still
 * counts. Replay waits until 1.6 s, after the count has ended at 500 + 1000 = 1500 ms.
 */
function TotalSlide(props: SlideProps<"total">) {
  const { t } = useTranslation("recap");
  // replay.before and replay.after become the two values of paddingInline, which are start and end
  // rather than left and right, so an unequal pair changes sides in right-to-left text.
  const { orb, sparkles, sparks, farewell, buttons, replay, room } = props.geometry.total;
  return (
    <CountedSlide
      {...props}
      more={[
        {
          box: farewell,
          content: (
            <WrappedSerif size={farewell.size} room={room} delay={0.95} index={2}>
              {wrappedFarewell(props.deck, t)}
            </WrappedSerif>
          ),
        },
        {
          box: buttons,
          content: (
            <WrappedPills
              box={buttons}
              delay={1.25}
              buttons={[
                { label: t("wrapped.share"), icon: Share, action: "share" },
                { label: t("wrapped.close"), action: "close" },
              ]}
            />
          ),
        },
        {
          box: replay,
          content: (
            <div data-wa="btn" style={entering({ delay: 1.6 })}>
              <StoryButton
                look="replay"
                action="replay"
                style={{
                  height: replay.height,
                  fontSize: replay.font,
                  gap: replay.gap,
                  paddingInline: `${replay.before}px ${replay.after}px`,
                }}
              >
                <RotateCcw aria-hidden size={replay.icon} strokeWidth={2.2} />
                {t("wrapped.replay")}
              </StoryButton>
            </div>
          ),
        },
      ]}
    >
      <WrappedSparks place={sparks} />
      <WrappedOrb box={orb} delay={0.1} />
      <WrappedSparkle box={sparkles[0]} look="foil" delay={0.65} />
      <WrappedSparkle box={sparkles[1]} look="cream" delay={0.65} index={2} />
    </CountedSlide>
  );
}
