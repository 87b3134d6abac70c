import { useEffect, useState } from "react";

export type MediaObjectUrl =
  { status: "idle" } | { status: "loading" } | { status: "ready"; url: string } | { status: "error" };

interface MediaObjectUrlOptions {
  /** Loads at once instead of waiting for `load`. */
  eager?: boolean;
  fetchBlob: (mediaId: string) => Promise<Blob>;
}

/** Loads a media file and gives it an address that lives as long as it is shown. `fetchBlob` must keep its identity. */
export function useMediaObjectUrl(mediaId: string, { eager = false, fetchBlob }: MediaObjectUrlOptions) {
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
