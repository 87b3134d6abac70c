import { useEffect, useEffectEvent } from "react";
import { showFailure } from "~/client/api/notices";
import { useEditTelegramMessage } from "../messenger-api";
import { type Edit, hold, readDraft, useChatDraft, write } from "./chat-drafts";
import type { ComposerMode } from "./composer-mode";
import { useChatSend } from "./use-chat-send";

/** Counted as the messengers do, in UTF-16 units. */
const MESSENGER_MESSAGE_MAX = 4096;

export interface ComposerOptions {
  chatId: string;
  /** Where its draft lies. */
  place: string;
  /** The newest message of the chat. */
  newestId: number;
  mode: ComposerMode;
}

/** What is being written in a chat: a new message, an answer, or another text for an earlier message. */
export function useComposer({ chatId, place, newestId, mode }: ComposerOptions) {
  const { edit, replyTo, file, lost, sending, ...draft } = useChatDraft(place);
  const deliver = useChatSend(chatId, place);
  const editing = useEditTelegramMessage();

  const lookForLost = useEffectEvent(() => lost && deliver.lookFor(lost));
  // A page that goes while something is on its way leaves the looking to the next one.
  const isLost = lost !== undefined && !sending;
  useEffect(() => {
    if (isLost) lookForLost();
  }, [isLost]);

  const text = edit ? edit.text : draft.text;
  const trimmed = text.trim();
  const canAttach = "canAttach" in mode && mode.canAttach;
  const isTooLong = trimmed.length > MESSENGER_MESSAGE_MAX;

  /** Empties the field. */
  function take() {
    write(place, { text: "" });
    return { text: trimmed, replyTo, after: newestId };
  }

  async function save(changed: Edit) {
    hold(place, { edit: undefined, refusedEdit: undefined });
    const { text: before } = readDraft(place);
    try {
      await editing.mutateAsync({ chatId, messageId: changed.message.id, text: changed.text });
    } catch (error) {
      void showFailure(error);
      const now = readDraft(place);
      hold(place, now.edit || now.text !== before ? { refusedEdit: changed } : { edit: changed });
    }
  }

  function submit() {
    if (edit) void save({ ...edit, text: trimmed });
    else if (mode.kind === "prepare") deliver.prepare(take());
    else deliver.send({ ...take(), file });
  }

  return {
    text,
    setText: (typed: string) =>
      edit ? hold(place, { edit: { ...edit, text: typed } }) : write(place, { text: typed }),
    /** One that came back, since it couldn't be sent. */
    file: edit ? undefined : file,
    removeFile: () => hold(place, { file: undefined }),
    isBusy: sending !== undefined || editing.isPending,
    isTooLong,
    canSend: !isTooLong && (trimmed !== "" || (canAttach && !edit && file !== undefined)),
    canAttach,
    submit,
    prepare: () => deliver.prepare(take()),
    /** Sends a file with what is written as its caption. */
    attach: (chosen: File) => deliver.send({ ...take(), file: chosen }),
    /** The message that is being changed or answered. */
    context: edit ? { isEdit: true, ...edit.message } : replyTo && { isEdit: false, ...replyTo },
    leaveContext: () => (edit ? hold(place, { edit: undefined }) : write(place, { replyTo: undefined })),
  };
}
