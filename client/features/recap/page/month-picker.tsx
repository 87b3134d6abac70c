import { Calendar } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { formatMonthKey } from "~/client/ui/month-key";
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from "~/client/ui/select";
import type { Recap } from "../recap-api";

export function MonthPicker({ recap, onChange }: { recap: Recap; onChange: (month: string) => void }) {
  const { t, language } = useTranslation("recap");
  return (
    <Select value={recap.month} onValueChange={onChange}>
      <SelectTrigger aria-label={t("monthPicker")} className="h-8.5">
        <Calendar aria-hidden className="text-faint" />
        <SelectValue>{formatMonthKey(recap.month, language)}</SelectValue>
      </SelectTrigger>
      <SelectContent position="popper" align="end">
        {recap.months.map(({ month }) => (
          <SelectItem key={month} value={month}>
            {formatMonthKey(month, language)}
          </SelectItem>
        ))}
      </SelectContent>
    </Select>
  );
}
