/*
 * Keeps the list of files attached to a message and uploads each accepted one as soon as it is
 * added. The reducer `changed` holds the entries, while a ref maps the id of each running upload
 * to its abort controller. An entry starts without `media` or `errorKey` and gains one of them
 * when its upload ends. Uploaded media belongs to the queue until `take` hands it over; removing
 * an entry or unmounting discards it.
 */
import { useEffect, useReducer, useRef } from "react";
import { errorMessageKey } from "~/client/api/error-texts";
import { isAbortError } from "~/client/api/errors";
import { keepMediaFile } from "~/client/api/media-object-url";
import { discardMedia, uploadMedia } from "~/client/api/upload";
import type { TextKey } from "~/client/i18n/catalogue";
import { type FileProblem, fileProblem } from "~/client/shared/file-rules";
import { isImageMedia } from "~/client/shared/media/file-kind";
import type { ChatAttachment } from "../chat-records";

const MAX_ATTACHMENTS = 10;
// biome-ignore format: reads best as a list
export const ATTACHMENT_EXTENSIONS = [
  ".pdf", ".docx", ".xlsx", ".csv", ".txt", ".html", ".pptx", ".png", ".jpg", ".jpeg", ".webp", ".mp3", ".mp4", ".wav", ".ogg", ".m4a",
];
/**
 * The limit is 20 × 1024 × 1024 = 20,971,520 bytes for each file, not for all of them together.
 */
const attachmentRules = { maxBytes: 20 * 1024 * 1024, extensions: ATTACHMENT_EXTENSIONS };

const problemKeys: Record<FileProblem, TextKey> = {
  empty: "chat:media.error.empty",
  "too-large": "chat:media.error.tooLarge",
  "wrong-type": "chat:media.error.wrongType",
};

export interface AttachmentEntry {
  id: string;
  file: File;
  /** The service's record, once the upload is over. */
  media?: ChatAttachment;
  /** Why the file isn't sent along. */
  errorKey?: TextKey;
  /** A refused file stays refused; a failed upload can be tried again. */
  canRetry?: boolean;
}

/**
 * An entry with neither result is still on its way; a refused file has its `errorKey` from the
 * start and never counts.
 */
const isUploading = ({ media, errorKey }: AttachmentEntry): boolean => !media && !errorKey;

/** Why a file can't be sent, if it can't. */
function refusalOf(file: File): TextKey | undefined {
  const problem = fileProblem(file, attachmentRules);
  return problem && problemKeys[problem];
}

type Change =
  | { add: readonly AttachmentEntry[] }
  | { id: string; entry: Partial<AttachmentEntry> }
  | { remove: string }
  | "clear";

/**
 * An entry that was removed in the meantime matches no id, so a late upload result changes nothing
 * and can't bring it back.
 */
function changed(entries: readonly AttachmentEntry[], change: Change): readonly AttachmentEntry[] {
  if (change === "clear") return [];
  if ("add" in change) return [...entries, ...change.add];
  if ("remove" in change) return entries.filter(({ id }) => id !== change.remove);
  return entries.map((entry) => (entry.id === change.id ? { ...entry, ...change.entry } : entry));
}

/** Files that upload while the user writes. What isn't sent in the end is deleted again. */
export function useAttachmentQueue() {
  const [entries, change] = useReducer(changed, []);
  const uploads = useRef(new Map<string, AbortController>());
  // The unmount cleanup closes over the first render, so it reads the latest entries through this
  // ref.
  const current = useRef(entries);
  useEffect(() => {
    current.current = entries;
  }, [entries]);

  async function upload(id: string, file: File) {
    const controller = new AbortController();
    uploads.current.set(id, controller);
    try {
      const media = await uploadMedia({ file }, { signal: controller.signal });
      // The abort may come after the service has stored the file. No entry will hold the media
      // then, so it is discarded here.
      if (controller.signal.aborted) return discardMedia(media);
      if (isImageMedia(media)) keepMediaFile(media.id, file);
      change({ id, entry: { media } });
    } catch (error) {
      // An abort comes from removing the file or leaving the page, so it isn't shown as an error.
      if (!isAbortError(error)) change({ id, entry: { errorKey: errorMessageKey(error), canRetry: true } });
    } finally {
      uploads.current.delete(id);
    }
  }

  function addFiles(files: Iterable<File>) {
    // Entries with an error take no place. With 8 good entries and 3 valid new files, `places`
    // starts at 2: the first two upload and the third is marked `queueFull`.
    let places = MAX_ATTACHMENTS - entries.filter(({ errorKey }) => !errorKey).length;
    const added = [...files].map((file): AttachmentEntry => {
      const errorKey = places > 0 ? refusalOf(file) : "chat:media.error.queueFull";
      if (!errorKey) places -= 1;
      return { id: crypto.randomUUID(), file, ...(errorKey && { errorKey }) };
    });
    change({ add: added });
    for (const { id, file, errorKey } of added) if (!errorKey) void upload(id, file);
  }

  function remove({ id, media }: AttachmentEntry) {
    // A running upload has a controller but no media, a finished one the reverse, so both cases
    // are covered.
    uploads.current.get(id)?.abort();
    if (media) discardMedia(media);
    change({ remove: id });
  }

  useEffect(
    () => () => {
      for (const controller of uploads.current.values()) controller.abort();
      for (const { media } of current.current) if (media) discardMedia(media);
    },
    [],
  );

  return {
    entries,
    addFiles,
    remove,
    retry({ id, file }: AttachmentEntry) {
      // Clearing the error makes the entry count as uploading again, under the same id and in the
      // same position.
      change({ id, entry: { errorKey: undefined } });
      void upload(id, file);
    },
    isUploading: entries.some(isUploading),
    /** Hands the uploaded files over to the message that takes them along. */
    take(): ChatAttachment[] {
      const taken = entries.flatMap(({ media }) => media ?? []);
      // Emptied at once and not by the effect: if the composer unmounts before that runs, the
      // cleanup would discard media that the message now owns.
      current.current = [];
      change("clear");
      return taken;
    },
  };
}
