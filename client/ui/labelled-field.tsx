import type { ReactNode } from "react";
import { Field, FieldDescription, FieldError, FieldLabel, useFieldIds } from "./field";

export interface LabelledFieldProps {
  label: string;
  help?: ReactNode;
  error?: string | null;
  /** A new key makes the same message appear, and be announced, afresh. */
  errorKey?: string | number;
}

interface LabelledControlProps extends LabelledFieldProps {
  /** The control, which takes these attributes. */
  children: (control: ReturnType<typeof useFieldIds>["controlProps"]) => ReactNode;
}

/** A control of any kind with its label above, its help and its message below. */
export function LabelledField({ label, help, error, errorKey, children }: LabelledControlProps) {
  const { isInvalid, fieldProps, labelProps, controlProps, helpProps, errorProps } = useFieldIds(error, help);
  return (
    <Field {...fieldProps}>
      <FieldLabel {...labelProps}>{label}</FieldLabel>
      {children(controlProps)}
      {help && <FieldDescription {...helpProps} />}
      {isInvalid && <FieldError key={errorKey} {...errorProps} className="message-motion" />}
    </Field>
  );
}
