import { Dialog } from "radix-ui";
import { useEffect, useEffectEvent, useState } from "react";
import type { SettingsSection } from "~/client/features/settings/sections";
import { formatNumber } from "~/client/i18n/formats";
import { textDirection } from "~/client/i18n/locale";
import { useTranslation } from "~/client/i18n/use-translation";
import { isDesktopShell } from "~/client/platform/bridge";
import { exceptWhatStandsAbove } from "~/client/ui/dialog";
import { useMotionMode } from "~/client/ui/motion";
import { useFocusReturn } from "~/client/ui/use-focus-return";
import { useKeepRecapTip } from "../page/use-keep-tip";
import type { Recap } from "../recap-api";
import { buildWrappedDeck } from "./deck";
import { storyGeometry } from "./geometry";
import { type StoryAction, StoryActionsContext, WrappedSvgDefs } from "./pieces";
import { WrappedSlideContent } from "./slides";
import { wrappedMonthTitle, wrappedSlideLabel, wrappedSlideName } from "./story-texts";
import { useIsCovered } from "./use-is-covered";
import { useWrappedShare } from "./use-share";
import { useWrappedFit } from "./use-story-fit";
import { useStoryPlayer } from "./use-story-player";
import { WrappedControls, WrappedTapZones } from "./wrapped-controls";
import { WrappedSlide } from "./wrapped-slide";
import "./story.css";

interface WrappedPlayerProps {
  recap: Recap;
  onClose: () => void;
  onChangeSetting: (section: SettingsSection) => void;
}

/** The desktop's window has no frame of its own: its buttons, and what it is moved by, stand above the story. */
const desktopBarHeight = 36;

/** A month as a film, over the whole window. */
export function WrappedPlayer({ recap, onClose, onChangeSetting }: WrappedPlayerProps) {
  const { t, language } = useTranslation("recap");
  const { t: settingsText } = useTranslation("settings");
  const texts = { t, settingsText };
  const isRtl = textDirection(language) === "rtl";
  // What changes meanwhile, such as a tip that is kept, changes nothing of the story.
  const [deck] = useState(() => buildWrappedDeck(recap));
  const { slides } = deck;

  const [dialog, setDialog] = useState<HTMLElement | null>(null);
  const player = useStoryPlayer({ slides: slides.length, isRtl, isCovered: useIsCovered(dialog) });
  const { clock, index, entry, leaving, isPaused, go } = player;
  const barHeight = isDesktopShell() ? desktopBarHeight : 0;
  const { layout, scale } = useWrappedFit(barHeight);
  const geometry = storyGeometry[layout];
  const isReduced = useMotionMode() === "reduced";

  const current = slides[index];
  const keepTip = useKeepRecapTip();
  const total = slides.find((slide) => slide.kind === "total");
  const share = useWrappedShare(
    deck.month,
    {
      number: formatNumber(total?.count ?? 0),
      label: total ? wrappedSlideLabel(total, texts) : "",
      month: wrappedMonthTitle(deck, t),
      isRtl,
    },
    current?.kind === "total",
  );
  const actions: Record<StoryAction, () => void> = {
    close: onClose,
    changeSetting: () => current?.kind === "tip" && onChangeSetting(current.settings),
    share: () => void share(),
    replay: () => go(0),
    keepTip: () => {
      keepTip(deck.month);
      go(index + 1);
    },
  };

  const focusStory = useEffectEvent(() => {
    const { activeElement } = document;
    const isFree = !activeElement || activeElement === document.body || activeElement.closest("[inert]");
    if (isFree) dialog?.focus();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: with each slide the buttons of the last one go
  useEffect(() => focusStory(), [entry]);
  const focusReturn = useFocusReturn({
    onOpenAutoFocus(event) {
      event.preventDefault();
      dialog?.focus();
    },
  });

  const shown = [
    ...(leaving ? [{ ...leaving, phase: "out" as const }] : []),
    { index, entry, phase: "in" as const },
  ];
  const nameOf = (place: number) => {
    const slide = slides[place];
    return slide ? wrappedSlideName(slide, deck, texts) : "";
  };
  return (
    <Dialog.Root open onOpenChange={(isOpen) => !isOpen && onClose()}>
      <Dialog.Portal>
        <Dialog.Content
          ref={setDialog}
          aria-describedby={undefined}
          data-wrapped-dialog
          onKeyDown={player.onKeyDown}
          onInteractOutside={exceptWhatStandsAbove()}
          {...focusReturn}
        >
          <Dialog.Title className="sr-only">{t("wrapped.title")}</Dialog.Title>
          <p aria-live="polite" className="sr-only">
            {isPaused ? t("wrapped.paused") : nameOf(index)}
          </p>
          {barHeight > 0 && <div className="window-drag w-full shrink-0" style={{ height: barHeight }} />}
          <div
            data-wrapped
            data-wrapped-layout={layout}
            data-wrapped-motion={isReduced ? "reduced" : "full"}
            data-wrapped-paused={isPaused || undefined}
            style={{ width: geometry.width * scale, height: geometry.height * scale }}
            {...player.holdHandlers}
          >
            <div
              data-wrapped-stage
              style={{ width: geometry.width, height: geometry.height, "--stage-scale": scale }}
            >
              <WrappedSvgDefs />
              <WrappedTapZones onTap={player.tap} />
              <StoryActionsContext value={actions}>
                {shown.map(({ index: place, entry: arrival, phase }) => {
                  const slide = slides[place];
                  return (
                    slide && (
                      <WrappedSlide
                        key={`${arrival} ${layout}`}
                        ground={geometry[slide.kind]}
                        stage={geometry}
                        name={nameOf(place)}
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
                slides={slides.length}
                index={index}
                entry={entry}
                clock={clock}
                onClose={onClose}
              />
            </div>
          </div>
        </Dialog.Content>
      </Dialog.Portal>
    </Dialog.Root>
  );
}
