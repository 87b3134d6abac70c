/*
 * Shows the line under a running turn: what is being done, the seconds so far and a button to
 * stop. A clock that ticks each second feeds both the elapsed time and the choice of idle phrases.
 * The status text then passes through a hold, so quick steps don't flicker by, while a stop is
 * shown at once. In the extended view the live reasoning stands above the line.
 */
import { Square } from "lucide-react";
import { useEffect, useRef, useState } from "react";
import { useFeedbackView } from "~/client/api/preference-settings";
import { useTranslation } from "~/client/i18n/use-translation";
import { BrandEyesMark } from "~/client/ui/brand";
import { Button } from "~/client/ui/button";
import type { ChatTurn } from "../chat-records";
import { formatElapsed, runStatusText } from "./narration";
import { ReasoningPanel } from "./reasoning-panel";

const STATUS_LABEL_HOLD_MS = 2000;
const ELAPSED_TICK_MS = 1000;

/** What the assistant is doing now, and for how long. */
export function RunStatusLine({ turn, onStop }: { turn: ChatTurn; onStop: () => void }) {
  const { t } = useTranslation("chat");
  const { view } = useFeedbackView();
  const elapsedSeconds = useElapsedSeconds(turn.startedAt);
  const { activity: entries, buffer, stoppedAt } = turn;
  const isCancelling = stoppedAt !== undefined;
  const text = runStatusText({ entries, isCancelling, isWriting: buffer !== "", elapsedSeconds }, t);
  return (
    <>
      {view === "extended" && <ReasoningPanel entries={entries} isLive />}
      <p className="flex h-7 items-center gap-2.5 text-muted text-subtitle">
        <BrandEyesMark motion="search" className="w-6 text-brand-mark" />
        <span role="status" dir="auto" className="min-w-0 truncate">
          {useHeldText(text, !isCancelling)}
        </span>
        <span className="text-faint text-xs tabular-nums">{formatElapsed(elapsedSeconds, t)}</span>
        <Button
          variant="ghost"
          size="sm"
          className="h-7 gap-1.5 px-2 text-muted"
          busy={isCancelling}
          onClick={onStop}
        >
          <Square aria-hidden className="size-2.5! fill-current" />
          {t(isCancelling ? "run.cancelling" : "run.stop")}
        </Button>
      </p>
    </>
  );
}

function useElapsedSeconds(startedAt: number): number {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), ELAPSED_TICK_MS);
    return () => clearInterval(timer);
  }, []);
  // The clock may lag up to a second behind a turn that has just begun, which would give a
  // negative time; that counts as 0.
  return Math.max(0, Math.floor((now - startedAt) / 1000));
}

/** Lets each text stand long enough to be read. */
function useHeldText(text: string, isHeld: boolean): string {
  const [shown, setShown] = useState(text);
  // Starts at 0, so on a page open for over two seconds the first change needn't wait.
  const shownAt = useRef(0);
  useEffect(() => {
    if (text === shown) return;
    // A text shown at 10,000 ms holds back one that comes at 10,500 for another 1,500 ms. If yet
    // another comes meanwhile, the timer is replaced and the middle one is never shown.
    const wait = isHeld ? shownAt.current + STATUS_LABEL_HOLD_MS - performance.now() : 0;
    const timer = setTimeout(() => {
      shownAt.current = performance.now();
      setShown(text);
    }, wait);
    return () => clearTimeout(timer);
  }, [text, shown, isHeld]);
  // Without a hold the new text is returned directly, not a render later by way of the timer.
  return isHeld ? shown : text;
}
