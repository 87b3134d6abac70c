import { fetchFile } from "~/client/api/fetch-file";
import { apiPath } from "~/client/api/path";
import { useRecentFile } from "~/client/api/recent-files";

/** The address of a chat's photo, as soon as it is there. Most chats have none. */
export function useDialogPhoto(dialogId: string): string | null {
  const load = (signal: AbortSignal) =>
    fetchFile(apiPath`/v1/messenger/telegram/dialogs/${dialogId}/photo`, { signal });
  const photo = useRecentFile(`photo of chat ${dialogId}`, load, { asksOnce: true });
  return photo.status === "ready" && photo.file.size > 0 ? photo.url : null;
}
