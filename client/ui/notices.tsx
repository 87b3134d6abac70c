import { type ComponentType, useEffect, useLayoutEffect, useState } from "react";
import { NoticesWish } from "~/client/base/toast";

/** Where notices show, once there may be any. Where their code can't be had, the next press or notice asks again. */
export function Notices() {
  const isWanted = NoticesWish(({ isWanted }) => isWanted);
  const [Place, setPlace] = useState<ComponentType | null>(null);
  useLayoutEffect(openWayFromDialogs, []);
  useEffect(() => {
    if (Place) return;
    const want = () => NoticesWish.setState({ isWanted: true });
    addEventListener("click", want, { capture: true });
    return () => removeEventListener("click", want, { capture: true });
  }, [Place]);
  useEffect(() => {
    if (!isWanted) return;
    import("./notices-place").then(
      ({ AppToaster }) => setPlace(() => AppToaster),
      () => NoticesWish.setState({ isWanted: false }),
    );
  }, [isWanted]);
  return Place && <Place />;
}

/** Whoever is signed in hears of a lost connection too, when nothing can be loaded any more. */
export const useNoticesAtHand = (): void => useEffect(() => NoticesWish.setState({ isWanted: true }), []);

const noticeAt = (target: EventTarget | null) =>
  target instanceof HTMLElement ? target.closest<HTMLElement>("[data-sonner-toaster]") : null;

/**
 * Notices stand above every dialog, and a dialog holds the focus. It lets it go to them by their shortcut, which leads
 * to what the newest one offers. Escape leads back and closes nothing else.
 */
function openWayFromDialogs() {
  const end = new AbortController();
  const { signal } = end;
  // React has heard of each move by now; a dialog that opens later would hear of it next, and take the focus back.
  document.addEventListener(
    "focusout",
    (event) => noticeAt(event.relatedTarget) && event.stopImmediatePropagation(),
    { signal },
  );
  document.addEventListener(
    "focusin",
    (event) => {
      const notices = noticeAt(event.target);
      if (!notices) return;
      event.stopImmediatePropagation();
      if (event.target === notices) notices.querySelector<HTMLElement>("[data-front=true] button")?.focus();
    },
    { signal },
  );
  addEventListener(
    "keydown",
    (event) => {
      if (event.key !== "Escape" || !noticeAt(event.target)) return;
      event.stopPropagation();
      if (event.target instanceof HTMLElement) event.target.blur();
    },
    { signal, capture: true },
  );
  return () => end.abort();
}
