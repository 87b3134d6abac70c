/*
 * Draws one entry of the log: a headline with its time and, if the entry has an area, a second
 * line with the area and summary. activityLineKey picks the headline's text. ActivityHead is
 * shared with the folded bursts, so both kinds of line keep the same layout.
 */
import type { ReactNode } from "react";
import { formatShortDateTime, isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { areaLabelKey } from "~/client/shared/circle/levels";
import { ForeignText } from "~/client/ui/foreign-text";
import type { CircleActivityItem } from "../circle-api";
import { activityLineKey } from "./activity-folds";

export function CircleActivityLine({ item }: { item: CircleActivityItem }) {
  const { t } = useTranslation("circle");
  // With area null, as for a change of access, the second line is left out and the summary with
  // it. An area without a summary stands alone, without the dot.
  const { member_name, area, summary, at } = item;
  return (
    <li className="border-border-subtle border-b py-2.5 last:border-b-0">
      <ActivityHead at={at}>{t(activityLineKey(item), { name: isolated(member_name) })}</ActivityHead>
      {area && (
        <p className="flex text-faint text-subtitle">
          <span className="shrink-0 whitespace-pre">
            {t(areaLabelKey(area))}
            {summary && " · "}
          </span>
          <ForeignText>{summary}</ForeignText>
        </p>
      )}
    </li>
  );
}

interface ActivityHeadProps {
  /**
   * Goes unchanged into dateTime for machines and formatted into the text for readers.
   */
  at: string;
  children: ReactNode;
}

/** What happened, and when. */
export function ActivityHead({ at, children }: ActivityHeadProps) {
  return (
    <div className="flex items-baseline gap-4">
      <p className="min-w-0 flex-1 text-row-title">{children}</p>
      <time dateTime={at} className="shrink-0 text-faint text-xs">
        {formatShortDateTime(at)}
      </time>
    </div>
  );
}
