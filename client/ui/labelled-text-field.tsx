import type { UseFormRegisterReturn } from "react-hook-form";
import { TextInput, type TextInputProps } from "./input";
import { LabelledField, type LabelledFieldProps } from "./labelled-field";

export interface LabelledTextFieldProps
  extends LabelledFieldProps,
    Omit<TextInputProps, "id" | "controlSize"> {
  registration?: UseFormRegisterReturn;
}

export function LabelledTextField({
  label,
  help,
  error,
  errorKey,
  required,
  registration,
  ...inputProps
}: LabelledTextFieldProps) {
  return (
    <LabelledField label={label} help={help} error={error} errorKey={errorKey}>
      {(control) => (
        <TextInput {...control} controlSize="lg" required={required} {...inputProps} {...registration} />
      )}
    </LabelledField>
  );
}
