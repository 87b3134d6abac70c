import { type KeyboardEvent, type PointerEvent, useEffect, useEffectEvent, useRef, useState } from "react";
import { createStoryClock } from "./story-clock";

const WRAPPED_SLIDE_MS = 5_000;
const WRAPPED_TICK_MS = 40;
/** All numbers stand still by then. */
const WRAPPED_COUNTING_MS = 2_400;
/** So long a slide that is left stays to be seen. */
const WRAPPED_EXIT_MS = 280;
/** From here on a press is held. */
const WRAPPED_HOLD_MS = 250;

interface Moves {
  index: number;
  /** Grows with every move: each arrival is a new slide, also of one that was seen before. */
  entry: number;
  leaving: { index: number; entry: number } | null;
}

interface PlayerOptions {
  slides: number;
  isRtl: boolean;
  /** Something else lies over the story. */
  isCovered: boolean;
}

/** Where a story stands, and what moves and pauses it. */
export function useWrappedPlayer({ slides, isRtl, isCovered }: PlayerOptions) {
  const [clock] = useState(() => createStoryClock());
  const [{ index, entry, leaving }, setMoves] = useState<Moves>({ index: 0, entry: 0, leaving: null });
  const [isToggled, setToggled] = useState(false);
  const hold = useHold();
  const isHidden = useIsPageHidden();
  const isPaused = hold.isHeld || isToggled || isHidden || isCovered;

  function go(target: number) {
    if (target < 0 || target >= slides || target === index) return;
    clock.restart();
    setMoves({
      index: target,
      entry: entry + 1,
      leaving: leaving?.index === target ? null : { index, entry },
    });
  }

  useEffect(() => {
    if (!leaving) return;
    const timer = setTimeout(() => setMoves((now) => ({ ...now, leaving: null })), WRAPPED_EXIT_MS);
    return () => clearTimeout(timer);
  }, [leaving]);

  useEffect(() => clock.setPaused(isPaused), [clock, isPaused]);

  const beat = useEffectEvent(() => {
    const elapsed = clock.elapsed();
    if (elapsed >= WRAPPED_SLIDE_MS && index < slides - 1) go(index + 1);
    else if (elapsed < WRAPPED_COUNTING_MS + WRAPPED_TICK_MS) clock.tick();
  });
  useEffect(() => {
    clock.restart();
    const timer = setInterval(beat, WRAPPED_TICK_MS);
    return () => clearInterval(timer);
  }, [clock]);

  function onKeyDown(event: KeyboardEvent) {
    const step = { ArrowRight: isRtl ? -1 : 1, ArrowLeft: isRtl ? 1 : -1 }[event.key];
    if (step) {
      event.preventDefault();
      go(index + step);
    }
    if (event.key === " " && !isOnOwnButton(event.target)) {
      event.preventDefault();
      if (!event.repeat) setToggled(!isToggled);
    }
  }

  return {
    clock,
    index,
    entry,
    leaving,
    isPaused,
    go,
    /** A press that was held has paused the story, and doesn't also move it. */
    tap: (step: -1 | 1) => hold.isOver() || go(index + step),
    holdHandlers: hold.handlers,
    onKeyDown,
  };
}

export type StoryPlayer = ReturnType<typeof useWrappedPlayer>;

/** The buttons to go on and back do what the whole story does with a key. */
const isOnOwnButton = (target: EventTarget) =>
  target instanceof Element && target.closest("button:not([data-wrapped-button=tap])") !== null;

function useHold() {
  const [isHeld, setHeld] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** The press that is just ending was held. */
  const wasHeld = useRef(false);
  useEffect(() => () => clearTimeout(timer.current), []);

  function end(isLifted: boolean) {
    clearTimeout(timer.current);
    if (!isHeld) return;
    setHeld(false);
    wasHeld.current = isLifted;
  }

  return {
    isHeld,
    isOver() {
      const { current } = wasHeld;
      wasHeld.current = false;
      return current;
    },
    handlers: {
      onPointerDown({ pointerType, button }: PointerEvent) {
        if (pointerType === "mouse" && button !== 0) return;
        wasHeld.current = false;
        clearTimeout(timer.current);
        timer.current = setTimeout(() => setHeld(true), WRAPPED_HOLD_MS);
      },
      onPointerUp: () => end(true),
      onPointerCancel: () => end(false),
      onPointerLeave: () => end(false),
    },
  };
}

function useIsPageHidden(): boolean {
  const [isHidden, setHidden] = useState(() => document.hidden);
  useEffect(() => {
    const look = () => setHidden(document.hidden);
    document.addEventListener("visibilitychange", look);
    return () => document.removeEventListener("visibilitychange", look);
  }, []);
  return isHidden;
}
