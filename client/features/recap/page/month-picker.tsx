/*
 * Lets the user switch between the months the recap lists. It keeps no choice itself: the month
 * key goes to `onChange`, and the new month shows once the parent passes another recap.
 */
import { Calendar } from "lucide-react";
import { formatMonthKey } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { OptionSelect } from "~/client/ui/option-select";
import type { Recap } from "../recap-api";

export function MonthPicker({ recap, onChange }: { recap: Recap; onChange: (month: string) => void }) {
  const { t } = useTranslation("recap");
  return (
    <OptionSelect
      aria-label={t("monthPicker")}
      value={recap.month}
      options={recap.months.map(({ month }) => [month, formatMonthKey(month)] as const)}
      align="end"
      className="h-8.5"
      onChange={onChange}
    >
      <Calendar aria-hidden className="text-faint" />
    </OptionSelect>
  );
}
