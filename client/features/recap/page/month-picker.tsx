import { Calendar } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { formatMonthKey } from "~/client/ui/month-key";
import { OptionSelect } from "~/client/ui/option-select";
import type { Recap } from "../recap-api";

export function MonthPicker({ recap, onChange }: { recap: Recap; onChange: (month: string) => void }) {
  const { t, language } = useTranslation("recap");
  return (
    <OptionSelect
      aria-label={t("monthPicker")}
      value={recap.month}
      options={recap.months.map(({ month }) => [month, formatMonthKey(month, language)] as const)}
      align="end"
      className="h-8.5"
      onChange={onChange}
    >
      <Calendar aria-hidden className="text-faint" />
    </OptionSelect>
  );
}
