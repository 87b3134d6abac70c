import { type ReactNode, useId } from "react";
import { mergeClasses } from "./classes";
import { FieldError, useFieldIds } from "./field";

/** The head of a settings section or panel. */
export function SectionHeader({ title, description }: { title: string; description?: string }) {
  return (
    <header className="mb-6 border-border-subtle border-b pb-4">
      <h2 className="font-brand font-medium text-xl">{title}</h2>
      {description && <p className="mt-0.5 text-muted text-subtitle">{description}</p>}
    </header>
  );
}

/** Rows that belong together, under a caption where they need one. */
export function SettingsGroup({ label, children }: { label?: string; children: ReactNode }) {
  const captionId = useId();
  return (
    <section aria-labelledby={label && captionId} className="mb-7 last:mb-0">
      {label && (
        <h3
          id={captionId}
          className="mb-0.5 font-medium text-2xs text-faint uppercase tracking-wider rtl:tracking-normal"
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
        "flex flex-col gap-2 py-3 md:min-h-14 md:flex-row md:items-center md:justify-between md:gap-10 md:py-2.5",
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

interface SettingsFieldProps extends Pick<SettingsRowProps, "label" | "description" | "last"> {
  error?: string | null;
  /** The control, which takes these attributes. */
  children: (control: ReturnType<typeof useFieldIds>["controlProps"]) => ReactNode;
}

/** A row with something to type or to pick: all of them are equally wide, so that their texts stand in line. */
export function SettingsField({ label, description, error, last, children }: SettingsFieldProps) {
  const { isInvalid, controlProps, errorProps } = useFieldIds(error);
  return (
    <SettingsRow label={label} description={description} htmlFor={controlProps.id} last={last}>
      <div className="flex w-full flex-col gap-1.5 md:w-72">
        {children(controlProps)}
        {isInvalid && <FieldError {...errorProps} className="message-motion" />}
      </div>
    </SettingsRow>
  );
}
