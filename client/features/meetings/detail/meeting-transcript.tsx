/*
 * Shows a recorded conversation behind a button that folds it out. Each segment becomes a row with
 * its time, the side that spoke and the words, in the order in which the segments arrive; nothing
 * is sorted or merged here.
 */
import { ChevronDown } from "lucide-react";
import { formatTranscriptTime } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { Collapsible, CollapsibleContent, CollapsibleTrigger } from "~/client/ui/collapsible";
import type { SpokenSegment } from "../meetings-api";

/** What was said, and by which side. */
export function MeetingTranscript({ segments }: { segments: readonly SpokenSegment[] }) {
  const { t } = useTranslation("meetings");
  // Without segments there is no button either, as it would open an empty list.
  if (segments.length === 0) return null;
  // `asChild` makes the button itself the trigger, so it carries the open state that the chevron
  // reads through `group`: sideways when closed, mirrored for right-to-left, downwards when open.
  // Any speaker other than "me" is labelled as the other side.
  return (
    <Collapsible>
      <CollapsibleTrigger asChild>
        <Button variant="ghost" size="sm" className="group -ms-3">
          <ChevronDown aria-hidden className="-rotate-90 group-data-[state=open]:rotate-0 rtl:rotate-90" />
          {t("detail.transcript")}
        </Button>
      </CollapsibleTrigger>
      <CollapsibleContent>
        <ol className="mt-2 flex max-w-prose flex-col gap-2 leading-relaxed">
          {segments.map(({ start, speaker, text }, position) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: two segments may be alike, and none moves.
            <li key={position} className="flex gap-3">
              <span className="shrink-0 text-faint text-subtitle tabular-nums">
                {formatTranscriptTime(start)}
              </span>
              <span className="w-20 shrink-0 text-muted text-subtitle [&:lang(ru)]:w-24">
                {t(speaker === "me" ? "detail.me" : "detail.them")}
              </span>
              <bdi className="wrap-anywhere min-w-0">{text}</bdi>
            </li>
          ))}
        </ol>
      </CollapsibleContent>
    </Collapsible>
  );
}
