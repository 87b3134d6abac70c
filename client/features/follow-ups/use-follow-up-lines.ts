import { useEffect, useEffectEvent, useState } from "react";
import { useMinute } from "~/client/shared/use-minute";
import { type FollowUpLine, followUpLines } from "./follow-up-lines";
import type { FollowUp, FollowUpArea } from "./follow-ups-api";
import { useFollowUpActions } from "./use-follow-up-actions";

interface Timers {
  data: readonly FollowUp[] | undefined;
  /** When they were read. By then it was at least that late. */
  dataUpdatedAt: number;
}

/**
 * The lines of a mail or a chat that is open. That it came back is told to the service as seen, which then forgets it;
 * here it can still be read for as long as the user stays.
 */
export function useFollowUpLines(area: FollowUpArea, { data = [], dataUpdatedAt }: Timers): FollowUpLine[] {
  const lines = followUpLines(data, Math.max(useMinute(), dataUpdatedAt));
  const { seen } = useFollowUpActions();
  const [told, setTold] = useState<FollowUpLine>();
  const back = lines.find(({ kind }) => kind === "back");
  const tell = useEffectEvent(() => {
    if (!back || back.timer.id === told?.timer.id) return;
    setTold(back);
    seen({ area, timerId: back.timer.id });
  });
  const backId = back?.timer.id;
  useEffect(() => {
    if (backId) tell();
  }, [backId]);
  const isForgotten = told && !lines.some(({ timer }) => timer.kind === "snooze");
  return isForgotten ? [told, ...lines] : lines;
}
