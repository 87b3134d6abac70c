/*
 * Joins a country picker and a telephone input into one controlled form field. The form holds the
 * whole number as text, dialling code included; the country is local state that supplies the code
 * for numbers typed without one. Influence runs one way: choosing a country rewrites the number,
 * but typing another code leaves the picker as it is.
 */
import { useState } from "react";
import { type Control, type FieldPath, type FieldValues, useController } from "react-hook-form";
import {
  defaultPhoneCountry,
  type PhoneCountry,
  phoneCountries,
  phoneInputMaxLength,
} from "~/client/i18n/phone-countries";
import { Field, FieldError, FieldLabel, useFieldIds } from "~/client/ui/field";
import { TextInput } from "~/client/ui/input";
import { useAutoFocusRef } from "~/client/ui/use-auto-focus-ref";
import { PhoneCountrySelect } from "./phone-country-select";
import { formatTypedPhone } from "./phone-number";

/**
 * If the default code is not in the list, the first entry serves. The type still allows for an
 * empty list, hence the `?.` where the dialling code is read.
 */
const firstCountry = phoneCountries.find(({ code }) => code === defaultPhoneCountry) ?? phoneCountries[0];

interface PhoneNumberInputProps<Values extends FieldValues> {
  control: Control<Values>;
  name: FieldPath<Values>;
  label: string;
  /** Keeps the label for assistive technology only. */
  hideLabel: boolean;
  error: string | undefined;
  readOnly: boolean;
}

/** A telephone number with its country's code. It reads from left to right in every language. */
export function PhoneNumberInput<Values extends FieldValues>({
  control,
  name,
  label,
  hideLabel,
  error,
  readOnly,
}: PhoneNumberInputProps<Values>) {
  const [country, setCountry] = useState(firstCountry);
  const { field } = useController({ control, name });
  const { isInvalid, fieldProps, labelProps, controlProps, errorProps } = useFieldIds(error);
  const input = useAutoFocusRef<HTMLInputElement>();
  const dialCode = country?.dialCode ?? "";

  function choose(chosen: PhoneCountry): void {
    setCountry(chosen);
    // This replaces whatever was typed before: choosing a country with +49 leaves "+49 " in the
    // field, and the focus moves there so that the rest can follow.
    field.onChange(`${chosen.dialCode} `);
    input.current?.focus();
  }

  /** Whoever corrects a digit in the middle stays there: only what is typed at the end is written anew. */
  function type({ value, selectionEnd }: HTMLInputElement): void {
    // With +49 chosen, "30" typed at the end becomes "+49 30". With the caret further left the
    // text is stored untouched, since a rewritten value would make the caret jump to the end.
    field.onChange(selectionEnd === value.length ? formatTypedPhone(value, dialCode) : value);
  }

  return (
    <Field {...fieldProps}>
      <FieldLabel {...labelProps} className={hideLabel ? "sr-only" : undefined}>
        {label}
      </FieldLabel>
      <div dir="ltr" className="flex gap-2">
        <PhoneCountrySelect value={country} onChange={choose} />
        <TextInput
          {...controlProps}
          ref={input}
          controlSize="lg"
          type="tel"
          autoComplete="tel"
          maxLength={phoneInputMaxLength}
          placeholder={dialCode}
          readOnly={readOnly}
          name={field.name}
          value={field.value}
          onBlur={field.onBlur}
          onChange={({ target }) => type(target)}
        />
      </div>
      {isInvalid && <FieldError {...errorProps} className="message-motion" />}
    </Field>
  );
}
