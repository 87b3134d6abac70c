import { useEffect, useState } from "react";
import { createFileUrl } from "~/client/platform/object-url";
import { fetchMediaBlob } from "./media";

export type MediaObjectUrl =
  | { status: "idle" }
  | { status: "loading" }
  | { status: "ready"; url: string; file: Blob }
  | { status: "error"; error: unknown };

interface MediaObjectUrlOptions {
  /** Loads at once instead of waiting for `load`. */
  eager?: boolean;
  /** Another way to the file. It must keep its identity: a new function loads the file again. */
  fetchBlob?: (mediaId: string, signal: AbortSignal) => Promise<Blob>;
}

const downloadMedia = (mediaId: string, signal: AbortSignal) => fetchMediaBlob({ id: mediaId }, { signal });

/** Loads a media file and gives it an address that lives as long as it is shown. */
export function useMediaObjectUrl(
  mediaId: string,
  { eager = false, fetchBlob = downloadMedia }: MediaObjectUrlOptions = {},
): { state: MediaObjectUrl; load: () => void } {
  const [wanted, setWanted] = useState(eager);
  const [outcome, setOutcome] = useState<{ of: string; state: MediaObjectUrl }>();

  useEffect(() => {
    if (!wanted) return;
    const shown = new AbortController();
    let url: string | undefined;
    fetchBlob(mediaId, shown.signal).then(
      (file) => {
        if (shown.signal.aborted) return;
        url = createFileUrl(file);
        setOutcome({ of: mediaId, state: { status: "ready", url, file } });
      },
      (error) => {
        if (!shown.signal.aborted) setOutcome({ of: mediaId, state: { status: "error", error } });
      },
    );
    return () => {
      shown.abort();
      setOutcome(undefined);
      if (url) URL.revokeObjectURL(url);
    };
  }, [wanted, mediaId, fetchBlob]);

  const load = () => setWanted(true);
  if (!wanted) return { state: { status: "idle" }, load };
  // Another file's outcome is never shown, not even for the moment until the effect has run.
  const state: MediaObjectUrl = outcome?.of === mediaId ? outcome.state : { status: "loading" };
  return { state, load };
}
