/*
 * Brings the user to a step's screen and keeps the box of its target up to date. One effect
 * navigates; the other measures on each frame until the target is found or the search time is
 * over, and beside that on a timer, on resize and on scroll. Every measurement goes through
 * `measure`, which alone writes the state.
 */
import { useLocation, useNavigate } from "@tanstack/react-router";
import { useEffect, useState } from "react";
import { type TourStep, tourRemeasureMs, tourTargetSearchMs } from "../tour-steps";
import { type Box, measureTourTarget } from "./spotlight";

/** Goes to the step's screen and follows its target there; null while the target can't be seen. */
export function useTourTarget({ to, target }: TourStep): Box | null {
  const navigate = useNavigate();
  const path = useLocation({ select: ({ pathname }) => pathname });
  // The box is stored with its target, so that a box left from the step before can be told apart.
  const [measured, setMeasured] = useState<{ target: string; box: Box } | null>(null);

  // biome-ignore lint/correctness/useExhaustiveDependencies: whoever goes elsewhere during a step may stay there.
  useEffect(() => {
    // Steps may share a screen, so `target` is a dependency too: each new step brings back a user
    // who has wandered off.
    if (path !== to) void navigate({ to });
  }, [to, target]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another screen is searched anew.
  useEffect(() => {
    const following = new AbortController();
    function measure(): boolean {
      const box = measureTourTarget(target);
      setMeasured((before) => {
        if (!box) return null;
        // Returning the same object lets React skip the render when nothing has moved.
        return before?.target === target && isSame(before.box, box) ? before : { target, box };
      });
      return box !== null;
    }
    const begun = performance.now();
    let frame = requestAnimationFrame(function search(now) {
      if (!measure() && now - begun < tourTargetSearchMs) frame = requestAnimationFrame(search);
    });
    // Runs on after the search has ended, so a target that turns up after 3000 ms is still found,
    // and layout shifts without any event are noticed.
    const interval = setInterval(measure, tourRemeasureMs);
    addEventListener("resize", measure, following);
    // Scroll events of inner containers don't bubble; capturing is what lets the window hear them.
    addEventListener("scroll", measure, { signal: following.signal, capture: true, passive: true });
    return () => {
      cancelAnimationFrame(frame);
      clearInterval(interval);
      // Removes both listeners, as they share this signal.
      following.abort();
    };
  }, [target, path]);

  // Just after a step change the state still holds the old target; null is given until the new one
  // is measured.
  return measured?.target === target ? measured.box : null;
}

const isSame = (one: Box, other: Box) =>
  one.top === other.top &&
  one.left === other.left &&
  one.width === other.width &&
  one.height === other.height;
