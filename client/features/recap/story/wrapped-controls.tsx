/*
 * Draws what moves a story and shows where it stands: two wide zones that step it, and the
 * controls with a segment for each slide, a mark and a button to close. Position, entry and clock
 * come down from the player, while steps and closing go back up through callbacks. The one state
 * kept here is the clock reading that a segment's fill takes when it mounts, so the keys decide
 * when a fill starts anew.
 */
import { X } from "lucide-react";
import { useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { BrandEyesMark } from "~/client/ui/brand";
import type { StoryGeometry } from "./geometry";
import { absoluteBox } from "./pieces";
import { brandEyesBox, splitSegments } from "./stage";
import type { StoryClock } from "./story-clock";

/** Two wide buttons below the slides: back, and on. Their focus is drawn above the slides. */
export function WrappedTapZones({ onTap }: { onTap: (step: -1 | 1) => void }) {
  const { t } = useTranslation("recap");
  // The steps follow the order of the slides, not the sides of the screen. Neither button is
  // disabled at an end, because the player ignores a step before the first slide or past the last.
  return (
    <>
      <button
        type="button"
        data-wrapped-button="tap"
        data-wrapped-zone="previous"
        aria-label={t("wrapped.previous")}
        onClick={() => onTap(-1)}
      />
      <button
        type="button"
        data-wrapped-button="tap"
        data-wrapped-zone="next"
        aria-label={t("wrapped.next")}
        onClick={() => onTap(1)}
      />
    </>
  );
}

interface WrappedControlsProps {
  geometry: StoryGeometry;
  slides: number;
  index: number;
  /** Of each arrival another one. */
  entry: number;
  clock: StoryClock;
  onClose: () => void;
}

export function WrappedControls({ geometry, slides, index, entry, clock, onClose }: WrappedControlsProps) {
  const { t } = useTranslation("recap");
  const { segments, mark, close } = geometry.chrome;
  const { top, height } = segments;
  const eyes = brandEyesBox(mark);
  // With five slides and index 2, places 0 and 1 are done, 2 runs, and 3 and 4 have no fill. The
  // running fill's key is the entry, so arriving at a slide again mounts a new fill, while those
  // that stay done keep "full" and aren't mounted again.
  return (
    <div data-wrapped-controls>
      {splitSegments(slides, geometry.width, segments).map(({ x, width }, place) => (
        <span
          key={x}
          data-wrapped-seg={place < index ? "done" : place === index ? "run" : "next"}
          style={{ insetInlineStart: x, top, width, height }}
        >
          {place <= index && <SegmentFill key={place === index ? entry : "full"} clock={clock} />}
        </span>
      ))}
      <span className="absolute" style={{ insetInlineStart: eyes.x, top: eyes.y, width: eyes.width }}>
        <BrandEyesMark className="w-full" />
      </span>
      <span data-wrapped-ring="previous" />
      <span data-wrapped-ring="next" />
      <button
        type="button"
        data-wrapped-button="close"
        aria-label={t("wrapped.close")}
        style={absoluteBox(close)}
        onClick={onClose}
      >
        <X aria-hidden size={close.icon} strokeWidth={2} />
      </button>
    </div>
  );
}

/** It fills while its slide is shown; where it is drawn half-way, it goes on from there. */
function SegmentFill({ clock }: { clock: StoryClock }) {
  // Read once, on mounting: later renders must not shift a fill that is already moving. Mounted
  // 2000 ms into a slide, it passes "2s" to the style sheet.
  const [late] = useState(() => clock.elapsed());
  return <span data-wrapped-seg-fill style={{ "--late": `${late / 1000}s` }} />;
}
