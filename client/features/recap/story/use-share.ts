import { useEffect, useEffectEvent, useRef } from "react";
import { showNotice } from "~/client/api/notices";
import { deliverSharePicture } from "./share-delivery";
import {
  prepareShareCanvas,
  renderWrappedShareImage,
  type ShareContent,
  WRAPPED_SHARE_MIME,
} from "./share-picture";

/** By then the last slide has entered, and its buttons are about to. */
const preparationMs = 900;

const WRAPPED_SHARE_PREFIX = "orvik-wrapped-";

/** Shares the picture of a month. It is painted ahead once it may be wanted: browsers open no sheet long after a press. */
export function useWrappedShare(
  month: string,
  content: ShareContent,
  isWanted: boolean,
): () => Promise<void> {
  const canvas = useRef<CanvasRenderingContext2D>(null);
  // Nobody sees it take its time while the story opens.
  useEffect(() => {
    canvas.current = prepareShareCanvas();
  }, []);

  const prepared = useRef<{ key: string; file: Promise<File> }>(undefined);
  const key = JSON.stringify([month, content]);

  function picture(): Promise<File> {
    if (prepared.current?.key === key) return prepared.current.file;
    const file = renderWrappedShareImage(canvas.current ?? prepareShareCanvas(), content).then(
      (blob) => new File([blob], `${WRAPPED_SHARE_PREFIX}${month}.png`, { type: WRAPPED_SHARE_MIME }),
    );
    canvas.current = null;
    prepared.current = { key, file };
    // One that went wrong is painted anew when it is wanted again.
    file.catch(() => {
      if (prepared.current?.file === file) prepared.current = undefined;
    });
    return file;
  }

  const prepare = useEffectEvent(() => void picture().catch(() => {}));
  // biome-ignore lint/correctness/useExhaustiveDependencies: another content needs another picture
  useEffect(() => {
    if (!isWanted) return;
    const timer = setTimeout(prepare, preparationMs);
    return () => clearTimeout(timer);
  }, [isWanted, key]);

  const isDelivering = useRef(false);
  return async () => {
    // Browsers refuse a second sheet.
    if (isDelivering.current) return;
    isDelivering.current = true;
    try {
      await deliverSharePicture(await picture());
    } catch {
      await showNotice("error", "recap:wrapped.shareFailed");
    } finally {
      isDelivering.current = false;
    }
  };
}
