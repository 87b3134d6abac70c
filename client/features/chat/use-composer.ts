import { type KeyboardEvent, useRef } from "react";
import type { ChatAttachment, ChatMention } from "./chat-records";
import { ChatStore, draftOf } from "./chat-store";
import { useAttachmentQueue } from "./composer/attachment-queue";
import { useMentionPicker } from "./composer/use-mention-picker";
import { splitMentions } from "./messages/split-mentions";

export type SendMessage = (
  text: string,
  attachments: readonly ChatAttachment[],
  mentions: readonly ChatMention[],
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
  const canSend = draft.text.trim() !== "" && !attachments.isUploading;

  function send() {
    if (!canSend) return;
    const named = splitMentions(draft.text, draft.mentions).flatMap((segment) =>
      segment.kind === "mention" ? segment.mention : [],
    );
    onSend(draft.text, attachments.take(), [...new Set(named)]);
    setDraftText(sessionKey, "");
    setDraftMentions(sessionKey, []);
    fieldRef.current?.focus();
  }

  function onKeyDown(event: KeyboardEvent<HTMLTextAreaElement>) {
    // While a word is being composed, Enter takes the word. 229 is how some input methods say that they do.
    if (event.nativeEvent.isComposing || event.keyCode === 229) return;
    if (picker.takeKey(event) || event.key !== "Enter" || event.shiftKey) return;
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
