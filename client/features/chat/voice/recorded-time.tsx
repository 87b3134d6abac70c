import { useEffect, useReducer } from "react";
import { formatDuration } from "~/client/i18n/formats";
import { VOICE_RECORDER_TICK_MS } from "./voice-recording";

interface RecordedTimeProps {
  readSeconds: () => number;
  isRunning: boolean;
}

/** How long somebody has spoken. A screen reader would talk over them if it read that out. */
export function RecordedTime({ readSeconds, isRunning }: RecordedTimeProps) {
  const [, tick] = useReducer((ticks: number) => ticks + 1, 0);
  useEffect(() => {
    if (!isRunning) return;
    const timer = setInterval(tick, VOICE_RECORDER_TICK_MS);
    return () => clearInterval(timer);
  }, [isRunning]);
  return (
    <span role="timer" className="tabular-nums">
      {formatDuration(readSeconds())}
    </span>
  );
}
