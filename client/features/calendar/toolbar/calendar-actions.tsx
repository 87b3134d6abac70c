/*
 * Offers one button for each calendar view and, where the parent allows it, one that adds an
 * event. The open view is read from useCalendarAddress and changed through its show, so this
 * component holds no state of its own.
 */
import { Columns3, Grid3x3, type LucideIcon, Plus, Rows3, Square } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { mergeClasses } from "~/client/ui/classes";
import { NavPill, SegmentedGroup } from "~/client/ui/nav-pill";
import { CALENDAR_VIEWS, type CalendarView } from "../calendar-params";
import { useCalendarAddress } from "./calendar-search";

/**
 * The Record type demands an icon for each view: a view added to CalendarView does not compile
 * until it has one here.
 */
const viewIcons: Record<CalendarView, LucideIcon> = {
  day: Square,
  week: Columns3,
  month: Grid3x3,
  agenda: Rows3,
};

interface CalendarActionsProps {
  /**
   * Undefined removes the add button altogether, while canAdd being false leaves it visible but
   * disabled.
   */
  onAdd: (() => void) | undefined;
  /** Whether there is a calendar that an event could be written to. */
  canAdd: boolean;
}

/** On a phone only the view that is open has its name, and on the narrowest none. Russian names need more room. */
export function CalendarActions({ onAdd, canAdd }: CalendarActionsProps) {
  const { t } = useTranslation("calendar");
  const { view: open, show } = useCalendarAddress();
  return (
    <>
      <SegmentedGroup label={t("toolbar.viewLabel")} bare>
        {CALENDAR_VIEWS.map((view) => {
          const Icon = viewIcons[view];
          // Where a name finds no room it becomes sr-only rather than being removed, so screen
          // readers still read it; the title offers it on hover as well. The open view's pill may
          // shrink and truncate its name.
          return (
            <NavPill
              key={view}
              active={view === open}
              title={t(`toolbar.${view}`)}
              className={mergeClasses("max-md:px-1.75", view === open && "min-w-0 shrink")}
              onClick={() => show({ view })}
            >
              <Icon aria-hidden className="shrink-0" strokeWidth={1.75} />
              <span
                className={mergeClasses(
                  "truncate",
                  view === open ? "max-[24rem]:sr-only max-[27rem]:[&:lang(ru)]:sr-only" : "max-lg:sr-only",
                )}
              >
                {t(`toolbar.${view}`)}
              </span>
            </NavPill>
          );
        })}
      </SegmentedGroup>
      {onAdd && (
        <Button
          size="sm"
          className="ms-1 shrink-0 max-lg:size-9 max-lg:p-0"
          disabled={!canAdd}
          onClick={onAdd}
        >
          <Plus aria-hidden />
          <span className="max-lg:sr-only">{t("toolbar.add")}</span>
        </Button>
      )}
    </>
  );
}
