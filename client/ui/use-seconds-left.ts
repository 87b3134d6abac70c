import { useEffect, useReducer } from "react";

const countdownTickMs = 1000;

/** The whole seconds until a deadline in epoch milliseconds, counted down on screen. */
export function useSecondsLeft(deadline: number | null): number {
  const [, countDown] = useReducer((ticks: number) => ticks + 1, 0);

  useEffect(() => {
    if (deadline === null) return;
    const timer = setInterval(() => {
      countDown();
      if (Date.now() >= deadline) clearInterval(timer);
    }, countdownTickMs);
    return () => clearInterval(timer);
  }, [deadline]);

  return deadline === null ? 0 : Math.max(0, Math.ceil((deadline - Date.now()) / 1000));
}
