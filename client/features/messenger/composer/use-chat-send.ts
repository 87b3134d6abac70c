import { type CircleScope, currentCircleScope } from "~/client/api/circle-header";
import { isUnanswered } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import { noteSignIn } from "~/client/base/session";
import { whenOnline } from "~/client/base/when-online";
import { useCircleSendRefusal, usePrepareForOwner } from "~/client/features/circles/prepare-for-owner";
import { findSent, sendToChat } from "../records/chat-messages";
import { hold, readDraft, write } from "./chat-drafts";
import { deliver, type Outgoing, takeUpLeft } from "./outbox";
import { findArrival, giveBack, type Sent } from "./sent-message";

/** How long the service may take for a message whose answer was lost, and how often it is looked for. */
const patienceMs = 8000;
const lookMs = 2000;

/**
 * Sends what is written in a chat, or hands it to the circle's owner. It goes on when the chat is left, and whatever
 * the service didn't take is offered again.
 */
export function useChatSend(chatId: string, place: string) {
  const { mutateAsync: prepare } = usePrepareForOwner();
  const takesRefusal = useCircleSendRefusal("messengers.write");

  async function post(
    message: Outgoing,
    file: File | undefined,
    circle: CircleScope,
  ): Promise<number | null> {
    try {
      const { id } = await sendToChat(
        { chatId, text: message.text, file, replyToId: message.replyTo?.id },
        circle,
      );
      return id;
    } catch (error) {
      const id = isUnanswered(error) ? await lookFor(message, circle, Date.now()) : null;
      if (id === null && !takesRefusal(error)) void showFailure(error);
      return id;
    }
  }

  const handOver = ({ text, replyTo }: Outgoing, circle: CircleScope): Promise<number | null> => {
    const body = { kind: "message", chat: chatId, text, reply_to: replyTo?.id ?? null } as const;
    return prepare({ body, circle }).then(
      () => 0,
      () => null,
    );
  };

  /** After a lost answer only the chat itself tells, and the service may still be at it. */
  async function lookFor(message: Outgoing, circle: CircleScope, lostAt: number): Promise<number | null> {
    const isSameSignIn = noteSignIn();
    const look = () => findSent(chatId, (messages) => findArrival(message, messages), circle);
    while (isSameSignIn()) {
      const found = await whenOnline(look).catch(() => undefined);
      if (found) return found.id;
      if (Date.now() > lostAt + patienceMs) break;
      await new Promise((resolve) => setTimeout(resolve, lookMs));
    }
    return null;
  }

  function settle(sent: Sent, isTaken: boolean, file?: File): void {
    const draft = readDraft(place);
    if (!isTaken) {
      write(place, giveBack(draft, sent));
      if (file) hold(place, { file });
    } else if (sent.replyTo && sent.replyTo.id === draft.replyTo?.id) {
      write(place, { replyTo: undefined });
    }
  }

  return {
    /** A file can't be prepared. */
    send(sent: Sent, { file, isPrepared = false }: { file?: File; isPrepared?: boolean } = {}): void {
      const circle = currentCircleScope();
      deliver(
        { ...sent, fileName: file?.name, place, date: new Date().toISOString(), isPrepared },
        {
          send: (message) => (isPrepared ? handOver(message, circle) : post(message, file, circle)),
          onSettled: (message, isTaken) => settle(message, isTaken, file),
        },
      );
    },
    /** Looks for what was on its way when its page went. */
    takeUp(messages: readonly Outgoing[]): void {
      const circle = currentCircleScope();
      takeUpLeft(messages, {
        send: (message) => lookFor(message, circle, Date.parse(message.date)),
        onSettled: settle,
      });
    },
  };
}
