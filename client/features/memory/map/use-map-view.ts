import {
  type KeyboardEvent,
  type PointerEvent,
  useCallback,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import type { Point } from "./layout-map";
import { centred, type MapView, movedBy, type Size, withInSight, zoomedAt } from "./map-view";
import { watchPinch } from "./watch-pinch";

const wheelFactor = 0.0022;
/** A trackpad's pinch comes as a wheel with the control key. */
const pinchFactor = 0.01;
const keyStepPx = 96;
const keyZoom = 1.25;
/** How long after its last step the map rests again. */
const restAfterMs = 220;

const keyMoves: Record<string, (view: MapView, size: Size) => MapView> = {
  ArrowUp: (view) => movedBy(view, 0, keyStepPx),
  ArrowDown: (view) => movedBy(view, 0, -keyStepPx),
  ArrowLeft: (view) => movedBy(view, keyStepPx, 0),
  ArrowRight: (view) => movedBy(view, -keyStepPx, 0),
  "+": (view, size) => zoomedAt(view, middleOf(size), keyZoom),
  "=": (view, size) => zoomedAt(view, middleOf(size), keyZoom),
  "-": (view, size) => zoomedAt(view, middleOf(size), 1 / keyZoom),
};

const middleOf = ({ width, height }: Size): Point => ({ x: width / 2, y: height / 2 });

/** By hand the map follows at once; by keyboard it glides. */
type MapMotion = "rests" | "follows" | "glides";

interface MapState {
  /** Of the window through which the map is seen; null until it was measured. */
  size: Size | null;
  view: MapView;
  /** The middle of the layout that is shown. */
  centre: Point;
  motion: MapMotion;
}

/** Moves the map and makes it larger by mouse, wheel, trackpad, keyboard and two fingers. Nothing is laid out anew by that. */
export function useMapView(centre: Point) {
  const windowRef = useRef<HTMLDivElement>(null);
  const drag = useRef<{ from: Point; view: MapView }>(null);
  const [isDragged, setDragged] = useState(false);
  const [state, setState] = useState<MapState>({
    size: null,
    view: { tx: 0, ty: 0, scale: 1 },
    centre,
    motion: "rests",
  });
  const { size, view, motion } = state;

  // Another layout lies round another middle, which stays where it is on screen.
  if (state.centre.x !== centre.x || state.centre.y !== centre.y) {
    const moved = movedBy(
      view,
      (state.centre.x - centre.x) * view.scale,
      (state.centre.y - centre.y) * view.scale,
    );
    setState({ ...state, centre, view: moved });
  }

  useLayoutEffect(() => {
    const element = windowRef.current;
    if (!element) return;
    const measure = () => setState((now) => resized(now, element.clientWidth, element.clientHeight));
    measure();
    const observer = new ResizeObserver(measure);
    observer.observe(element);
    return () => observer.disconnect();
  }, []);

  const move = useCallback((motion: MapMotion, next: (view: MapView, size: Size) => MapView) => {
    setState((now) => (now.size ? { ...now, motion, view: next(now.view, now.size) } : now));
  }, []);

  // Each step begins the wait anew.
  const movingView = motion === "rests" ? null : view;
  useEffect(() => {
    if (!movingView) return;
    const timer = setTimeout(() => setState((now) => ({ ...now, motion: "rests" })), restAfterMs);
    return () => clearTimeout(timer);
  }, [movingView]);

  const zoom = useEffectEvent((event: WheelEvent) => {
    event.preventDefault();
    const { left = 0, top = 0 } = windowRef.current?.getBoundingClientRect() ?? {};
    const pointer = { x: event.clientX - left, y: event.clientY - top };
    const factor = Math.exp(-event.deltaY * (event.ctrlKey ? pinchFactor : wheelFactor));
    move("follows", (now) => zoomedAt(now, pointer, factor));
  });
  useEffect(() => {
    const element = windowRef.current;
    const listen = (event: WheelEvent) => zoom(event);
    // React's own listener couldn't keep the page from scrolling.
    element?.addEventListener("wheel", listen, { passive: false });
    return () => element?.removeEventListener("wheel", listen);
  }, []);

  useEffect(() => {
    if (!windowRef.current) return;
    return watchPinch(windowRef.current, (before, now) => {
      const [x, y] = [now.middle.x - before.middle.x, now.middle.y - before.middle.y];
      const factor = now.distance / before.distance;
      move("follows", (view) => zoomedAt(movedBy(view, x, y), now.middle, factor));
    });
  }, [move]);

  function endDrag() {
    drag.current = null;
    setDragged(false);
  }

  return {
    view,
    size: size ?? { width: 0, height: 0 },
    motion,
    isDragged,
    /** Brings a node into sight. */
    showNode: useCallback(
      (node: Point, nodeSize: number) =>
        move("glides", (now, window) => withInSight(now, node, nodeSize, window)),
      [move],
    ),
    windowProps: {
      ref: windowRef,
      tabIndex: 0,
      onPointerDown({
        target,
        currentTarget,
        pointerId,
        pointerType,
        button,
        clientX,
        clientY,
      }: PointerEvent) {
        if (pointerType !== "mouse" || button !== 0) return;
        if (!isWithin(currentTarget, target) || target.closest("button")) return;
        drag.current = { from: { x: clientX, y: clientY }, view };
        currentTarget.setPointerCapture(pointerId);
        setDragged(true);
      },
      onPointerMove({ clientX, clientY }: PointerEvent) {
        if (!drag.current) return;
        const { from, view: before } = drag.current;
        const [x, y] = [clientX - from.x, clientY - from.y];
        move("follows", ({ scale }) => movedBy({ ...before, scale }, x, y));
      },
      onPointerUp: endDrag,
      onPointerCancel: endDrag,
      onKeyDown(event: KeyboardEvent) {
        const { key, target, currentTarget, ctrlKey, metaKey, altKey } = event;
        const step = Object.hasOwn(keyMoves, key) && keyMoves[key];
        if (!step || !isWithin(currentTarget, target) || ctrlKey || metaKey || altKey) return;
        event.preventDefault();
        move("glides", step);
      },
    },
  };
}

/** A node's menu hangs elsewhere in the page, and its events come here all the same. */
const isWithin = (element: Element, target: EventTarget): target is Element =>
  target instanceof Element && element.contains(target);

/** The map opens on its middle, and what is in the window's middle stays there when that grows. */
function resized(state: MapState, width: number, height: number): MapState {
  const { size, view, centre } = state;
  return {
    ...state,
    size: { width, height },
    view: size
      ? movedBy(view, (width - size.width) / 2, (height - size.height) / 2)
      : centred(centre, { width, height }),
  };
}
