import { queryClient } from "~/client/base/query-cache";
import { fetchMediaBlob } from "./media";
import { recentFile } from "./recent-files";

const recentPicture = (mediaId: string) => recentFile(mediaId, () => fetchMediaBlob({ id: mediaId }));

/** A picture that was scrolled away comes back without being loaded again. */
export const fetchRecentPicture = (mediaId: string): Promise<Blob> =>
  queryClient.fetchQuery(recentPicture(mediaId));

/** One that has just been sent from here needn't be loaded at all. */
export const keepRecentPicture = (mediaId: string, picture: Blob) =>
  queryClient.setQueryData(recentPicture(mediaId).queryKey, picture);
