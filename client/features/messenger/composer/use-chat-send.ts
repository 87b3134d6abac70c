import { type CircleScope, currentCircleScope } from "~/client/api/circle-header";
import { isApiError, isRetryableStatus, isUnanswered } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import { readAnew } from "~/client/base/query-cache";
import { noteSignIn } from "~/client/base/session";
import { useCircleSendRefusal, usePrepareForOwner } from "~/client/features/circles/prepare-for-owner";
import type { MessengerMessage } from "~/client/shared/chats/chats-api";
import { listTelegramMessages, messagesPath } from "../messenger-api";
import { useSendTelegramMedia, useSendTelegramMessage } from "../records/chat-messages";
import { giveBack, hold, readDraft, type Sent, write } from "./chat-drafts";

const retryMs = 3_000;

/**
 * Sends what is written in a chat, or hands it to the circle's owner. It goes on when the chat is left, and whatever
 * the service didn't take is offered again.
 */
export function useChatSend(chatId: string, place: string) {
  const { mutateAsync: sendText } = useSendTelegramMessage();
  const { mutateAsync: sendFile } = useSendTelegramMedia();
  const { mutateAsync: prepare } = usePrepareForOwner();
  const takesRefusal = useCircleSendRefusal("messengers.write");

  /** Keeps it as on its way until it is known whether it has arrived. */
  async function follow(sent: Sent, isPrepared: boolean, arrival: Promise<boolean>) {
    const isSameSignIn = noteSignIn();
    const date = new Date().toISOString();
    const sending = { ...sent, date, isPrepared };
    // A file can't be prepared: one that came back stays.
    hold(place, isPrepared ? { sending } : { sending, file: undefined });
    const hasArrived = await arrival;
    if (!isSameSignIn()) return;
    hold(place, { sending: undefined });
    if (!hasArrived) giveBack(place, sent);
    else if (readDraft(place).replyTo?.id === sent.replyTo?.id) write(place, { replyTo: undefined });
  }

  async function post({ text, file, replyTo, ...sent }: Sent): Promise<boolean> {
    const circle = currentCircleScope();
    const answer = { chatId, replyToId: replyTo?.id };
    try {
      await (file
        ? sendFile({ ...answer, file, caption: text || undefined })
        : sendText({ ...answer, text }));
      return true;
    } catch (error) {
      if (isUnanswered(error) && (await isInChat(chatId, { ...sent, text, file }, circle))) return true;
      if (!takesRefusal(error)) void showFailure(error);
      return false;
    }
  }

  return {
    send: (sent: Sent) => void follow(sent, false, post(sent)),
    prepare(sent: Sent) {
      const body = {
        kind: "message",
        chat: chatId,
        text: sent.text,
        reply_to: sent.replyTo?.id ?? null,
      } as const;
      const isTaken = prepare({ body }).then(
        () => true,
        () => false,
      );
      void follow(sent, true, isTaken);
    },
    /** Looks for what was on its way when the page went. */
    lookFor(lost: Sent) {
      write(place, { lost: undefined });
      void follow(lost, false, isInChat(chatId, lost, currentCircleScope()));
    },
  };
}

/** Whether a message is what was sent. Once the page has gone, only the text of a file is known. */
export const isArrivalOf = ({ text, file, after }: Sent, message: MessengerMessage): boolean =>
  message.out && message.id > after && message.text === text && (!file || message.media !== null);

/** After a lost answer only the chat itself tells. It is read until that succeeds. */
async function isInChat(chatId: string, sent: Sent, circle: CircleScope): Promise<boolean> {
  try {
    const { items } = await listTelegramMessages({ chatId }, { circle });
    if (!items.some((message) => isArrivalOf(sent, message))) return false;
    await readAnew(messagesPath(chatId));
    return true;
  } catch (error) {
    const answersLater = isApiError(error) && (error.status === 0 || isRetryableStatus(error.status));
    if (!answersLater) return false;
    await new Promise((resolve) => setTimeout(resolve, retryMs));
    return isInChat(chatId, sent, circle);
  }
}
