/*
 * Shows three figures side by side, one for each group of sources, each with a label and a hint.
 * The numbers come in ready-made; this code puts them in order and formats them for the language.
 */
import { formatNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";

/**
 * Sets the order on screen, the keys that counts must have and the ends of the translation keys,
 * such as "stats.soon" and "stats.soonHint". A new group needs its count and both texts.
 */
const groups = ["connected", "available", "soon"] as const;

interface SourceStatsProps {
  counts: Record<(typeof groups)[number], number>;
  /**
   * Handed to each hint, whether or not its text uses it.
   */
  total: number;
}

/** How many sources there are of each kind. */
export function SourceStats({ counts, total }: SourceStatsProps) {
  const { t } = useTranslation("integrations");
  return (
    <dl className="grid grid-cols-3 gap-3">
      {groups.map((group) => (
        <div
          key={group}
          className="flex flex-row-reverse items-center justify-end gap-3 max-md:flex-col-reverse max-md:items-start max-md:gap-1 md:ps-4"
        >
          <dt className="text-subtitle leading-snug">
            <span className="block font-medium">{t(`stats.${group}`)}</span>
            <span className="block text-faint text-xs">{t(`stats.${group}Hint`, { total })}</span>
          </dt>
          <dd className="min-w-10 font-medium text-3xl tabular-nums leading-none">
            {formatNumber(counts[group])}
          </dd>
        </div>
      ))}
    </dl>
  );
}
