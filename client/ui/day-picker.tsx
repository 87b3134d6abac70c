/*
 * A calendar of one month for picking one day, drawn by react-day-picker with the app's own
 * buttons, arrows and classes. The picker holds the month and the focus, and marks each day with
 * modifiers. These reach the day button, which turns them into colours, corners and data
 * attributes. The language comes in as a locale and decides how weekdays and dates are written.
 */
import { ChevronLeft, ChevronRight } from "lucide-react";
import { useEffect, useRef } from "react";
import {
  type ChevronProps,
  type DayButtonProps,
  DayPicker as DayPickerPrimitive,
  type Formatters,
  type PropsBase,
  type PropsSingle,
  useDayPicker,
} from "react-day-picker";
import { ar, enUS, ru } from "react-day-picker/locale";
import type { Language } from "~/client/base/language";
import { Button, buttonVariants } from "./button";
import { mergeClasses, rtlMirrorClass } from "./classes";

/** Words, week start and date forms of the calendar by app language. */
export const DAY_PICKER_LOCALES = { en: enUS, ru, ar } satisfies Record<Language, PropsBase["locale"]>;

/**
 * The props are spread last on the picker, so a caller's classNames or components would replace
 * the whole set below. The types therefore leave them out, along with the fixed mode.
 */
type DayPickerProps = Omit<PropsBase, "mode" | "classNames" | "components"> & Omit<PropsSingle, "mode">;

/** One month, in which one picks one day. */
export function DayPicker({ className, ...props }: DayPickerProps) {
  // Both arrows share this look. The nav around them has no box of its own, and they sit in the
  // top corners of the root, which is relative for that reason.
  const navButton = buttonVariants({ variant: "ghost", size: "icon-sm", className: "text-muted" });
  // Seven columns of 10 spacing units are 280 px at Tailwind's default of 4 px a unit; in narrow
  // windows 9 units make it 252 px.
  return (
    <DayPickerPrimitive
      mode="single"
      // A phone of 320 px has room for a little less.
      className={mergeClasses(
        "relative w-fit [--day:--spacing(10)] max-[22.5rem]:[--day:--spacing(9)]",
        className,
      )}
      classNames={{
        month: "flex flex-col gap-3",
        month_caption: "flex h-8 items-center justify-center",
        caption_label: "font-medium text-sm",
        nav: "contents",
        button_previous: mergeClasses(navButton, "absolute start-0 top-0"),
        button_next: mergeClasses(navButton, "absolute end-0 top-0"),
        month_grid: "border-collapse",
        weekday: "size-(--day) font-normal text-faint text-xs",
        day: "p-0 text-center",
        outside: "opacity-45",
        disabled: "opacity-40",
        today: "[&>button]:font-semibold [&>button:not([data-selected-single=true])]:text-primary-hover",
      }}
      formatters={{ formatWeekdayName: weekdayName }}
      components={{ Chevron: NavChevron, DayButton: PickerDayButton }}
      {...props}
    />
  );
}

/** Arabic has no short names of the days that would fit a column. */
const weekdayName: Formatters["formatWeekdayName"] = (day, options) => {
  // Without a locale code this is undefined: the runtime's own language is then used, with short
  // names.
  const language = options?.locale?.code;
  // A prefix is compared, so regional codes such as "ar-EG" get the one-letter names too.
  return day.toLocaleDateString(language, { weekday: language?.startsWith("ar") ? "narrow" : "short" });
};

/**
 * Whatever is not "left", a missing orientation included, gets the right arrow.
 */
function NavChevron({ orientation }: ChevronProps) {
  const Icon = orientation === "left" ? ChevronLeft : ChevronRight;
  return <Icon aria-hidden className={rtlMirrorClass} />;
}

/**
 * Takes the locale from the picker's context, as the day's props don't bring it. It stands at
 * module level because a component made anew in each render would remount every day and lose the
 * focus.
 */
function PickerDayButton(props: DayButtonProps) {
  return <CalendarDayButton locale={useDayPicker().dayPickerProps.locale} {...props} />;
}

interface CalendarDayButtonProps extends DayButtonProps {
  locale?: PropsBase["locale"];
}

function CalendarDayButton({ day, modifiers, locale, className, ...props }: CalendarDayButtonProps) {
  const button = useRef<HTMLButtonElement>(null);
  // The picker only notes which day has the focus; the button has to take it in the DOM, or arrow
  // keys would move nothing visible. It runs when the mark changes, not at every render.
  useEffect(() => {
    if (modifiers.focused) button.current?.focus();
  }, [modifiers.focused]);

  const { selected, range_start: rangeStart, range_end: rangeEnd, range_middle: rangeMiddle } = modifiers;
  // Hover repeats the same colours, so that a picked day still looks picked under the pointer.
  const filled = "bg-primary text-primary-foreground hover:bg-primary hover:text-primary-foreground";
  // In a range of three days the first and last are filled and square towards the middle, which is
  // only tinted. A range of one day is start and end at once and keeps all its corners. The today
  // class reads data-selected-single, so that its text colour gives way on the filled day.
  // data-day is a localised text, "12/31/2024" in en-US but "31.12.2024" in ru.
  return (
    <Button
      ref={button}
      variant="ghost"
      size="icon"
      data-day={day.date.toLocaleDateString(locale?.code)}
      data-selected-single={selected && !rangeStart && !rangeEnd && !rangeMiddle}
      data-range-start={rangeStart}
      data-range-end={rangeEnd}
      data-range-middle={rangeMiddle}
      className={mergeClasses(
        "size-(--day) font-normal tabular-nums",
        selected && !rangeMiddle && filled,
        rangeMiddle && "rounded-none bg-surface-active",
        rangeStart && !rangeEnd && "rounded-e-none",
        rangeEnd && !rangeStart && "rounded-s-none",
        className,
      )}
      {...props}
    />
  );
}
