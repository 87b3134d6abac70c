/*
 * Draws the current tour step: a dark layer over the window, a ring around the target and a card
 * with the step's text and buttons. `useTourTarget` supplies the target's box, from which the hole
 * in the layer, the ring and the card's anchor all follow. While the box is null the layer has no
 * hole and the card hangs on an empty point in the middle of the window. The buttons and Escape
 * act on the tour store, and the parent passes the new index back in.
 */
import { Direction } from "radix-ui";
import { type RefObject, useEffect, useId, useRef } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { mergeClasses } from "~/client/ui/classes";
import { logicalSide } from "~/client/ui/direction";
import { Popover, PopoverAnchor, PopoverContent } from "~/client/ui/popover";
import { tourSteps } from "../tour-steps";
import { spotlightClipPath } from "./spotlight";
import { OnboardingTourStore } from "./tour-store";
import { useTourTarget } from "./use-tour-target";

/** One of the tour's cards beside what it tells of, with everything else in the dark. */
export function TourStepView({ index }: { index: number }) {
  // An index beyond the last step gives undefined, and then nothing is drawn.
  const step = tourSteps[index];
  return step && <TourStepPopover step={step} index={index} />;
}

interface TourStepProps {
  step: (typeof tourSteps)[number];
  index: number;
}

function TourStepPopover({ step, index }: TourStepProps) {
  const { t } = useTranslation("onboarding");
  const direction = Direction.useDirection();
  // The popover isn't keyed by step, so its elements live on from one step to the next and the
  // ring and hole can glide to the new box.
  const box = useTourTarget(step);
  // Held here and not in the card, because the popover's focus handler needs the button too.
  const nextRef = useRef<HTMLButtonElement>(null);
  // `open` is fixed: the card goes when the store's step no longer renders it, not when the
  // popover wants to close. Clicks outside are therefore prevented from dismissing it, and Escape
  // is passed on to `skip`.
  return (
    <Popover open>
      <div
        aria-hidden
        className="fade-motion fixed inset-0 z-40 bg-surface-overlay transition-[clip-path] duration-slow"
        style={{ clipPath: box ? spotlightClipPath(box) : undefined }}
      />
      <PopoverAnchor asChild>
        <div
          aria-hidden
          className={mergeClasses(
            "pointer-events-none fixed z-40 rounded-xl transition-[top,left,width,height] duration-slow",
            box && "shadow-orb-sm-active ring-2 ring-accent",
          )}
          style={box ?? { top: "50%", left: "50%", width: 0, height: 0 }}
        />
      </PopoverAnchor>
      <PopoverContent
        onOpenAutoFocus={(event) => event.preventDefault()}
        aria-label={t("card.label")}
        side={box ? logicalSide(step.side, direction) : "top"}
        sideOffset={12}
        collisionPadding={16}
        updatePositionStrategy="always"
        onEscapeKeyDown={OnboardingTourStore.getState().skip}
        onInteractOutside={(event) => event.preventDefault()}
        onFocusOutside={({ detail }) => {
          // Where nothing is lit, only another dialog may have the focus, and no screen that has just opened.
          const { target } = detail.originalEvent;
          // The target of an event needn't be an element, and `closest` exists on elements only.
          const isInDialog = target instanceof Element && target.closest("[role=dialog]") !== null;
          // With a lit target the focus may go there, so it is drawn back to the button just while
          // there is no box.
          if (!box && !isInDialog) nextRef.current?.focus();
        }}
        className="w-80 max-w-[calc(100vw-2rem)] gap-3"
      >
        <TourStepCard step={step} index={index} isPlaced={box !== null} nextRef={nextRef} />
      </PopoverContent>
    </Popover>
  );
}

interface TourStepCardProps extends TourStepProps {
  /**
   * Turns true once the target has its box, which makes the card take the focus a second time.
   */
  isPlaced: boolean;
  nextRef: RefObject<HTMLButtonElement | null>;
}

function TourStepCard({ step, index, isPlaced, nextRef }: TourStepCardProps) {
  const { t } = useTranslation("onboarding");
  const { next, back, skip } = OnboardingTourStore();
  // Ties the step's title and body to the next button, so a screen reader reads them when the
  // button gets the focus.
  const textId = useId();
  // A screen that has just opened for the step may have taken the focus.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each step begins here, and again once its target is there.
  useEffect(() => nextRef.current?.focus(), [index, isPlaced]);
  // The index counts from 0 and the counter from 1. Of 7 steps, index 0 reads 1 and has no back
  // button; index 6 reads 7 and its button says finish, as 6 + 1 is not below 7.
  const total = tourSteps.length;
  return (
    <>
      <div className="flex items-center justify-between text-faint text-xs">
        <span className="tabular-nums">{t("card.counter", { current: index + 1, total })}</span>
        <span aria-hidden className="flex gap-1.5">
          {tourSteps.map(({ id }, at) => (
            <span
              key={id}
              className={mergeClasses(
                "size-1.5 rounded-full",
                at === index ? "bg-accent" : "bg-border-strong",
              )}
            />
          ))}
        </span>
      </div>
      <div id={textId} className="flex flex-col gap-1">
        <h2 className="font-brand font-medium text-panel-title">{t(`steps.${step.id}.title`)}</h2>
        <p className="text-muted">{t(`steps.${step.id}.body`)}</p>
      </div>
      <div className="flex items-center gap-2">
        <Button variant="ghost" size="sm" className="-ms-2 me-auto text-muted" onClick={skip}>
          {t("card.skip")}
        </Button>
        {index > 0 && (
          <Button variant="outline" size="sm" onClick={back}>
            {t("card.back")}
          </Button>
        )}
        <Button ref={nextRef} size="sm" aria-describedby={textId} onClick={next}>
          {t(index + 1 < total ? "card.next" : "card.finish")}
        </Button>
      </div>
    </>
  );
}
