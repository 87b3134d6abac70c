/*
 * Renders one entry of the off-limits list: where it came from, its name, a line with its kind and
 * date, and a remove button. The texts are derived from the entry on each render, and the row
 * keeps no state of its own. A press on the button goes straight to the parent's callback, which
 * already knows the entry.
 */
import { formatPastDate, isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { ForeignText } from "~/client/ui/foreign-text";
import { offLimitsDisplayName, offLimitsKindKey, offLimitsSource } from "../entries/looks";
import { OffLimitsSourceIcon } from "../entries/source-icon";
import type { OffLimitsEntry } from "../off-limits-api";

interface OffLimitsRowProps {
  entry: OffLimitsEntry;
  isDisabled: boolean;
  onRemove: () => void;
}

export function OffLimitsRow({ entry, isDisabled, onRemove }: OffLimitsRowProps) {
  const { t } = useTranslation("offLimits");
  const name = offLimitsDisplayName(entry);
  const kind = t(offLimitsKindKey(entry));
  // A falsy date leaves the kind standing alone, so the translated line is never filled with an
  // empty date.
  const date = formatPastDate(entry.created_at);
  return (
    <li className="flex min-h-15 items-center gap-3 border-border-subtle border-b py-2 last:border-b-0">
      <OffLimitsSourceIcon source={offLimitsSource(entry)} />
      <div className="flex min-w-0 flex-1 flex-col">
        <ForeignText className="font-medium text-row-title">{name}</ForeignText>
        <p className="text-muted text-subtitle">{date ? t("row.line", { kind, date }) : kind}</p>
      </div>
      <Button
        variant="outline"
        size="sm"
        disabled={isDisabled}
        aria-label={t("row.removeLabel", { name: isolated(name) })}
        onClick={onRemove}
      >
        {t("row.remove")}
      </Button>
    </li>
  );
}
