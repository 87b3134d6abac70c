import { Dialog } from "radix-ui";
import { useEffect, useEffectEvent, useId, useState } from "react";
import type { SettingsSection } from "~/client/features/settings/sections";
import { formatNumber } from "~/client/i18n/formats";
import { textDirection } from "~/client/i18n/locale";
import { useTranslation } from "~/client/i18n/use-translation";
import { isDesktopShell } from "~/client/platform/bridge";
import { exceptWhatStandsAbove } from "~/client/ui/dialog";
import { useFocusReturn } from "~/client/ui/use-focus-return";
import { useKeepRecapTip } from "../page/use-keep-tip";
import type { Recap } from "../recap-api";
import { buildWrappedDeck } from "./deck";
import type { StoryAction } from "./pieces";
import { wrappedMonthTitle, wrappedSlideLabel, wrappedSlideName } from "./story-texts";
import { useIsCovered } from "./use-is-covered";
import { useWrappedShare } from "./use-share";
import { useStoryPlayer } from "./use-story-player";
import { WrappedStage } from "./wrapped-stage";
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

  const said = useId();
  const [dialog, setDialog] = useState<HTMLElement | null>(null);
  const player = useStoryPlayer({ slides: slides.length, isRtl, isCovered: useIsCovered(dialog) });
  const { index, entry, isPaused, go } = player;
  const barHeight = isDesktopShell() ? desktopBarHeight : 0;
  const names = slides.map((slide) => wrappedSlideName(slide, deck, texts));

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

  return (
    <Dialog.Root open onOpenChange={(isOpen) => !isOpen && onClose()}>
      <Dialog.Portal>
        <Dialog.Content
          ref={setDialog}
          aria-describedby={said}
          data-wrapped-dialog
          onKeyDown={player.onKeyDown}
          onInteractOutside={exceptWhatStandsAbove()}
          {...focusReturn}
        >
          <Dialog.Title className="sr-only">{t("wrapped.title")}</Dialog.Title>
          <p id={said} aria-live="polite" className="sr-only">
            {isPaused ? t("wrapped.paused") : names[index]}
          </p>
          {barHeight > 0 && <div className="window-drag w-full shrink-0" style={{ height: barHeight }} />}
          <WrappedStage deck={deck} player={player} actions={actions} names={names} barHeight={barHeight} />
        </Dialog.Content>
      </Dialog.Portal>
    </Dialog.Root>
  );
}
