/*
 * Shows the steps behind an answer in one of two forms, picked by the user's feedback view: the
 * reasoning panel, or a summary line that unfolds into a list. In the list each entry's status is
 * reduced to one of five outcomes, which picks both the icon and the words for screen readers. The
 * texts come from the narration functions, so a step reads here as it does in the panel.
 */
import { Check, ChevronRight, Circle, CircleAlert, Hand } from "lucide-react";
import { useFeedbackView } from "~/client/api/preference-settings";
import { useTranslation } from "~/client/i18n/use-translation";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { Collapsible, CollapsibleContent, CollapsibleTrigger } from "~/client/ui/collapsible";
import { Spinner } from "~/client/ui/spinner";
import type { RunActivityEntry } from "../chat-records";
import { activityStatus, entryText, narrationOutcome, runSummaryText } from "./narration";
import { ReasoningPanel } from "./reasoning-panel";

interface RunTraceProps {
  entries: readonly RunActivityEntry[];
  endedAt?: number;
}

/** What the assistant did for an answer: a line that opens or, for those who want to see it all, its reasoning. */
export function RunTrace({ entries, endedAt }: RunTraceProps) {
  const { view } = useFeedbackView();
  // An answer without recorded steps gets no line at all, rather than a summary of nothing.
  if (entries.length === 0) return null;
  return view === "extended" ? (
    <ReasoningPanel entries={entries} endedAt={endedAt} />
  ) : (
    <RunTraceSummary entries={entries} endedAt={endedAt} />
  );
}

/**
 * Lists every entry, also those that the reasoning panel leaves out, such as a thought without
 * text.
 */
function RunTraceSummary({ entries, endedAt }: RunTraceProps) {
  const { t } = useTranslation("chat");
  return (
    <Collapsible className="w-full">
      <CollapsibleTrigger
        className={mergeClasses(
          focusRingClass,
          // As high as the status line whose place it takes, so that the answer below stays where it is.
          "group/trace flex h-7 items-center gap-1 rounded-md text-muted text-subtitle hover:text-foreground",
        )}
      >
        {runSummaryText(entries, endedAt, t)}
        <ChevronRight
          aria-hidden
          className="size-4 transition-transform duration-fast group-data-[state=open]/trace:rotate-90 rtl:group-data-[state=closed]/trace:rotate-180"
        />
      </CollapsibleTrigger>
      <CollapsibleContent>
        <ol className="mt-1.5 flex flex-col gap-2 border-border-default border-s ps-4 pb-1">
          {entries.map((entry) => (
            <RunTraceEntry key={entry.id} entry={entry} />
          ))}
        </ol>
      </CollapsibleContent>
    </Collapsible>
  );
}

/**
 * Needs a key for each outcome that activityStatus can return. The icons are hidden from screen
 * readers, since the status is also written out in the entry. One element can serve many rows, as
 * React elements aren't changed once made.
 */
const marks = {
  done: <Check aria-hidden className="text-feed-status-done" />,
  failed: <CircleAlert aria-hidden className="text-danger-text" />,
  cancelled: <Circle aria-hidden />,
  awaiting: <Hand aria-hidden className="text-feed-status-awaiting" />,
  running: <Spinner />,
};

function RunTraceEntry({ entry }: { entry: RunActivityEntry }) {
  const { t } = useTranslation("chat");
  const status = activityStatus(entry.status);
  // Undefined while the step runs, and its line is then left out. The raw result below doesn't
  // depend on it: a list of two items reads "Found 2" and still shows both, scrolling if it is
  // long.
  const outcome = narrationOutcome(entry, t);
  return (
    <li className="flex gap-2 text-muted text-subtitle [&>svg]:mt-0.5 [&>svg]:size-4 [&>svg]:shrink-0">
      {marks[status]}
      <div className="min-w-0">
        <p dir="auto">
          {entryText(entry, t)}
          <span className="sr-only"> · {t(`activity.status.${status}`)}</span>
        </p>
        {outcome && <p className="text-faint">{outcome}</p>}
        {entry.result && (
          <p
            dir="auto"
            className="wrap-anywhere mt-1 max-h-40 overflow-y-auto whitespace-pre-wrap text-faint text-xs"
          >
            {entry.result}
          </p>
        )}
      </div>
    </li>
  );
}
