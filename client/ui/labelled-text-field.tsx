import type { UseFormRegisterReturn } from "react-hook-form";
import { Field, FieldError, FieldLabel, useFieldIds } from "./field";
import { TextInput, type TextInputProps } from "./input";

export interface LabelledTextFieldProps extends Omit<TextInputProps, "id" | "controlSize"> {
  label: string;
  error?: string | null;
  /** A new key makes the same message appear, and be announced, afresh. */
  errorKey?: string | number;
  registration?: UseFormRegisterReturn;
}

export function LabelledTextField({
  label,
  error,
  errorKey,
  required,
  registration,
  ...inputProps
}: LabelledTextFieldProps) {
  const { isInvalid, fieldProps, labelProps, controlProps, errorProps } = useFieldIds(error);
  return (
    <Field {...fieldProps}>
      <FieldLabel {...labelProps}>{label}</FieldLabel>
      <TextInput {...controlProps} controlSize="lg" required={required} {...inputProps} {...registration} />
      {isInvalid && <FieldError key={errorKey} {...errorProps} className="message-motion" />}
    </Field>
  );
}
