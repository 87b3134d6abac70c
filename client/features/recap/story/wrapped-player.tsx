/*
 * Puts the story into a modal dialog that is open for as long as it is mounted. Closing only calls
 * the story's onClose, so whoever renders it has to take it away. The story inside gets the focus
 * and describes the dialog.
 */
import { Dialog } from "radix-ui";
import { useId } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { exceptWhatStandsAbove } from "~/client/ui/dialog";
import { useStoryFonts } from "./use-story-fonts";
import { type StoryProps, WrappedStory } from "./wrapped-story";
import "./story.css";

/** A month as a film, over the whole window. The dialog itself isn't touched while the story moves. */
export function WrappedPlayer(story: StoryProps) {
  const { t } = useTranslation("recap");
  useStoryFonts();
  // The dialog is described by the element with this identifier, which the story renders and keeps
  // up to date.
  const saidId = useId();
  return (
    <Dialog.Root open onOpenChange={(isOpen) => !isOpen && story.onClose()}>
      <Dialog.Portal>
        <Dialog.Content
          aria-describedby={saidId}
          data-wrapped-dialog
          data-back-leaves
          onInteractOutside={exceptWhatStandsAbove()}
          onOpenAutoFocus={focusStory}
        >
          <Dialog.Title className="sr-only">{t("wrapped.title")}</Dialog.Title>
          <WrappedStory {...story} saidId={saidId} />
        </Dialog.Content>
      </Dialog.Portal>
    </Dialog.Root>
  );
}

/**
 * Without preventDefault, Radix would focus the first control inside. The story's root takes the
 * focus instead, so that arrow keys and space reach its handler at once.
 */
function focusStory(opening: Event): void {
  opening.preventDefault();
  const { target } = opening;
  if (target instanceof Element) target.querySelector<HTMLElement>("[data-wrapped-story]")?.focus();
}
