import { useState } from "react";
import { textDirection } from "~/client/i18n/locale";
import type { Language } from "~/client/stores/language";
import { DAY_PICKER_LOCALES, DayPicker } from "../day-picker";
import { ScrollArea } from "../scroll-area";
import type { SampleTexts } from "./sample-texts";
import { Section } from "./section";

export function ListsSection({ texts, language }: { texts: SampleTexts; language: Language }) {
  const [day, setDay] = useState<Date | undefined>(new Date(2026, 2, 18));
  return (
    <Section id="lists" title={texts.lists}>
      <div className="w-fit rounded-xl border border-border-default bg-surface-raised p-3">
        <DayPicker
          selected={day}
          onSelect={setDay}
          defaultMonth={new Date(2026, 2)}
          locale={DAY_PICKER_LOCALES[language]}
          dir={textDirection(language)}
          disabled={{ before: new Date(2026, 2, 5) }}
        />
      </div>
      <ScrollArea aria-label={texts.note} className="h-28 rounded-xl border border-border-default">
        <ul className="flex flex-col gap-2 p-4">
          {Array.from({ length: 12 }, (_, index) => `${index + 1}. ${texts.noteText}`).map((line) => (
            <li key={line}>{line}</li>
          ))}
        </ul>
      </ScrollArea>
    </Section>
  );
}
