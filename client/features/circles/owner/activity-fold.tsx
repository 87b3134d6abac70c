/*
 * Draws a burst of log entries as a single list item, with a headline and a toggle that reveals
 * the lines one by one. The headline has its time and name from the newest entry and its count
 * from the whole burst, which is right only if all entries are of one member. The caller keeps the
 * open state: the toggle reports through onOpenChange, and isOpen comes back as a prop.
 */
import { ChevronDown } from "lucide-react";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { Collapsible, CollapsibleContent, CollapsibleTrigger } from "~/client/ui/collapsible";
import type { CircleActivityItem } from "../circle-api";
import { ActivityHead, CircleActivityLine } from "./activity-line";

interface CircleActivityFoldProps {
  /** The newest first. */
  burst: readonly CircleActivityItem[];
  isOpen: boolean;
  onOpenChange: (opens: boolean) => void;
}

/** Many changes of one member in a short time, as one line that opens. */
export function CircleActivityFold({ burst, isOpen, onOpenChange }: CircleActivityFoldProps) {
  const { t } = useTranslation("circle");
  // Depends on the order of the burst. With seven entries the headline shows the time of the first
  // and the count 7, the newest included.
  const [newest] = burst;
  // The type allows an empty burst, which draws nothing. Those from foldCircleActivity have at
  // least six entries.
  if (!newest) return null;
  return (
    <Collapsible open={isOpen} onOpenChange={onOpenChange} asChild>
      <li className="border-border-subtle border-b py-2.5 last:border-b-0">
        <ActivityHead at={newest.at}>
          {t("activity.folded", { name: isolated(newest.member_name), count: burst.length })}&ensp;
          <CollapsibleTrigger
            className={mergeClasses(
              focusRingClass,
              "group inline-flex items-center gap-0.5 rounded-sm text-muted text-subtitle hover:text-foreground",
            )}
          >
            {t(isOpen ? "activity.foldHide" : "activity.foldShow")}
            <ChevronDown
              aria-hidden
              className="size-3.5 transition-transform duration-fast group-data-[state=open]:rotate-180"
            />
          </CollapsibleTrigger>
        </ActivityHead>
        <CollapsibleContent asChild>
          <ol className="mt-1 ms-1 border-border-subtle border-s ps-4">
            {burst.map((item) => (
              <CircleActivityLine key={item.id} item={item} />
            ))}
          </ol>
        </CollapsibleContent>
      </li>
    </Collapsible>
  );
}
