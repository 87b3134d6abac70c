/*
 * Lets the user pick an event's category or leave it to "auto", which stands first and names the
 * category it would come to. It holds no state: the value comes in and each choice goes out
 * through onChange.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { LabelledField } from "~/client/ui/labelled-field";
import { OptionSelect } from "~/client/ui/option-select";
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
  // The dot is given apart from the value because "auto" has no category of its own. With "food"
  // guessed, the first option has the value "auto" but the dot and name of food.
  const option = (category: EventCategory | "auto", dot: EventCategory, label: string) =>
    [
      category,
      <span key={category} className="flex items-center gap-2.5">
        <CategoryDot category={dot} />
        {label}
      </span>,
    ] as const;
  return (
    <LabelledField label={t("editor.categoryLabel")}>
      {(control) => (
        <OptionSelect
          {...control}
          value={value}
          options={[
            option("auto", guessed, t("editor.categoryAuto", { kind: t(`kinds.${guessed}`) })),
            ...EVENT_CATEGORIES.map((category) => option(category, category, t(`kinds.${category}`))),
          ]}
          size="lg"
          className="w-full"
          onChange={onChange}
        />
      )}
    </LabelledField>
  );
}
