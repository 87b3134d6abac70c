import type { ReactNode } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { LabelledField } from "~/client/ui/labelled-field";
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from "~/client/ui/select";
import { EVENT_CATEGORIES, type EventCategory } from "../calendar-api";
import { CategoryDot } from "../events/category-dot";

interface CategorySelectProps {
  value: EventCategory | "auto";
  /** What "auto" comes to. */
  guessed: EventCategory;
  onChange: (category: EventCategory | "auto") => void;
}

export function CategorySelect({ value, guessed, onChange }: CategorySelectProps) {
  const { t } = useTranslation("calendar");
  const option = (category: EventCategory | "auto", dot: EventCategory, label: ReactNode) => (
    <SelectItem key={category} value={category}>
      <span className="flex items-center gap-2.5">
        <CategoryDot category={dot} />
        {label}
      </span>
    </SelectItem>
  );
  return (
    <LabelledField label={t("editor.categoryLabel")}>
      {(control) => (
        <Select
          value={value}
          onValueChange={(chosen) => onChange(EVENT_CATEGORIES.find((one) => one === chosen) ?? "auto")}
        >
          <SelectTrigger {...control} size="lg" className="w-full">
            <SelectValue />
          </SelectTrigger>
          <SelectContent position="popper">
            {option("auto", guessed, t("editor.categoryAuto", { kind: t(`kinds.${guessed}`) }))}
            {EVENT_CATEGORIES.map((category) => option(category, category, t(`kinds.${category}`)))}
          </SelectContent>
        </Select>
      )}
    </LabelledField>
  );
}
