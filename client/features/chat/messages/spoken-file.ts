import type { MediaRecord } from "~/client/api/media";
import { isAudioMedia } from "~/client/shared/media/file-kind";

type Sent = Pick<MediaRecord, "id" | "mime" | "transcript">;

/**
 * The recording in which a message was spoken. One that was attached to a written question isn't: its words are others.
 * Where nobody knows them, the first recording counts.
 */
export const spokenFile = <File extends Sent>(files: readonly File[], text: string): File | undefined =>
  files.find(
    (file) =>
      isAudioMedia(file) && (file.transcript === undefined || file.transcript?.trim() === text.trim()),
  );
