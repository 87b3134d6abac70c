/*
 * Offers a select with an entry for all kinds and one for each kind of card, and translates
 * between its string values and the optional kind that the caller keeps.
 */
import { Funnel } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { OptionSelect } from "~/client/ui/option-select";
import { useKindName } from "../scorecard/kind-names";

/**
 * Stands for undefined within the select, and is turned back before onChange is called. No kind
 * may have this value.
 */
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
  // With "b" chosen and only "a" in the list, the options become "b", "a"; otherwise the select
  // would have a value without an option.
  const offered = value && !kinds.includes(value) ? [value, ...kinds] : kinds;
  return (
    <OptionSelect
      aria-label={t("cardFeedback.kindFilter.label")}
      value={value ?? ALL_KINDS_VALUE}
      options={[
        [ALL_KINDS_VALUE, t("cardFeedback.kindFilter.all")],
        ...offered.map((kind) => [kind, kindName(kind)] as const),
      ]}
      align="end"
      className="text-muted text-subtitle data-[size=default]:h-8.5"
      onChange={(chosen) => onChange(chosen === ALL_KINDS_VALUE ? undefined : chosen)}
    >
      <Funnel aria-hidden />
    </OptionSelect>
  );
}
