/*
 * Draws one category as a section with a heading, its count and whatever the caller puts below.
 */
import type { ReactNode } from "react";
import { formatNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import type { MemoryCategory } from "../memory-api";

interface MemorySectionProps {
  category: MemoryCategory;
  /**
   * Given by the caller and not taken from the children, since a virtual list below may hold only
   * some of its rows at a time.
   */
  count: number;
  /** Before the name: the category's colour, where nothing below has it. */
  leading?: ReactNode;
  children: ReactNode;
}

/** What is remembered of one category. */
export function MemorySection({ category, count, leading, children }: MemorySectionProps) {
  const { t } = useTranslation("memory");
  // Used for the heading and as the section's label, so both say the same.
  const name = t(`categories.${category}`);
  return (
    <section aria-label={name} className="pb-4">
      <h2 className="flex h-9 items-center gap-2 font-medium text-muted text-subtitle">
        {leading}
        {name}
        <span className="font-normal text-faint text-xs tabular-nums">{formatNumber(count)}</span>
      </h2>
      {children}
    </section>
  );
}
