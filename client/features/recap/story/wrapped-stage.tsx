/*
 * Turns the player's state into what is seen: the current slide, the one that is leaving, the
 * zones below them and the controls above. The window's size picks the layout, the layout picks
 * the geometry, and all slides and controls are drawn from that. Pauses, motion and scale go to
 * the style sheet as data attributes and variables.
 */
import { useMotionMode } from "~/client/ui/motion";
import type { StoryDeck } from "./deck";
import { storyGeometry } from "./geometry";
import { type StoryAction, StoryActionsContext, WrappedSvgDefs } from "./pieces";
import { WrappedSlideContent } from "./slides";
import { useWrappedFit } from "./use-story-fit";
import type { StoryPlayer } from "./use-story-player";
import { WrappedControls, WrappedTapZones } from "./wrapped-controls";
import { WrappedSlide } from "./wrapped-slide";

interface WrappedStageProps {
  deck: StoryDeck;
  player: StoryPlayer;
  actions: Record<StoryAction, () => void>;
  /** Each slide in a sentence. */
  names: readonly string[];
  /** What stands above the stage. */
  barHeight: number;
}

/** The slides as large as the window allows, with what moves them on. */
export function WrappedStage({ deck, player, actions, names, barHeight }: WrappedStageProps) {
  const { clock, index, entry, leaving, isPaused } = player;
  const { layout, width, height, scale, bleedX, bleedY } = useWrappedFit(barHeight);
  const geometry = storyGeometry[layout];
  const isReduced = useMotionMode() === "reduced";
  // A move from index 2, entry 3 to index 3 gives slide 2 as "out" with entry 3, then slide 3 as
  // "in" with entry 4. The leaving one comes first and drops out when the player clears it.
  const shown = [
    ...(leaving ? [{ ...leaving, phase: "out" as const }] : []),
    { index, entry, phase: "in" as const },
  ];
  // The outer box takes up the scaled size, while the inner one keeps the layout's own units: a
  // width of 400 at scale 1.5 fills 600 pixels. The hold handlers sit on the outer box, so a press
  // on any button within counts too.
  return (
    <div
      data-wrapped
      data-wrapped-layout={layout}
      data-wrapped-motion={isReduced ? "reduced" : "full"}
      data-wrapped-paused={isPaused || undefined}
      style={{ width: width * scale, height: height * scale }}
      {...player.holdHandlers}
    >
      <div
        data-wrapped-stage
        style={{
          width,
          height,
          "--stage-scale": scale,
          "--bleed-x": `${bleedX}px`,
          "--bleed-y": `${bleedY}px`,
        }}
      >
        <WrappedSvgDefs />
        <WrappedTapZones onTap={player.tap} />
        <StoryActionsContext value={actions}>
          {shown.map(({ index: place, entry: arrival, phase }) => {
            // A leaving slide keeps its entry and so its key: it stays mounted and only its phase
            // changes. A new layout changes the key, and the slide mounts again at the clock's
            // present reading. An empty deck has no slide at index 0, and nothing is drawn.
            const slide = deck.slides[place];
            return (
              slide && (
                <WrappedSlide
                  key={`${arrival} ${layout}`}
                  ground={geometry[slide.kind]}
                  stage={geometry}
                  name={names[place] ?? ""}
                  phase={phase}
                  clock={clock}
                  isCounting={phase === "in" && !isReduced}
                >
                  <WrappedSlideContent slide={slide} deck={deck} geometry={geometry} />
                </WrappedSlide>
              )
            );
          })}
        </StoryActionsContext>
        <WrappedControls
          key={layout}
          geometry={geometry}
          slides={deck.slides.length}
          index={index}
          entry={entry}
          clock={clock}
          onClose={actions.close}
        />
      </div>
    </div>
  );
}
