import { fetchFile } from "~/client/api/fetch-file";
import { apiPath } from "~/client/api/path";
import { useRecentFile } from "~/client/api/recent-files";
import type { MessengerMedia } from "~/client/shared/chats/chats-api";

/** Which message a file came with. */
export interface MessagePlace {
  chatId: string;
  messageId: number;
}

export interface MediaViewProps extends MessagePlace {
  media: MessengerMedia;
  /** Covers the cell that it stands in, as in an album. */
  fill: boolean;
}

export const fetchMessageMedia = ({ chatId, messageId }: MessagePlace, signal?: AbortSignal): Promise<Blob> =>
  fetchFile(apiPath`/v1/messenger/telegram/dialogs/${chatId}/messages/${messageId}/media`, { signal });

/** Loads the file of a message that is on screen. */
export function useMessageMediaUrl({ chatId, messageId }: MessagePlace) {
  const load = (signal: AbortSignal) => fetchMessageMedia({ chatId, messageId }, signal);
  return useRecentFile(`message ${messageId} of chat ${chatId}`, load);
}
