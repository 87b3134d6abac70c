/*
 * Lists a run's thoughts and tool calls behind a bar that folds the thoughts away. Entries are
 * first paired with their cleaned thought, and those that are neither a tool call nor a thought
 * with text drop out. Folded, the tool calls stay in view under one line that stands for the
 * thoughts: a general text while the run is live, its duration afterwards.
 */
import { Wrench } from "lucide-react";
import { useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import type { RunActivityEntry } from "../chat-records";
import { entryText, narrationOutcome, thinkingTime } from "./narration";
import { cleanReasoning } from "./thoughts";

interface ReasoningPanelProps {
  entries: readonly RunActivityEntry[];
  endedAt?: number | undefined;
  isLive?: boolean;
}

/** The model's thoughts and steps, in their order. */
export function ReasoningPanel({ entries, endedAt, isLive = false }: ReasoningPanelProps) {
  const { t } = useTranslation("chat");
  const [isOpen, setOpen] = useState(true);
  // An empty thought marks a tool call. Both the filter for the folded state and the choice of
  // markup below rely on that, so a thought without text must not get in here.
  const items = entries.flatMap((entry) => {
    if (entry.channel === "tool") return { entry, thought: "" };
    const thought = entry.label === "model_decision" ? cleanReasoning(entry.reasoning ?? "") : "";
    return thought ? { entry, thought } : [];
  });
  // Stands after the hooks, which React needs called in the same order on each render.
  if (items.length === 0) return null;
  const shown = isOpen ? items : items.filter(({ thought }) => !thought);
  return (
    <div className="flex w-full gap-3 text-muted text-subtitle">
      <button
        type="button"
        aria-expanded={isOpen}
        aria-label={t(isOpen ? "reasoning.hide" : "reasoning.show")}
        title={t(isOpen ? "reasoning.hide" : "reasoning.show")}
        onClick={() => setOpen(!isOpen)}
        className={mergeClasses(
          focusRingClass,
          "w-1 shrink-0 rounded-full bg-border-default hover:bg-border-strong",
        )}
      />
      <div className="flex min-w-0 flex-col gap-2 py-0.5">
        {!isOpen && (
          <p>
            {isLive
              ? t("activity.reasoning")
              : t("thought.summary", { time: thinkingTime(entries, endedAt, t) })}
          </p>
        )}
        {shown.map(({ entry, thought }) =>
          thought ? (
            <p key={entry.id} dir="auto" className="wrap-anywhere whitespace-pre-wrap italic">
              {thought}
            </p>
          ) : (
            <p key={entry.id} className="flex items-center gap-2">
              <Wrench aria-hidden className="size-3.5 shrink-0" />
              <span dir="auto" className="truncate">
                {[entryText(entry, t), narrationOutcome(entry, t)].filter(Boolean).join(" · ")}
              </span>
            </p>
          ),
        )}
      </div>
    </div>
  );
}
