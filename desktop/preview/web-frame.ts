/*
 * Shows a browser frame to the main process with runtime addresses, through one wrapper per frame.
 */
import type { Frame } from "playwright-core";
import { toRuntimeAddress } from "./page-protocol";
import { Surface } from "./surface";

/** A frame of a page, as the main process sees it. */
class WebFrameMain extends Surface {
  readonly #frame: Frame;

  constructor(frame: Frame) {
    super();
    this.#frame = frame;
  }

  get url(): string {
    return toRuntimeAddress(this.#frame.url());
  }

  get origin(): string {
    return new URL(this.url).origin;
  }

  get parent(): WebFrameMain | null {
    const parent = this.#frame.parentFrame();
    return parent && runtimeFrame(parent);
  }

  /**
   * Climbs until a frame has no parent; a main frame is its own top.
   */
  get top(): WebFrameMain {
    return this.parent?.top ?? this;
  }

  isDestroyed() {
    return this.#frame.isDetached();
  }
}

const frames = new WeakMap<Frame, WebFrameMain>();

export function runtimeFrame(frame: Frame): WebFrameMain {
  // Reusing the wrapper lets callers compare frames by identity, and the weak map doesn't keep a
  // dropped frame alive.
  const known = frames.get(frame) ?? new WebFrameMain(frame);
  frames.set(frame, known);
  return known;
}
