/*
 * Presets a labelled text field for an e-mail address; the props are spread last, but their type
 * leaves out the presets, so callers can't replace them.
 */
import { latinInputClass } from "~/client/ui/input";
import { LabelledTextField, type LabelledTextFieldProps } from "~/client/ui/labelled-text-field";

type EmailFieldProps = Pick<LabelledTextFieldProps, "label" | "placeholder" | "error" | "registration">;

export function EmailField(props: EmailFieldProps) {
  return (
    <LabelledTextField
      type="email"
      inputMode="email"
      autoComplete="email"
      required
      className={latinInputClass}
      {...props}
    />
  );
}
