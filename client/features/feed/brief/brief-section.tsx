import type { LucideIcon } from "lucide-react";
import { type ReactNode, useId } from "react";

interface BriefSectionProps {
  icon: LucideIcon;
  label: string;
  children: ReactNode;
}

/** A part of a brief. Its name stands at the side where there is room. */
export function BriefSection({ icon: Icon, label, children }: BriefSectionProps) {
  const id = useId();
  return (
    <section aria-labelledby={id} className="grid gap-x-6 gap-y-1 @2xl:grid-cols-[8rem_1fr]">
      <h3 id={id} className="flex min-h-6 items-start gap-2 text-faint text-subtitle">
        <Icon aria-hidden className="mt-1 size-4 shrink-0" strokeWidth={1.75} />
        <span className="leading-6">{label}</span>
      </h3>
      <div className="min-w-0 text-sm leading-6">{children}</div>
    </section>
  );
}

interface BriefLineListProps extends Omit<BriefSectionProps, "children"> {
  lines: readonly string[];
  className?: string;
}

/** A section of single lines. Nothing where there is none. */
export function BriefLineList({ lines, className, ...section }: BriefLineListProps) {
  if (lines.length === 0) return null;
  return (
    <BriefSection {...section}>
      <ul className={className}>
        {lines.map((line, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: two lines may be alike
          <li key={place} className="wrap-anywhere">
            <bdi>{line}</bdi>
          </li>
        ))}
      </ul>
    </BriefSection>
  );
}
