import { LabelledTextField, type LabelledTextFieldProps } from "~/client/ui/labelled-text-field";

/** What is typed into it is Latin in every language; only the placeholder may not be. */
export const latinInputClass = "rtl:text-right rtl:not-placeholder-shown:[direction:ltr]";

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
