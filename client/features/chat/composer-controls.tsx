/*
 * Renders three pieces of the chat composer: the text field, the line that tells what the
 * assistant is doing, and the stop and send buttons. The field is controlled by the object from
 * `useComposer`, which supplies its text, ref and key handler. The status line and the buttons
 * look up the turn status by session key, so the parent needn't pass it down. Sending and stopping
 * are left to the callbacks that the buttons are given.
 */
import { CircleAlert, Hand, Square } from "lucide-react";
import type { ComponentProps } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { useActiveCircle } from "~/client/shared/circle/active-circle";
import { mergeClasses } from "~/client/ui/classes";
import { SendButton } from "~/client/ui/composer-box";
import { IconButton } from "~/client/ui/icon-button";
import { Spinner } from "~/client/ui/spinner";
import { GrowingField } from "~/client/ui/textarea";
import { isOwnersTurn } from "./approvals/owners-calls";
import { failureKey, lastFailure, sessionOf } from "./chat-records";
import { ChatStore, useTurnStatus } from "./chat-store";
import type { useComposer } from "./use-composer";

export const composerFieldId = "chat-composer";

/**
 * Takes the textarea's own props as well. They are spread last, so one given by the caller
 * replaces the same one set in `ComposerField`, `value` and `onKeyDown` included; only `className`
 * is merged.
 */
interface ComposerFieldProps extends ComponentProps<"textarea"> {
  composer: ReturnType<typeof useComposer>;
}

/** Where one writes. */
export function ComposerField({ composer, className, ...props }: ComposerFieldProps) {
  const { t } = useTranslation("chat");
  const { fieldRef, text, setText, onKeyDown } = composer;
  return (
    <GrowingField
      ref={fieldRef}
      id={composerFieldId}
      data-focus-next
      rows={1}
      // An empty field has no text to go by: its placeholder runs as the page does.
      dir={text ? "auto" : undefined}
      value={text}
      placeholder={t("composer.placeholder")}
      aria-label={t("composer.placeholder")}
      onChange={({ target }) => setText(target.value)}
      onKeyDown={onKeyDown}
      className={mergeClasses(
        "block bg-transparent text-base outline-none placeholder:text-faint",
        className,
      )}
      {...props}
    />
  );
}

/**
 * There is no entry for `idle`, so `ComposerStatusLine` has to return before it looks a status up
 * here.
 */
const statusTextKeys = {
  connecting: "state.connecting",
  streaming: "state.streaming",
  "awaiting-approval": "state.awaitingApproval",
  cancelling: "state.cancelling",
} as const;

/** What the assistant is doing, beside the text that one writes. */
export function ComposerStatusLine({ sessionKey }: { sessionKey: string }) {
  const { t } = useTranslation("chat");
  const access = useActiveCircle();
  const status = useTurnStatus(sessionKey);
  const park = ChatStore((state) => sessionOf(state, sessionKey).turn?.park);
  // Only the count leaves the selector. The filtered array is a new object on every run and would
  // never compare equal to the one before.
  const queued = ChatStore(
    (state) => sessionOf(state, sessionKey).messages.filter((message) => message.status === "queued").length,
  );
  // A failure goes before the status: it shows even when the turn is idle, and it hides the status
  // text for as long as `lastFailure` finds one.
  const failed = ChatStore((state) => lastFailure(sessionOf(state, sessionKey)));
  if (failed) {
    return (
      <p role="alert" className="flex min-w-0 items-center gap-2 text-danger-text text-subtitle">
        <CircleAlert aria-hidden className="size-4 shrink-0" />
        {/* On a phone there is room for it beside the message alone. */}
        <span className="line-clamp-2 max-sm:sr-only">{t(failureKey(failed))}</span>
      </p>
    );
  }
  if (status === "idle") return null;
  // Ends up as the owner's name only if this is a circle, the turn is parked, the call is the
  // owner's and the name isn't empty. Otherwise it is falsy, and a turn that awaits approval gets
  // the general text.
  const owner = access.kind === "circle" && park && isOwnersTurn(access, park) && access.ownerName;
  return (
    <p role="status" className="flex min-w-0 items-center gap-2 text-muted text-subtitle">
      {status === "awaiting-approval" ? (
        <Hand aria-hidden className="size-4 shrink-0 text-feed-status-awaiting" />
      ) : (
        <Spinner />
      )}
      <span className="line-clamp-2">
        {status === "awaiting-approval" && owner
          ? t("circle:waiting.title", { owner })
          : t(statusTextKeys[status])}
        {status === "streaming" && queued > 0 && ` ${t("composer.queuedHint", { count: queued })}`}
      </span>
    </p>
  );
}

interface ComposerSendControlsProps {
  sessionKey: string;
  canSend: boolean;
  onSend: () => void;
  onStop: () => void;
}

/** A message sent while the assistant works waits for its turn, so both buttons may stand side by side. */
export function ComposerSendControls({ sessionKey, canSend, onSend, onStop }: ComposerSendControlsProps) {
  const { t } = useTranslation("chat");
  // Any status but `idle` brings up the stop button. While cancelling it stays in place, busy and
  // with another label, and the send button depends on `canSend` alone.
  const status = useTurnStatus(sessionKey);
  return (
    <>
      {status !== "idle" && (
        <IconButton
          size="icon-md"
          className="rounded-full"
          variant="secondary"
          icon={Square}
          iconClassName="size-3! fill-current"
          label={t(status === "cancelling" ? "state.cancelling" : "composer.stop")}
          busy={status === "cancelling"}
          onClick={onStop}
        />
      )}
      <SendButton label={t("composer.send")} ready={canSend} onClick={onSend} />
    </>
  );
}
