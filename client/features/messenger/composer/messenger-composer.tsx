/*
 * Draws the field below a chat and turns keys and buttons into calls to `useComposer`, which
 * supplies the text, the message being answered or changed, and a file to show above the field.
 * The mode decides whether there is a button to send, one to prepare the text for the owner, or
 * both. Editing goes before the mode: it brings back the plain send button in each of them. The
 * send key and the form's submit button both end in `submit`.
 */
import { FileText, Paperclip, Pencil, Reply, X } from "lucide-react";
import { type KeyboardEvent, memo, type RefObject } from "react";
import { PrepareForWords } from "~/client/features/circles/prepare-for-words";
import { SendsAsNote } from "~/client/features/circles/sends-as-note";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { mergeClasses, rtlMirrorClass } from "~/client/ui/classes";
import { ComposerBox, isSendKey, SendButton } from "~/client/ui/composer-box";
import { FileButton } from "~/client/ui/file-button";
import { ForeignText, TheirWords } from "~/client/ui/foreign-text";
import { IconButton } from "~/client/ui/icon-button";
import { GrowingField } from "~/client/ui/textarea";
import { type ComposerOptions, useComposer } from "./use-composer";

interface MessengerComposerProps extends ComposerOptions {
  /** Something else is being changed in the chat. */
  busy: boolean;
  /**
   * Comes from outside, so that the parent can reach the field as well. Here it brings the focus
   * back after a submit.
   */
  fieldRef: RefObject<HTMLTextAreaElement | null>;
}

/**
 * `memo` compares the props one by one, those gathered in `options` included. A parent that makes
 * a new `mode` on each render would undo it.
 */
export const MessengerComposer = memo(function MessengerComposer({
  busy,
  fieldRef,
  ...options
}: MessengerComposerProps) {
  const { t } = useTranslation("messenger");
  const composer = useComposer(options);
  const { text, file, context, canSend, isTooLong, submit, prepare, attach, leaveContext } = composer;
  const { mode } = options;
  // An answer has a context too, but counts as a new message, just as a text without any context
  // does.
  const isEditing = context?.isEdit ?? false;
  const isBusy = busy || composer.isBusy;
  // Where the composer is stuck nothing new can be submitted, but a change to an existing message
  // can.
  const canSubmit = canSend && (mode.kind !== "stuck" || isEditing);
  // The Enter key needn't wait for what is on its way.
  const isReady = canSubmit && !isBusy;
  /** Nothing that is written here goes out by itself. */
  const isForOwner = mode.kind === "prepare" && !isEditing;
  // In `prepare` this is the only button, in `sendAs` it stands beside the one that sends.
  // TypeScript also concludes from it that `mode` has an `owner`, which the button below relies
  // on; that works only while this, `isForOwner` and `mode` are constants.
  const canPrepare = isForOwner || (mode.kind === "sendAs" && mode.canPrepare && !isEditing);

  function onKeyDown(event: KeyboardEvent) {
    // Escape gives up the answer or the change. Without a context the key is left to its usual
    // effect.
    if (event.key === "Escape" && context) {
      event.preventDefault();
      leaveContext();
    }
    if (!isSendKey(event)) return;
    // Prevented even if nothing can be submitted, so that the send key doesn't leave a line break
    // in the field.
    event.preventDefault();
    if (canSubmit) submit();
  }

  // Where the text is for the owner, the preparing button submits the form and there is no send
  // button. Beside a send button it must be of type `button` with a handler of its own, or a click
  // would submit the form and send the message too. Of several chosen files only the first is
  // attached, and an empty choice does nothing.
  return (
    <form
      className="px-3 pb-3 md:px-6"
      onSubmit={(event) => {
        // Otherwise the browser would submit the form itself and load the page anew.
        event.preventDefault();
        // `aria-disabled` by itself doesn't keep a button from submitting, so the form has to
        // check again.
        if (canSubmit) submit();
        // A click takes the focus to the button. It returns to the field even if nothing was
        // submitted, so that typing can go on.
        fieldRef.current?.focus();
      }}
    >
      <div className="mx-auto flex max-w-content flex-col gap-2">
        <ComposerBox>
          {context && <ContextBar context={context} onLeave={leaveContext} />}
          {file && <ReturnedFile file={file} onRemove={composer.removeFile} />}
          <div
            className={mergeClasses(
              "flex items-end gap-1 p-1.5",
              // Beside a name, a narrow field would have room for a letter a line.
              canPrepare &&
                "@max-xl:flex-wrap @max-xl:[&>textarea]:order-first @max-xl:[&>textarea]:basis-full",
            )}
          >
            {composer.canAttach && (
              <FileButton
                icon={Paperclip}
                label={t("composer.attach")}
                variant="ghost"
                size="icon-md"
                className="text-muted"
                aria-disabled={isBusy || isTooLong || isEditing}
                onFiles={([chosen]) => chosen && attach(chosen)}
              />
            )}
            <GrowingField
              ref={fieldRef}
              data-focus-next
              rows={1}
              // An empty field has no text to go by: its placeholder runs as the page does.
              dir={text ? "auto" : undefined}
              value={text}
              placeholder={t("composer.placeholder")}
              aria-label={t("composer.label")}
              aria-invalid={isTooLong || undefined}
              onChange={({ target }) => composer.setText(target.value)}
              onKeyDown={onKeyDown}
              className="max-h-40 min-h-9 min-w-0 flex-1 bg-transparent px-2 py-1.5 text-base outline-none placeholder:text-faint aria-invalid:text-danger-text md:py-2 md:text-sm"
            />
            {canPrepare && (
              <Button
                type={isForOwner ? "submit" : "button"}
                variant={isForOwner ? "default" : "secondary"}
                size="sm"
                className="ms-auto max-w-1/2 @max-xl:max-w-[calc(100%-5rem)]"
                busy={isForOwner && isBusy}
                aria-disabled={!isReady}
                onClick={isForOwner ? undefined : prepare}
              >
                <PrepareForWords owner={mode.owner} />
              </Button>
            )}
            {!isForOwner && (
              <SendButton type="submit" label={t("composer.send")} ready={isReady} busy={isBusy} />
            )}
          </div>
        </ComposerBox>
        {mode.kind === "sendAs" && <SendsAsNote owner={mode.owner} />}
        {mode.kind === "stuck" && (
          <p className="text-muted text-subtitle">{t("circle:errors.telegramOnly")}</p>
        )}
      </div>
    </form>
  );
});

/**
 * Derived from the hook, so that it follows what the hook returns. Null is taken out because the
 * bar is drawn only when there is a context.
 */
type Context = NonNullable<ReturnType<typeof useComposer>["context"]>;

/** Which message is being answered or changed. */
function ContextBar({
  context: { isEdit, sender_name, text },
  onLeave,
}: {
  context: Context;
  onLeave: () => void;
}) {
  // An answer names the sender, a change doesn't. Where the message has no text, words for media
  // stand in for it.
  const { t } = useTranslation("messenger");
  const Icon = isEdit ? Pencil : Reply;
  return (
    <div className="flex items-center gap-2 border-border-subtle border-b py-0.5 ps-4 pe-2 text-muted text-subtitle">
      <Icon aria-hidden className={mergeClasses("size-4 shrink-0", rtlMirrorClass)} strokeWidth={1.75} />
      <p className="flex min-w-0 flex-1 gap-1">
        <span className="max-w-2/3 shrink-0 font-medium text-foreground">
          {isEdit ? (
            t("composer.editing")
          ) : (
            <TheirWords words={sender_name} line={(name) => t("composer.replyingTo", { name })} />
          )}
        </span>
        ·<ForeignText>{text || t("chat.replyToMedia")}</ForeignText>
      </p>
      <IconButton
        icon={X}
        label={t("composer.cancel")}
        variant="ghost"
        size="icon-sm"
        className="text-faint"
        onClick={onLeave}
      />
    </div>
  );
}

/**
 * Can stand together with `ContextBar`, which then comes first. The file's name is part of the
 * removing button's label, since the icon alone wouldn't say what goes.
 */
function ReturnedFile({ file, onRemove }: { file: File; onRemove: () => void }) {
  // These words come from `chat`, unlike those of the two components above.
  const { t } = useTranslation("chat");
  return (
    <div className="flex items-center gap-2 border-border-subtle border-b py-0.5 ps-4 pe-2 text-subtitle">
      <FileText aria-hidden className="size-4 shrink-0 text-muted" strokeWidth={1.75} />
      <span className="flex min-w-0 flex-1 font-medium">
        <ForeignText>{file.name}</ForeignText>
      </span>
      <IconButton
        icon={X}
        label={t("media.remove", { name: file.name })}
        variant="ghost"
        size="icon-sm"
        className="text-faint"
        onClick={onRemove}
      />
    </div>
  );
}
