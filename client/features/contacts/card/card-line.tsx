import { type ReactNode, useId } from "react";
import { mergeClasses } from "~/client/ui/classes";
import { FieldError, Label, useFieldIds } from "~/client/ui/field";

/** Captions stand beside what they name, so that all of it begins on one line; above it where there is no room. */
const lineClass = "grid gap-x-3 gap-y-1.5 min-[30rem]:grid-cols-[6.5rem_1fr]";
const captionClass = "self-start font-normal text-muted leading-snug min-[30rem]:py-2";

interface CardFieldProps {
  label: string;
  help?: string;
  error?: string | undefined;
  /** The control, which takes these attributes. */
  children: (control: ReturnType<typeof useFieldIds>["controlProps"]) => ReactNode;
}

export function CardField({ label, help, error, children }: CardFieldProps) {
  const { isInvalid, labelProps, controlProps, helpProps, errorProps } = useFieldIds(error, help);
  return (
    <div className={lineClass}>
      <Label {...labelProps} className={captionClass}>
        {label}
      </Label>
      <div className="min-w-0">
        {children(controlProps)}
        {help && <p {...helpProps} className="mt-1.5 text-faint text-xs" />}
        {isInvalid && <FieldError {...errorProps} className="message-motion mt-1.5" />}
      </div>
    </div>
  );
}

interface CardGroupProps {
  label: string;
  className?: string;
  children: ReactNode;
}

/** Several controls, or several things to read, under one caption. */
export function CardGroup({ label, className, children }: CardGroupProps) {
  const labelId = useId();
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset can't lay out its legend beside the controls.
    <div role="group" aria-labelledby={labelId} className={lineClass}>
      <span id={labelId} className={captionClass}>
        {label}
      </span>
      <div className={mergeClasses("min-w-0", className)}>{children}</div>
    </div>
  );
}
