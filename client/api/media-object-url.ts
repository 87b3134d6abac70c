import { useEffect, useState } from "react";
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
) {
  const [wanted, setWanted] = useState(eager);
  const [state, setState] = useState<MediaObjectUrl>({ status: eager ? "loading" : "idle" });

  useEffect(() => {
    if (!wanted) return;
    let cancelled = false;
    let url: string | undefined;
    setState({ status: "loading" });
    fetchBlob(mediaId).then(
      (blob) => {
        if (cancelled) return;
        url = URL.createObjectURL(blob);
        setState({ status: "ready", url });
      },
      () => {
        if (!cancelled) setState({ status: "error" });
      },
    );
    return () => {
      cancelled = true;
      if (url) URL.revokeObjectURL(url);
    };
  }, [wanted, mediaId, fetchBlob]);

  return { state, load: () => setWanted(true) };
}
