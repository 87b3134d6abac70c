/*
 * Draws the orb in layers: waves while it listens and motion is allowed, and over them a round
 * face that holds the shader where that can be drawn.
 */
import { lazyLayer } from "~/client/shared/lazy-layer";
import { mergeClasses } from "~/client/ui/classes";
import { useOrbAppearance } from "./use-orb-appearance";

/**
 * The dynamic import keeps the shader and its library out of what loads with the orb.
 */
const OrbShader = lazyLayer([], async () => (await import("./orb-shader")).OrbShader);

interface ChatOrbProps {
  isListening: boolean;
}

/** A ball of light. It moves where it may and can. */
export function ChatOrb({ isListening }: ChatOrbProps) {
  // canRenderShader implies canAnimate, so the pulse stands in only where motion is allowed but
  // WebGL is missing. With reduced motion there are neither waves, pulse nor shader.
  const { canAnimate, canRenderShader, colours } = useOrbAppearance();
  return (
    <span aria-hidden className="relative block size-orb-lg">
      {isListening && canAnimate && <span className="orb-waves" />}
      <span
        className={mergeClasses(
          "orb-face absolute inset-0 overflow-hidden rounded-full shadow-orb-lg transition-shadow duration-slow group-hover:shadow-orb-lg-active",
          canAnimate && !canRenderShader && "orb-pulse",
        )}
      >
        {canRenderShader && <OrbShader isOptional colours={colours} />}
      </span>
    </span>
  );
}
