import { ApiError } from "~/client/api/errors";
import { fetchFile } from "~/client/api/fetch-file";
import { apiPath } from "~/client/api/path";
import { useRecentFile } from "~/client/api/recent-files";

/** The address of a chat's photo, as soon as it is there. Most chats have none. */
export function useDialogPhoto(dialogId: string): string | null {
  const photo = useRecentFile(`photo of chat ${dialogId}`, (signal) => loadPhoto(dialogId, signal), {
    asksOnce: true,
  });
  return photo.status === "ready" ? photo.url : null;
}

async function loadPhoto(dialogId: string, signal: AbortSignal): Promise<Blob> {
  const photo = await fetchFile(apiPath`/v1/messenger/telegram/dialogs/${dialogId}/photo`, { signal });
  if (photo.size === 0) throw new ApiError(404, "Not Found", null);
  return photo;
}
