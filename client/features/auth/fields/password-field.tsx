/*
 * Draws a labelled password input with a button over its end that switches between hidden and
 * plain text. The error goes through useFieldIds, whose props are spread over the field, its
 * label, the input and the message.
 */
import type { ComponentProps } from "react";
import type { UseFormRegisterReturn } from "react-hook-form";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "~/client/ui/classes";
import { Field, FieldError, FieldLabel, useFieldIds } from "~/client/ui/field";
import { IconButton } from "~/client/ui/icon-button";
import { TextInput } from "~/client/ui/input";
import { latinInputClass } from "./email-field";
import { usePasswordVisibility } from "./use-password-visibility";

interface PasswordFieldProps {
  label: string;
  error?: string | null;
  required?: boolean;
  /**
   * Spread after the other input props, so the form's name, ref and handlers win over them. Left
   * out, it adds nothing.
   */
  registration?: UseFormRegisterReturn;
  /**
   * Has to be passed, so a caller decides what password managers offer, "new-password" for
   * instance.
   */
  autoComplete: ComponentProps<"input">["autoComplete"];
  placeholder?: string;
}

/** A password that can be shown while it is typed. */
export function PasswordField({ label, error, registration, ...inputProps }: PasswordFieldProps) {
  const { t } = useTranslation("auth");
  // A toggle changes the input's type but keeps the element mounted, so the typed text stays.
  const { inputType, toggleIcon, toggleLabel, toggle } = usePasswordVisibility();
  const { isInvalid, fieldProps, labelProps, controlProps, errorProps } = useFieldIds(error);
  // The relative wrapper anchors the button, and the wider padding on that side keeps long
  // passwords from running beneath it.
  return (
    <Field {...fieldProps}>
      <FieldLabel {...labelProps}>{label}</FieldLabel>
      <div className="relative">
        <TextInput
          {...controlProps}
          type={inputType}
          controlSize="lg"
          className={mergeClasses(
            latinInputClass,
            // Physical sides: what is typed runs from left to right even where the button stands on the left.
            "data-[size=lg]:pr-12 rtl:data-[size=lg]:pr-4 rtl:data-[size=lg]:pl-12",
          )}
          {...inputProps}
          {...registration}
        />
        <IconButton
          icon={toggleIcon}
          label={t(toggleLabel)}
          variant="ghost"
          size="icon-sm"
          className="absolute end-2 top-1/2 -translate-y-1/2 text-muted"
          onClick={toggle}
        />
      </div>
      {isInvalid && <FieldError {...errorProps} className="message-motion" />}
    </Field>
  );
}
