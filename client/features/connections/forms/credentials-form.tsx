/*
 * Builds a form from a list of field descriptions and hands what was typed to the caller as one
 * object keyed by field name. The inputs are uncontrolled: the DOM holds the text and `submit`
 * reads it through `FormData`, so the only state here is the names of required fields found empty.
 * Those names return to `CredentialInput` as error texts. Being busy, being refused and the
 * buttons are the caller's business and come in as props.
 */
import { type ReactNode, type Ref, type SyntheticEvent, useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { useAutoFocusRef } from "~/client/ui/use-auto-focus-ref";
import type { CredentialField } from "../connections-api";
import type { CredentialValues } from "../flow/connect-proof";

/** What all forms of a connect have in common. */
export interface ConnectFormProps {
  /** What was typed is on its way. */
  isBusy: boolean;
  /** Why it was refused. */
  error: string | null;
  /** The buttons; one of them sends the form. */
  children: ReactNode;
}

interface CredentialsFormProps extends ConnectFormProps {
  fields: readonly CredentialField[];
  help?: ReactNode;
  onSubmit: (values: CredentialValues) => void;
}

/** Asks for whatever the provider wants. What is typed stays in the fields and nowhere else. */
export function CredentialsForm({ fields, help, isBusy, error, onSubmit, children }: CredentialsFormProps) {
  const { t } = useTranslation("integrations");
  const firstField = useAutoFocusRef<HTMLInputElement>();
  // Belongs to the last attempt to send: typing into a field leaves its message in place until the
  // form is submitted again.
  const [missing, setMissing] = useState<readonly string[]>([]);

  function submit(event: SyntheticEvent<HTMLFormElement>): void {
    event.preventDefault();
    const form = event.currentTarget;
    const typed = new FormData(form);
    // A field is required unless it says otherwise. Required values are trimmed, so two spaces
    // become an empty string and count as missing; an optional value goes out exactly as typed,
    // even when empty.
    const values = fields.map(({ name, required = true }) => {
      const value = String(typed.get(name) ?? "");
      return { name, required, value: required ? value.trim() : value };
    });
    const empty = values.filter(({ required, value }) => required && value === "").map(({ name }) => name);
    setMissing(empty);
    // The first gap in the order of `fields` gets the focus, and `onSubmit` is not called while
    // there is one.
    const [first] = empty;
    if (first === undefined) onSubmit(Object.fromEntries(values.map(({ name, value }) => [name, value])));
    else form.querySelector<HTMLInputElement>(`[name="${CSS.escape(first)}"]`)?.focus();
  }

  return (
    <form noValidate onSubmit={submit} className="contents">
      {fields.map((field, index) => (
        <CredentialInput
          key={field.name}
          ref={index === 0 ? firstField : undefined}
          field={field}
          error={missing.includes(field.name) ? t("validation.required") : null}
          readOnly={isBusy}
        />
      ))}
      {help}
      <FormAlert message={error} />
      {children}
    </form>
  );
}

const knownFields = ["email", "app_password", "token", "password"] as const;

interface CredentialInputProps {
  ref?: Ref<HTMLInputElement>;
  field: CredentialField;
  error: string | null;
  readOnly: boolean;
}

function CredentialInput({ field, ...input }: CredentialInputProps) {
  const { t } = useTranslation("integrations");
  const { name } = field;
  // An explicit `secret` wins, even when it is `false`. Without it the name decides:
  // `app_password` is masked, `email` is not.
  const isSecret = field.secret ?? /token|password|secret|key/i.test(name);
  const known = knownFields.find((one) => one === name);
  const secretHint = isSecret ? t("connect.tokenHint") : undefined;
  // For a known name the catalogue's texts replace the field's own, and the hint for secrets comes
  // before the field's hint. For other names the field's own help comes first.
  const texts = known
    ? {
        label: t(`fields.${known}.label`),
        placeholder: t(`fields.${known}.placeholder`),
        help: secretHint ?? t(`fields.${known}.hint`),
      }
    : {
        label: field.label ?? t("connect.fieldLabel", { field: name }),
        placeholder: field.placeholder,
        help: field.help ?? secretHint,
      };
  return (
    <LabelledTextField
      {...input}
      {...texts}
      name={name}
      type={isSecret ? "password" : "text"}
      autoComplete="off"
      spellCheck={false}
    />
  );
}
