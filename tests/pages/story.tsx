/*
 * Turns the query of its address into a still page of recap slides. The top-level code stores the
 * digits, restores the session and loads the texts before it mounts Month, which fetches the recap
 * and hands it to Slides. Slides builds the deck and lays out the chosen slides with their
 * controls, sharing one geometry and one clock. The query is read while the module loads, so
 * another choice needs a new load of the page.
 */
import { restoreBrowserSession } from "~/client/api/session/restore";
import { UiPreferencesStore } from "~/client/base/ui-preferences";
import { type Recap, useRecapMonth } from "~/client/features/recap/recap-api";
import { buildWrappedDeck } from "~/client/features/recap/story/deck";
import { storyGeometry } from "~/client/features/recap/story/geometry";
import { WrappedSvgDefs } from "~/client/features/recap/story/pieces";
import { WrappedSlideContent } from "~/client/features/recap/story/slides";
import { createStoryClock } from "~/client/features/recap/story/story-clock";
import { useStoryFonts } from "~/client/features/recap/story/use-story-fonts";
import { WrappedControls } from "~/client/features/recap/story/wrapped-controls";
import { WrappedSlide } from "~/client/features/recap/story/wrapped-slide";
import { loadTexts } from "~/client/i18n/i18n";
import { showPage } from "../show-page";
import "~/client/features/recap/recap.css";
import "~/client/features/recap/story/story.css";

/*
 * The slides of a month as they stand in the end: `?month=2026-05&layout=landscape&zoom=0.5`, with `digits=arab` in
 * Arabic digits, and with `only=total` one of them.
 */

const parameters = new URLSearchParams(location.search);
/**
 * Anything but the exact word landscape, a missing parameter included, means portrait, so the
 * lookup in storyGeometry gets one of two known keys.
 */
const layout = parameters.get("layout") === "landscape" ? "landscape" : "portrait";
const only = parameters.get("only");
const geometry = storyGeometry[layout];
const clock = createStoryClock();

function Slides({ recap }: { recap: Recap }) {
  const deck = buildWrappedDeck(recap);
  return (
    <div
      data-wrapped-dialog
      style={{
        position: "static",
        display: "flex",
        flexFlow: "row wrap",
        gap: 12,
        justifyContent: "start",
        padding: 12,
        zoom: parameters.get("zoom") ?? 1,
      }}
    >
      <WrappedSvgDefs />
      {deck.slides.map((slide, index) => {
        // Skipped inside the map and not filtered out before it, so that index stays the slide's
        // place in the whole deck: were total the third of eight slides, its controls would still
        // get index 2 of 8. A kind that the deck lacks leaves the page without slides.
        if (only && only !== slide.kind) return null;
        return (
          <div
            key={slide.kind}
            data-wrapped
            data-wrapped-motion="reduced"
            style={{ width: geometry.width, height: geometry.height, margin: 0, overflow: "clip" }}
          >
            <div
              data-wrapped-stage
              style={{ width: geometry.width, height: geometry.height, "--stage-scale": 1 }}
            >
              <WrappedSlide
                ground={geometry[slide.kind]}
                stage={geometry}
                name={slide.kind}
                phase="in"
                clock={clock}
                isCounting={false}
              >
                <WrappedSlideContent slide={slide} deck={deck} geometry={geometry} />
              </WrappedSlide>
              <WrappedControls
                geometry={geometry}
                slides={deck.slides.length}
                index={index}
                entry={0}
                clock={clock}
                onClose={() => {}}
              />
            </div>
          </div>
        );
      })}
    </div>
  );
}

/** With the texts and fonts of the language that the address names. */
function Month() {
  useStoryFonts();
  // A missing parameter comes as null and is passed on as undefined, which calls the hook without
  // a month.
  const { data: recap } = useRecapMonth(parameters.get("month") ?? undefined);
  return recap && <Slides recap={recap} />;
}

// Stored before the first render, so that the slides don't start out in the wrong digits.
UiPreferencesStore.setState({ arabicDigits: parameters.get("digits") === "arab" ? "arab" : "latn" });
// Session and texts have to be there before Month renders, as it asks for its data right away. If
// one of these awaits rejects, the module stops and nothing is shown.
await restoreBrowserSession();
await loadTexts(["recap", "settings"]);
await showPage(<Month />);
