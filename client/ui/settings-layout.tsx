import { type ReactNode, useId } from "react";
import { mergeClasses } from "./classes";

/** The head of a settings section or panel. */
export function SectionHeader({ title, description }: { title: string; description?: string }) {
  return (
    <header className="mb-6 border-border-subtle border-b pb-5">
      <h2 className="font-brand font-medium text-section-title">{title}</h2>
      {description && <p className="mt-1 text-muted text-sm">{description}</p>}
    </header>
  );
}

/** Rows that belong together, under a caption where they need one. */
export function SettingsGroup({ label, children }: { label?: string; children: ReactNode }) {
  const captionId = useId();
  return (
    <section aria-labelledby={label && captionId} className="mb-8 last:mb-0">
      {label && (
        <h3
          id={captionId}
          className="mb-1 font-medium text-faint text-group-label uppercase tracking-wider rtl:tracking-normal"
        >
          {label}
        </h3>
      )}
      {children}
    </section>
  );
}

interface SettingsRowProps {
  label: string;
  badge?: ReactNode;
  description?: ReactNode;
  /** Facts about the setting, side by side. */
  detail?: ReactNode;
  /** The control. */
  children?: ReactNode;
  /** The control's id, where clicking the label should reach it. */
  htmlFor?: string;
  last?: boolean;
  className?: string;
}

export function SettingsRow({
  label,
  badge,
  description,
  detail,
  children,
  htmlFor,
  last = false,
  className,
}: SettingsRowProps) {
  const titleClass = "font-medium text-foreground text-row-title";
  return (
    <div
      className={mergeClasses(
        "flex flex-col gap-3 py-4 md:flex-row md:items-center md:justify-between md:gap-8",
        !last && "border-border-subtle border-b",
        className,
      )}
    >
      <div className="flex min-w-0 flex-col gap-0.5">
        <div className="flex items-center gap-2">
          {htmlFor ? (
            <label htmlFor={htmlFor} className={titleClass}>
              {label}
            </label>
          ) : (
            <span className={titleClass}>{label}</span>
          )}
          {badge}
        </div>
        {description && <p className="text-faint text-meta">{description}</p>}
        {detail && <div className="flex flex-wrap gap-x-3 gap-y-1 text-faint text-meta">{detail}</div>}
      </div>
      {children && <div className="flex shrink-0 items-center gap-2">{children}</div>}
    </div>
  );
}
