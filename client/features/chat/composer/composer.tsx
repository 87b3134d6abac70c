/*
 * Assembles the chat composer: the field with its mention list, the attachment chips, and below
 * them either the voice recording bar or the row of buttons and status. `useComposer` owns the
 * text, the mention picker and the attachments, and its parts are handed to the children. Files
 * reach the same queue by three ways: the attach button, pasting and dropping. The circle's
 * capabilities decide whether files and the microphone, mentions and the model picker are offered.
 */
import { Mic } from "lucide-react";
import { type ClipboardEvent, type DragEvent, useEffect, useState } from "react";
import { tourTargets } from "~/client/features/onboarding/tour-steps";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { mergeClasses } from "~/client/ui/classes";
import { ComposerBox } from "~/client/ui/composer-box";
import { IconButton } from "~/client/ui/icon-button";
import { useTurnStatus } from "../chat-store";
import { ComposerField, ComposerSendControls, ComposerStatusLine } from "../composer-controls";
import { type SendMessage, useComposer } from "../use-composer";
import { DictationDialog } from "../voice/dictation-dialog";
import { useVoiceCapture } from "../voice/use-voice-capture";
import { VoiceRecordingBar } from "../voice/voice-recording-bar";
import { AttachButton } from "./attach-button";
import { AttachmentChips } from "./attachment-chips";
import { MentionList, mentionListId, mentionOptionId } from "./mention-list";
import { ModelTierPicker } from "./model-picker";

interface ChatComposerProps {
  sessionKey: string;
  onSend: SendMessage;
  /** Whether one can write at once when it opens. */
  hasFocus: boolean;
}

export function ChatComposer({ sessionKey, onSend, hasFocus }: ChatComposerProps) {
  const { t } = useTranslation("chat");
  const canAttach = useCircleCapability("chat.files");
  const hasOwnAccount = useCircleCapability("chat.ownAccount");
  // The capability hook runs inside the argument on every render, so the order of hooks stays
  // fixed whatever it returns.
  const composer = useComposer({ sessionKey, onSend, canMention: useCircleCapability("chat.mention") });
  const { fieldRef, picker, attachments } = composer;
  // Voice has two outlets: `message` goes straight to `onSend`, while `dictation` puts text into
  // the draft through `insertText`.
  const voice = useVoiceCapture({ message: onSend, dictation: composer.insertText });
  // Used for layout alone: on narrow screens the model picker makes room while a turn runs.
  const isIdle = useTurnStatus(sessionKey) === "idle";
  const drop = useFileDrop(canAttach ? attachments.addFiles : undefined);

  // Keeps the value of the first render. If `hasFocus` changes later, the focus isn't pulled into
  // the field from wherever the user is.
  const [opensWithFocus] = useState(hasFocus);
  useEffect(() => {
    if (opensWithFocus) fieldRef.current?.focus();
  }, [opensWithFocus, fieldRef]);

  function paste(event: ClipboardEvent) {
    // With plain text on the clipboard the browser's own paste goes ahead, and the picture beside
    // it is ignored.
    const { files, types } = event.clipboardData;
    // A spreadsheet gives its cells as text and as a picture.
    if (!canAttach || files.length === 0 || types.includes("text/plain")) return;
    // Reached only when files are taken, so that an ordinary text paste is never blocked.
    event.preventDefault();
    attachments.addFiles(files);
  }

  return (
    <div className="w-full">
      <ComposerBox
        data-tour={tourTargets.composer}
        {...drop.handlers}
        className={mergeClasses(drop.isOver && "border-primary/60")}
      >
        {picker.isOpen && <MentionList picker={picker} />}
        <ComposerField
          composer={composer}
          aria-controls={picker.isOpen ? mentionListId : undefined}
          aria-activedescendant={picker.active && mentionOptionId(picker.active.id)}
          onKeyUp={picker.syncCaret}
          onClick={picker.syncCaret}
          onPaste={paste}
          className="max-h-48 min-h-13 w-full px-5 pt-3.5 pb-1.5"
        />
        <AttachmentChips queue={attachments} />
        {voice.phase && !voice.isInDialog ? (
          <VoiceRecordingBar voice={voice} phase={voice.phase} />
        ) : (
          <div className="flex items-center gap-1 ps-2.5 pe-2 pb-2">
            {canAttach && (
              <>
                <AttachButton onFiles={attachments.addFiles} />
                <IconButton
                  icon={Mic}
                  label={t("voice:mic")}
                  variant="ghost"
                  size="icon-md"
                  className="text-muted"
                  busy={voice.isOpening}
                  aria-disabled={voice.phase !== undefined}
                  onClick={voice.begin}
                />
              </>
            )}
            <div className="min-w-0 flex-1 ps-1">
              <ComposerStatusLine sessionKey={sessionKey} />
            </div>
            {hasOwnAccount && (
              <div className={mergeClasses(!isIdle && "max-sm:hidden")}>
                <ModelTierPicker />
              </div>
            )}
            <ComposerSendControls
              sessionKey={sessionKey}
              canSend={composer.canSend}
              onSend={composer.send}
              onStop={composer.stop}
            />
          </div>
        )}
        {drop.isOver && (
          <p className="absolute inset-0 flex items-center justify-center rounded-3xl bg-surface-raised/95 text-muted">
            {t("media.dropHint")}
          </p>
        )}
      </ComposerBox>
      <DictationDialog voice={voice} phase={voice.isInDialog ? voice.phase : undefined} />
    </div>
  );
}

/** Takes files that are dropped anywhere on an element. */
function useFileDrop(onFiles: ((files: FileList) => void) | undefined) {
  // Has to stand above the early return, since React needs the same hooks on each render even if
  // `onFiles` comes or goes.
  const [isOver, setOver] = useState(false);
  // During a drag the browser withholds the files themselves and tells only their types, so this
  // is all that can be checked before the drop.
  const carriesFiles = ({ dataTransfer }: DragEvent) => dataTransfer.types.includes("Files");
  if (!onFiles) return { isOver: false, handlers: {} };
  return {
    isOver,
    handlers: {
      onDragOver(event: DragEvent) {
        if (!carriesFiles(event)) return;
        // An element accepts a drop only if the default of `dragover` is prevented; without this
        // `onDrop` wouldn't fire for files.
        event.preventDefault();
        setOver(true);
      },
      onDragLeave({ currentTarget, relatedTarget }: DragEvent) {
        // The event also fires when the pointer passes from one child to another. Only a target
        // outside the element, or none, ends the hover, which keeps the hint from flickering.
        if (!(relatedTarget instanceof Node && currentTarget.contains(relatedTarget))) setOver(false);
      },
      onDrop(event: DragEvent) {
        // Comes before the check, so the hint is cleared whatever was dropped.
        setOver(false);
        if (!carriesFiles(event)) return;
        // Without this the browser would open the dropped file in place of the page.
        event.preventDefault();
        onFiles(event.dataTransfer.files);
      },
    },
  };
}
