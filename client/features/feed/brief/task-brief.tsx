/*
 * Loads a brief by its id and hands it to the view for its kind, with a placeholder while it is
 * awaited and plain text where loading failed.
 */
import { Skeleton } from "~/client/ui/skeleton";
import { useBrief } from "../feed-api";
import { WrapupView } from "../wrapup/wrapup-view";
import { DailyBriefView } from "./daily-brief";
import { WeeklyBriefView } from "./weekly-brief";

interface TaskBriefProps {
  briefId: string;
  /** Stands there where the brief can't be read. */
  fallbackText: string;
  compact?: boolean;
}

/** A morning brief, a weekly digest or an evening wrap-up. */
export function TaskBrief({ briefId, fallbackText, compact = false }: TaskBriefProps) {
  const { data, isError } = useBrief(briefId);
  // Data is asked for first, so a brief that is already there stays on screen even when isError is
  // set; the fallback needs an error and no data.
  if (!data) return isError ? <FallbackText text={fallbackText} /> : <BriefPlaceholder />;
  const { content, created_at } = data;
  if (content.kind === "wrapup") {
    return <WrapupView content={content} deliveredAt={created_at} compact={compact} />;
  }
  if (content.kind === "weekly") return <WeeklyBriefView content={content} compact={compact} />;
  // The two returns above have narrowed content to the daily type, so a further kind needs its own
  // branch before this line.
  return <DailyBriefView content={content} compact={compact} />;
}

function FallbackText({ text }: { text: string }) {
  return (
    <p className="wrap-anywhere max-w-prose whitespace-pre-wrap leading-relaxed">
      <bdi>{text}</bdi>
    </p>
  );
}

function BriefPlaceholder() {
  return (
    <div aria-busy="true" className="flex flex-col gap-3">
      <Skeleton className="h-5 w-2/3" />
      <Skeleton className="h-5 w-full" />
      <Skeleton className="h-5 w-5/6" />
    </div>
  );
}
