/*
 * Ties the draft that ChatStore keeps for one chat to a text area, a mention picker and an
 * attachment queue. Typing, picking and inserting write to the store, and the text that is shown
 * comes back from there. Sending passes text, attachments and mentions to onSend and then empties
 * the draft.
 */
import { type KeyboardEvent, useRef } from "react";
import type { CircleScope } from "~/client/api/circle-header";
import { isComposingWord, isSendKey } from "~/client/ui/composer-box";
import type { ChatAttachment, ChatMention } from "./chat-records";
import { ChatStore, draftOf } from "./chat-store";
import { useAttachmentQueue } from "./composer/attachment-queue";
import { useMentionPicker } from "./composer/use-mention-picker";
import { splitMentions } from "./messages/split-mentions";

export type SendMessage = (
  text: string,
  attachments: readonly ChatAttachment[],
  mentions: readonly ChatMention[],
  /** Where it was begun, if that may have been left since. */
  space?: CircleScope,
) => void;

interface ComposerOptions {
  sessionKey: string;
  onSend: SendMessage;
  canMention: boolean;
}

/** What one writes to the assistant, and when it goes. */
export function useComposer({ sessionKey, onSend, canMention }: ComposerOptions) {
  const fieldRef = useRef<HTMLTextAreaElement>(null);
  const draft = ChatStore((state) => draftOf(state, sessionKey));
  const { setDraftText, setDraftMentions, stop } = ChatStore.getState();
  const attachments = useAttachmentQueue();
  const picker = useMentionPicker({
    fieldRef,
    draft,
    isEnabled: canMention,
    onChange({ text, mentions }) {
      setDraftText(sessionKey, text);
      setDraftMentions(sessionKey, mentions);
    },
  });
  // Attachments alone aren't enough: there must be text other than blanks, and no upload may still
  // be running.
  const canSend = draft.text.trim() !== "" && !attachments.isUploading;

  function send() {
    if (!canSend) return;
    const named = splitMentions(draft.text, draft.mentions).flatMap((segment) =>
      segment.kind === "mention" ? segment.mention : [],
    );
    // A ChatMention object that the text names twice goes out once. The draft is emptied only
    // after it was handed over.
    onSend(draft.text, attachments.take(), [...new Set(named)]);
    setDraftText(sessionKey, "");
    setDraftMentions(sessionKey, []);
    fieldRef.current?.focus();
  }

  function onKeyDown(event: KeyboardEvent<HTMLTextAreaElement>) {
    // The order counts. A key that belongs to a word being composed reaches neither the picker nor
    // send(), and a key that the picker takes, such as one that chooses an entry, doesn't send.
    if (isComposingWord(event) || picker.takeKey(event) || !isSendKey(event)) return;
    // Comes before send() checks canSend, so the send key adds no line break even when nothing can
    // go yet.
    event.preventDefault();
    send();
  }

  return {
    fieldRef,
    text: draft.text,
    setText(text: string) {
      setDraftText(sessionKey, text);
      picker.syncCaret();
    },
    /** Adds to the text, also after the chat was left. */
    insertText(added: string) {
      // Read from the store at the time of the call, as the draft of an earlier render may be out
      // of date by then. "Hello " and "world" become "Hello world"; an empty draft takes the added
      // text as it is.
      const before = draftOf(ChatStore.getState(), sessionKey).text.trimEnd();
      setDraftText(sessionKey, before ? `${before} ${added}` : added);
      fieldRef.current?.focus();
    },
    canSend,
    send,
    stop() {
      stop(sessionKey);
      fieldRef.current?.focus();
    },
    onKeyDown,
    picker,
    attachments,
  };
}
