import { useEffect, useState } from "react";
import { createFileUrl } from "~/client/platform/object-url";
import { fetchMediaBlob } from "./media";

export type MediaObjectUrl =
  { status: "idle" } | { status: "loading" } | { status: "ready"; url: string } | { status: "error" };

interface MediaObjectUrlOptions {
  /** Loads at once instead of waiting for `load`. */
  eager?: boolean;
  /** Another way to the file. It must keep its identity: a new function loads the file again. */
  fetchBlob?: (mediaId: string) => Promise<Blob>;
}

const downloadMedia = (mediaId: string) => fetchMediaBlob({ id: mediaId });

/** Loads a media file and gives it an address that lives as long as it is shown. */
export function useMediaObjectUrl(
  mediaId: string,
  { eager = false, fetchBlob = downloadMedia }: MediaObjectUrlOptions = {},
): { state: MediaObjectUrl; load: () => void } {
  const [wanted, setWanted] = useState(eager);
  const [outcome, setOutcome] = useState<{ of: string; state: MediaObjectUrl }>();

  useEffect(() => {
    if (!wanted) return;
    let cancelled = false;
    let url: string | undefined;
    fetchBlob(mediaId).then(
      (blob) => {
        if (cancelled) return;
        url = createFileUrl(blob);
        setOutcome({ of: mediaId, state: { status: "ready", url } });
      },
      () => {
        if (!cancelled) setOutcome({ of: mediaId, state: { status: "error" } });
      },
    );
    return () => {
      cancelled = true;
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
