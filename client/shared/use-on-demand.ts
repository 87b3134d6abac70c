import { type ComponentType, useEffect, useEffectEvent, useState } from "react";
import { showNotice } from "~/client/api/notices";

interface OnDemand<Props> {
  isWanted: boolean;
  /** Must keep its identity. */
  load: () => Promise<ComponentType<Props>>;
  /** Takes the wish back, so that the user can have it again. */
  onFailure: () => void;
}

/** A newer release has taken the place of the one that this page is from, with the files that it still wants. */
async function isReplaced(): Promise<boolean> {
  try {
    const { status } = await fetch(import.meta.url, { method: "HEAD", cache: "no-store" });
    return status === 404;
  } catch {
    return false;
  }
}

/**
 * A heavy layer over the screen, whose code comes when it is first wanted. Where that can't be had, the user is told and
 * the screen stays as it is.
 */
export function useOnDemand<Props>({ isWanted, load, onFailure }: OnDemand<Props>) {
  const [Layer, setLayer] = useState<ComponentType<Props> | null>(null);
  const giveUp = useEffectEvent(async () => {
    if (await isReplaced()) return location.reload();
    void showNotice("error", "errors:api.networkError");
    onFailure();
  });
  useEffect(() => {
    if (isWanted && !Layer) load().then((loaded) => setLayer(() => loaded), giveUp);
  }, [isWanted, Layer, load]);
  return Layer;
}
