/*
 * Tells the orb whether it may move, whether the shader can run and which colours to use. The
 * colours are read at the first render and again whenever the theme or accent attribute of the
 * root element changes.
 */
import { useEffect, useState } from "react";
import { useMotionMode } from "~/client/ui/motion";

const colourNames = ["--color-orb-highlight", "--color-orb-light", "--color-orb-mid", "--color-orb-depth"];

/** How the orb may shine here, in the colours of the theme. */
export function useOrbAppearance() {
  const canAnimate = useMotionMode() !== "reduced";
  const [colours, setColours] = useState(readColours);
  useEffect(() => {
    const theme = new MutationObserver(() =>
      setColours((known) => {
        const now = readColours();
        // readColours builds a new array each time. Returning the known one when the contents are
        // equal spares a render.
        return String(now) === String(known) ? known : now;
      }),
    );
    theme.observe(document.documentElement, { attributeFilter: ["data-theme", "data-accent"] });
    return () => theme.disconnect();
  }, []);
  return { canAnimate, canRenderShader: canAnimate && hasWebGl(), colours };
}

/** The theme's colours as the shader reads them, which knows only the oldest notation. */
function readColours(): string[] {
  const probe = document.createElement("span");
  // Otherwise a forced colours mode would put its own colour in place of the theme's.
  probe.style.forcedColorAdjust = "none";
  document.documentElement.append(probe);
  const colours = colourNames.map((name) => {
    // Mixing a colour with itself leaves it as it is, but the browser then reports it as sRGB
    // channels, whatever its notation in the theme.
    probe.style.color = `color-mix(in srgb, var(${name}), var(${name}))`;
    // Such as "color(srgb 0.9 0.8 0.7)".
    const channels = getComputedStyle(probe).color.split(/[ )]/).slice(1, 4);
    // Channels run from 0 to 1 here and to 255 in rgb(): 0.8 becomes 204.
    return `rgb(${channels.map((channel) => Math.round(Number(channel) * 255)).join(", ")})`;
  });
  probe.remove();
  return colours;
}

let knownWebGl: boolean | undefined;

function hasWebGl(): boolean {
  // Asked once for the page: ??= keeps a false answer as well, so no further canvas is created.
  knownWebGl ??= document.createElement("canvas").getContext("webgl2") !== null;
  return knownWebGl;
}
