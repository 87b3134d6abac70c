/*
 * Plays an animated sticker as SVG with lottie-web. Once the message's file is there, an effect
 * imports the player and parses the file side by side, then starts the animation in the stage
 * element. A skeleton covers the stage until that is done, and a failure to load or to parse shows
 * MediaFailed instead.
 */
import type { AnimationItem } from "lottie-web";
import { useEffect, useRef, useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { useMotionMode } from "~/client/ui/motion";
import { Skeleton } from "~/client/ui/skeleton";
import { MediaFailed, STICKER_BOX_CLASS } from "./media-frame";
import { mediaKindKey } from "./media-kind";
import { type MediaViewProps, useMessageMediaUrl } from "./message-file";
import { parseAnimatedSticker } from "./sticker-animation";

/**
 * Imported on demand, so the player is fetched only when a sticker needs it. This build has the
 * SVG renderer alone, so the renderer chosen below has to be "svg".
 */
const loadPlayer = () => import("lottie-web/build/player/lottie_light");

/** A drawing that moves. It stands still for those who like less motion, and where it would slow the page. */
export function AnimatedSticker({ media, fill, ...place }: MediaViewProps) {
  const { t } = useTranslation("messenger");
  const sticker = useMessageMediaUrl(place);
  const file = sticker.status === "ready" ? sticker.file : undefined;
  const stage = useRef<HTMLDivElement>(null);
  const [outcome, setOutcome] = useState<{ of: Blob; state: "ready" | "error" }>();
  const isCalm = useMotionMode() === "reduced";

  useEffect(() => {
    if (!file) return;
    // Neither the import nor the parsing can be called off. Without this flag, a result that
    // arrives after the cleanup would start an animation that nobody destroys.
    let isShown = true;
    let animation: AnimationItem | undefined;
    Promise.all([loadPlayer(), parseAnimatedSticker(file)])
      .then(([{ default: player }, animationData]) => {
        if (!isShown || !stage.current) return;
        animation = player.loadAnimation({
          container: stage.current,
          renderer: "svg",
          loop: true,
          autoplay: !isCalm,
          animationData,
        });
        restWhenSlow(animation);
        setOutcome({ of: file, state: "ready" });
      })
      .catch(() => isShown && setOutcome({ of: file, state: "error" }));
    return () => {
      isShown = false;
      animation?.destroy();
    };
  }, [file, isCalm]);

  // An outcome counts only for the file it was reached with. When the file changes, the old
  // outcome is ignored and the skeleton returns until the new one is ready.
  const state = sticker.status === "error" ? "error" : outcome?.of === file ? outcome?.state : undefined;
  if (state === "error") return <MediaFailed fill={fill} />;
  return (
    <div className={fill ? "relative size-full" : STICKER_BOX_CLASS}>
      {state !== "ready" && <Skeleton className="absolute inset-0 rounded-xl" />}
      <div ref={stage} role="img" aria-label={media.emoji || t(mediaKindKey(media))} className="size-full" />
    </div>
  );
}

/** From this time between two frames on, something keeps the page from answering at once. */
const slowFrameMs = 60;
const mostSlowFrames = 10;

function restWhenSlow(animation: AnimationItem): void {
  let last = performance.now();
  let slowFrames = 0;
  animation.addEventListener("enterFrame", () => {
    const now = performance.now();
    // One quick frame sets the count back: gaps of 70, 80 and 20 ms give 1, 2 and 0. The eleventh
    // slow frame in a row pauses the animation, and nothing here starts it again.
    slowFrames = now - last > slowFrameMs ? slowFrames + 1 : 0;
    last = now;
    if (slowFrames > mostSlowFrames) animation.pause();
  });
}
