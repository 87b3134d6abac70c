import { queryClient } from "~/client/stores/query-cache";
import { fetchMediaBlob } from "./media";

const pictureKey = (mediaId: string) => ["picture", mediaId];

/** A picture that was scrolled away comes back without being loaded again. */
export const fetchRecentPicture = (mediaId: string): Promise<Blob> =>
  queryClient.fetchQuery({
    queryKey: pictureKey(mediaId),
    queryFn: () => fetchMediaBlob({ id: mediaId }),
    staleTime: Number.POSITIVE_INFINITY,
    retry: false,
  });

/** One that has just been sent from here needn't be loaded at all. */
export const keepRecentPicture = (mediaId: string, picture: Blob) =>
  queryClient.setQueryData(pictureKey(mediaId), picture);
