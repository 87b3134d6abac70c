import { Funnel } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from "~/client/ui/select";
import { useKindName } from "../scorecard/kind-names";

const ALL_KINDS_VALUE = "*";

interface CardKindFilterProps {
  value: string | undefined;
  kinds: readonly string[];
  onChange: (kind: string | undefined) => void;
}

/** Narrows a list to one kind of cards. The chosen one is offered, whether there are any or not. */
export function CardKindFilter({ value, kinds, onChange }: CardKindFilterProps) {
  const { t } = useTranslation("admin");
  const kindName = useKindName();
  const offered = value && !kinds.includes(value) ? [value, ...kinds] : kinds;
  return (
    <Select
      value={value ?? ALL_KINDS_VALUE}
      onValueChange={(chosen) => onChange(chosen === ALL_KINDS_VALUE ? undefined : chosen)}
    >
      <SelectTrigger
        aria-label={t("cardFeedback.kindFilter.label")}
        className="text-muted text-subtitle data-[size=default]:h-8.5"
      >
        <Funnel aria-hidden />
        <SelectValue />
      </SelectTrigger>
      <SelectContent position="popper" align="end">
        <SelectItem value={ALL_KINDS_VALUE}>{t("cardFeedback.kindFilter.all")}</SelectItem>
        {offered.map((kind) => (
          <SelectItem key={kind} value={kind}>
            {kindName(kind)}
          </SelectItem>
        ))}
      </SelectContent>
    </Select>
  );
}
