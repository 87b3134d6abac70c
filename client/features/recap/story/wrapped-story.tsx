import { useMemo, useState } from "react";
import { formatNumber } from "~/client/i18n/formats";
import { textDirection } from "~/client/i18n/locale";
import { useTranslation } from "~/client/i18n/use-translation";
import { isDesktopShell } from "~/client/platform/bridge";
import type { SettingsSection } from "~/client/shared/settings/sections";
import { useKeepRecapTip } from "../page/use-keep-tip";
import type { Recap } from "../recap-api";
import { buildWrappedDeck } from "./deck";
import type { StoryAction } from "./pieces";
import { wrappedMonthTitle, wrappedSlideLabel, wrappedSlideName } from "./story-texts";
import { useIsCovered } from "./use-is-covered";
import { useWrappedShare } from "./use-share";
import { useWrappedPlayer } from "./use-story-player";
import { WrappedStage } from "./wrapped-stage";

export interface StoryProps {
  recap: Recap;
  onClose: () => void;
  onChangeSetting: (section: SettingsSection) => void;
}

/** The desktop's window has no frame of its own: its buttons, and what it is moved by, stand above the story. */
const desktopBarHeight = 36;

/** What the dialog holds. It takes the keys, and says which slide is shown by the element of that identifier. */
export function WrappedStory({ recap, onClose, onChangeSetting, saidId }: StoryProps & { saidId: string }) {
  const { t, language } = useTranslation("recap");
  const { t: settingsText } = useTranslation("settings");
  const texts = useMemo(() => ({ t, settingsText }), [t, settingsText]);
  const isRtl = textDirection(language) === "rtl";
  // What changes meanwhile, such as a tip that is kept, changes nothing of the story.
  const [deck] = useState(() => buildWrappedDeck(recap));
  const { slides } = deck;
  const names = useMemo(
    () => slides.map((slide) => wrappedSlideName(slide, deck, texts)),
    [slides, deck, texts],
  );

  const [place, setPlace] = useState<HTMLElement | null>(null);
  const player = useWrappedPlayer({ slides: slides.length, isRtl, isCovered: useIsCovered(place) });
  const { index, isPaused, go } = player;
  const barHeight = isDesktopShell() ? desktopBarHeight : 0;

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

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the whole story takes the keys
    <div ref={setPlace} tabIndex={-1} data-wrapped-story onKeyDown={player.onKeyDown}>
      <p id={saidId} aria-live="polite" className="sr-only">
        {isPaused ? t("wrapped.paused") : names[index]}
      </p>
      {barHeight > 0 && <div className="window-drag w-full shrink-0" style={{ height: barHeight }} />}
      <WrappedStage deck={deck} player={player} actions={actions} names={names} barHeight={barHeight} />
    </div>
  );
}
