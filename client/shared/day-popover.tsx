import { type ReactNode, useState } from "react";
import { isSupportedLocale } from "~/client/base/language";
import { UiPreferencesStore } from "~/client/base/ui-preferences";
import { textDirection } from "~/client/i18n/locale";
import { useTranslation } from "~/client/i18n/use-translation";
import { DAY_PICKER_LOCALES, DayPicker } from "~/client/ui/day-picker";
import { Popover, PopoverContent, PopoverTrigger } from "~/client/ui/popover";
import { dateKey, parseDateKey } from "./times";

interface DayPopoverProps {
  /** The button that opens the calendar. */
  children: ReactNode;
  label: string;
  /** As "2026-10-14"; the calendar opens at its month. */
  day?: string;
  /** Days that can't be chosen. Those that are over never can. */
  except?: { from: Date; to: Date } | undefined;
  onPick: (day: string) => void;
  align?: "start" | "end";
}

/** Asks for a day, from today on. */
export function DayPopover({ children, label, day = "", except, onPick, align = "start" }: DayPopoverProps) {
  const { language } = useTranslation("common");
  const digits = UiPreferencesStore((state) => state.arabicDigits);
  const [isOpen, setOpen] = useState(false);
  const chosen = parseDateKey(day) ?? undefined;
  return (
    <Popover open={isOpen} onOpenChange={setOpen}>
      <PopoverTrigger asChild>{children}</PopoverTrigger>
      <PopoverContent align={align} aria-label={label} className="w-auto" onOpenAutoFocus={focusDay}>
        <DayPicker
          selected={chosen}
          {...(chosen && { defaultMonth: chosen })}
          disabled={[{ before: new Date() }, ...(except ? [except] : [])]}
          locale={DAY_PICKER_LOCALES[isSupportedLocale(language) ? language : "en"]}
          dir={textDirection(language)}
          numerals={language === "ar" ? digits : "latn"}
          onSelect={(picked) => {
            if (picked) onPick(dateKey(picked));
            setOpen(false);
          }}
        />
      </PopoverContent>
    </Popover>
  );
}

/** The day that the keyboard begins at: the chosen one, today or the first that can be chosen. */
function focusDay(opening: Event) {
  const panel = opening.currentTarget;
  const day = panel instanceof HTMLElement && panel.querySelector<HTMLElement>("[role=grid] [tabindex='0']");
  if (!day) return;
  opening.preventDefault();
  day.focus();
}
