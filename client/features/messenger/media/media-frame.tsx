import { type ReactNode, useReducer } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "~/client/ui/classes";
import { Skeleton } from "~/client/ui/skeleton";
import type { MediaViewProps } from "./message-file";

export const STICKER_BOX_CLASS = "relative size-48";
export const VIDEO_NOTE_BOX_CLASS = "relative size-60";

interface Size {
  width: number;
  height: number;
}

/** Of pictures and films that were shown: when one comes back, nothing around it moves. */
const sizes = new WeakMap<Blob, Size>();

/** The size of a picture or a film as soon as the browser has found it out. */
export function useMediaSize(file: Blob | undefined) {
  const [, showAgain] = useReducer((count: number) => count + 1, 0);
  return {
    size: file && sizes.get(file),
    noteSize(size: Size) {
      if (!file || sizes.has(file)) return;
      sizes.set(file, size);
      showAgain();
    },
  };
}

interface MediaFrameProps extends Pick<MediaViewProps, "media" | "fill"> {
  size: Size | undefined;
  children?: ReactNode;
}

/** What a picture or a film stands in: its own shape up to a height, once that is known, or a given box. */
export function MediaFrame({ media: { kind }, fill, size, children }: MediaFrameProps) {
  const isSticker = kind === "sticker";
  const fits = !fill && !isSticker && size !== undefined;
  return (
    <span
      className={mergeClasses(
        "relative block max-w-full",
        fill ? "size-full" : isSticker ? STICKER_BOX_CLASS : "overflow-hidden rounded-xl",
        !fill && !isSticker && !size && "h-56 w-40",
      )}
      style={
        fits
          ? {
              width: `min(${size.width}px, 20rem * ${size.width / size.height})`,
              aspectRatio: size.width / size.height,
            }
          : undefined
      }
    >
      {!size && <Skeleton className="absolute inset-0 rounded-[inherit]" />}
      {children}
    </span>
  );
}

/** How the picture or the film itself lies in its frame. */
export const mediaClass = ({ media, fill }: Pick<MediaViewProps, "media" | "fill">) =>
  mergeClasses(
    "absolute inset-0 size-full",
    fill || media.kind !== "sticker" ? "object-cover" : "object-contain",
  );

/** Stands where something couldn't be loaded or can't be shown. */
export function MediaFailed({ fill = false }: { fill?: boolean }) {
  const { t } = useTranslation("messenger");
  return (
    <p
      className={mergeClasses(
        "text-muted text-subtitle",
        fill
          ? "flex size-full items-center justify-center bg-surface-elevated p-2 text-center"
          : "px-1 py-0.5",
      )}
    >
      {t("media.failed")}
    </p>
  );
}
