import { useSyncExternalStore } from "react";
import { minuteMs } from "./times";

const watchers = new Set<() => void>();
let timer: ReturnType<typeof setTimeout> | undefined;

const currentMinute = () => Math.floor(Date.now() / minuteMs) * minuteMs;

function waitForNextMinute() {
  timer = setTimeout(
    () => {
      waitForNextMinute();
      for (const tell of watchers) tell();
    },
    minuteMs - (Date.now() % minuteMs),
  );
}

// Timers stand still while a machine sleeps or a tab is hidden.
function onVisibilityChange() {
  if (!document.hidden) for (const tell of watchers) tell();
}

function watchMinutes(onChange: () => void) {
  if (watchers.size === 0) {
    waitForNextMinute();
    document.addEventListener("visibilitychange", onVisibilityChange);
  }
  watchers.add(onChange);
  return () => {
    watchers.delete(onChange);
    if (watchers.size > 0) return;
    clearTimeout(timer);
    document.removeEventListener("visibilitychange", onVisibilityChange);
  };
}

/** The running minute's beginning, in milliseconds. Whoever shows it is drawn anew with the next one. */
export const useMinute = (): number => useSyncExternalStore(watchMinutes, currentMinute);
