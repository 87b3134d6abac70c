import { fetchMediaBlob } from "./media";
import { keepRecentFile, useRecentFile } from "./recent-files";

const nameOf = (mediaId: string) => `media ${mediaId}`;

/** Loads a media file and gives it an address that lives as long as it is shown. */
export const useMediaObjectUrl = (mediaId: string) =>
  useRecentFile(nameOf(mediaId), (signal) => fetchMediaBlob({ id: mediaId }, { signal }));

/** One that has just been sent from here needn't be loaded at all. */
export const keepMediaFile = (mediaId: string, file: Blob) => keepRecentFile(nameOf(mediaId), file);
