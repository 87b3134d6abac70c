/*
 * Lays the messages of an album out in a grid of two columns, each as a tile that its medium
 * fills.
 */
import { formatNumber } from "~/client/i18n/formats";
import type { MessengerMessage } from "~/client/shared/chats/chats-api";
import { mergeClasses } from "~/client/ui/classes";
import { MessageMedia } from "../media/message-media";

interface AlbumGridProps {
  chatId: string;
  messages: readonly MessengerMessage[];
}

/** Two in a row; of an odd number the first is as wide as two. */
export function AlbumGrid({ chatId, messages }: AlbumGridProps) {
  // Of five messages the first spans both columns and the other four make two full rows; of four
  // none is widened. So no cell stays empty.
  const isOdd = messages.length % 2 === 1;
  return (
    <ul
      aria-label={formatNumber(messages.length)}
      className="grid w-72 max-w-full grid-cols-2 gap-0.5 overflow-hidden rounded-xl"
    >
      {messages.map((message, index) => (
        <li
          key={message.id}
          className={mergeClasses(
            "relative overflow-hidden",
            isOdd && index === 0 ? "col-span-2 aspect-video" : "aspect-square",
          )}
        >
          <MessageMedia chatId={chatId} message={message} fill />
        </li>
      ))}
    </ul>
  );
}
