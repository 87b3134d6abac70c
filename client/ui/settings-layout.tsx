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

interface SettingsGroupProps {
  label?: string;
  /** What can be done with all of them, at the end of the caption's line. */
  action?: ReactNode;
  children: ReactNode;
}

/** Rows that belong together, under a caption where they need one. */
export function SettingsGroup({ label, action, children }: SettingsGroupProps) {
  const captionId = useId();
  return (
    <section aria-labelledby={label && captionId} className="mb-7 last:mb-0">
      {label && (
        <div className="mb-0.5 flex items-center justify-between gap-4">
          <h3
            id={captionId}
            className="font-medium text-2xs text-faint uppercase tracking-wider rtl:normal-case rtl:tracking-normal"
          >
            {label}
          </h3>
          {action}
        </div>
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
}

export function SettingsRow({ label, badge, description, detail, children, htmlFor }: SettingsRowProps) {
  const titleClass = "font-medium text-foreground text-row-title";
  return (
    <div
      className={mergeClasses(
        "flex flex-wrap items-center justify-between gap-x-4 gap-y-2 border-border-subtle not-last:border-b py-3 md:min-h-14 md:flex-nowrap md:gap-10 md:py-2.5",
        // What one types or picks into has a line of its own in a narrow window, as has whatever is too wide.
        "max-md:has-[[data-slot=settings-field]_.w-full]:*:basis-full",
      )}
    >
      <div className="flex min-w-0 flex-col gap-0.5 max-md:min-w-min max-md:flex-1 max-md:basis-40">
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
        {detail && (
          <div className="flex flex-wrap items-center gap-x-3 gap-y-1 text-faint text-meta [p~&]:mt-1">
            {detail}
          </div>
        )}
      </div>
      {children && <div className="flex max-w-full shrink-0 items-center gap-2">{children}</div>}
    </div>
  );
}

interface SettingsFieldProps extends Omit<SettingsRowProps, "children" | "htmlFor" | "detail"> {
  error?: string | null;
  /** The control, which takes these attributes. */
  children: (control: ReturnType<typeof useFieldIds>["controlProps"]) => ReactNode;
}

/** What one types or picks into is equally wide in all rows, so that the texts stand in line. */
export const settingsInputClass = "w-full md:h-9 md:data-[size=default]:h-9 md:w-72";

/** What is only as wide as its text, as a list of a few choices or a time, is a little lower. */
export const settingsChoiceClass = "w-fit md:data-[size=default]:h-8.5";

/** A row whose control is tied to its label, its description and its error. */
export function SettingsField({ description, error, children, ...row }: SettingsFieldProps) {
  const { isInvalid, labelProps, controlProps, helpProps, errorProps } = useFieldIds(error, description);
  return (
    <SettingsRow {...row} {...labelProps} description={description && <span {...helpProps} />}>
      <div data-slot="settings-field" className="flex w-full flex-col gap-1.5">
        {children(controlProps)}
        {isInvalid && <FieldError {...errorProps} className="message-motion" />}
      </div>
    </SettingsRow>
  );
}
