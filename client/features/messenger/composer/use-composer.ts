import { useEffect, useEffectEvent } from "react";
import { showFailure } from "~/client/api/notices";
import type { MessengerMessage } from "~/client/shared/chats/chats-api";
import { useEditTelegramMessage } from "../messenger-api";
import { type Edit, hold, readDraft, useChatDraft, write } from "./chat-drafts";
import type { ComposerMode } from "./composer-mode";
import type { Outgoing } from "./outbox";
import { type WrittenText, withoutArrived } from "./sent-message";
import { useChatSend } from "./use-chat-send";

/** Counted as the messengers do, in UTF-16 units. */
const MESSENGER_MESSAGE_MAX = 4096;

export interface ComposerOptions {
  chatId: string;
  /** Where its draft lies. */
  place: string;
  /** What the chat has, as far as it has been read. */
  messages: readonly MessengerMessage[];
  /** The newest message of the chat. */
  newestId: number;
  /** What is on its way to it. */
  outgoing: readonly Outgoing[];
  mode: ComposerMode;
}

/** What is being written in a chat: a new message, an answer, or another text for an earlier message. */
export function useComposer({ chatId, place, messages, newestId, outgoing, mode }: ComposerOptions) {
  const { edit, replyTo, file, ...draft } = useChatDraft(place);
  const { send, takeUp } = useChatSend(chatId, place);
  const editing = useEditTelegramMessage();

  const takeUpLeft = useEffectEvent(takeUp);
  useEffect(() => takeUpLeft(outgoing), [outgoing]);
  useEffect(() => takeOutArrived(place, messages), [place, messages]);

  const text = edit ? edit.text : draft.text;
  const trimmed = text.trim();
  const canAttach = "canAttach" in mode && mode.canAttach;
  const isTooLong = trimmed.length > MESSENGER_MESSAGE_MAX;

  /** Empties the field. */
  function take() {
    write(place, { text: "", returned: [] });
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
    if (edit) return void save({ ...edit, text: trimmed });
    if (mode.kind === "prepare") return prepare();
    hold(place, { file: undefined });
    send(take(), { file });
  }

  const prepare = () => send(take(), { isPrepared: true });

  return {
    text,
    setText: (typed: string) =>
      edit
        ? hold(place, { edit: { ...edit, text: typed } })
        : write(place, { text: typed, ...(typed === "" && { returned: [] }) }),
    /** One that came back, since it couldn't be sent. */
    file: edit ? undefined : file,
    removeFile: () => hold(place, { file: undefined }),
    isBusy: outgoing.length > 0 || editing.isPending,
    isTooLong,
    canSend: !isTooLong && (trimmed !== "" || (canAttach && !edit && file !== undefined)),
    canAttach,
    submit,
    prepare,
    /** Sends a file with what is written as its caption. */
    attach: (chosen: File) => send(take(), { file: chosen }),
    /** The message that is being changed or answered. */
    context: edit ? { isEdit: true, ...edit.message } : replyTo && { isEdit: false, ...replyTo },
    leaveContext: () => (edit ? hold(place, { edit: undefined }) : write(place, { replyTo: undefined })),
  };
}

/** Nobody is offered again what is in the chat. */
function takeOutArrived(place: string, messages: readonly MessengerMessage[]): void {
  const draft = readDraft(place);
  const written = withoutArrived(draft, messages);
  if (written === draft) return;
  write(place, written);
  const hasFile = ({ returned }: WrittenText) =>
    draft.file !== undefined && returned.some(({ fileName }) => fileName === draft.file?.name);
  if (hasFile(draft) && !hasFile(written)) hold(place, { file: undefined });
}
