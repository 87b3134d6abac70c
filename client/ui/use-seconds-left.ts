import { useEffect, useState } from "react";

const countdownTickMs = 1000;

/** The whole seconds until a deadline in epoch milliseconds, counted down on screen. */
export function useSecondsLeft(deadline: number | null): number {
  const [now, setNow] = useState(Date.now);

  useEffect(() => {
    if (deadline === null) return;
    const tick = () => {
      setNow(Date.now());
      if (Date.now() >= deadline) clearInterval(timer);
    };
    const timer = setInterval(tick, countdownTickMs);
    tick();
    return () => clearInterval(timer);
  }, [deadline]);

  return deadline === null ? 0 : Math.max(0, Math.ceil((deadline - now) / 1000));
}
