/*
 * Holds a single phone number in a form checked against `phoneFormSchema` and passes it on only
 * once the schema accepts it. A fault in the number is shown at the input, while a refusal that
 * comes from the caller as `error` gets an alert below.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { useFieldMessages, useSchemaForm } from "~/client/ui/schema-form";
import type { ConnectFormProps } from "./credentials-form";
import { phoneFormSchema } from "./phone-number";
import { PhoneNumberInput } from "./phone-number-input";

interface PhoneFormProps extends ConnectFormProps {
  hideLabel?: boolean;
  onSubmit: (phone: string) => void;
}

/** Asks for the number of the account. */
export function PhoneForm({ hideLabel = false, isBusy, error, onSubmit, children }: PhoneFormProps) {
  const { t } = useTranslation("integrations");
  const messageOf = useFieldMessages();
  // The schema transforms as well as checks, so `onSubmit` receives the international form of the
  // number and not the text as typed.
  const form = useSchemaForm(phoneFormSchema, { defaultValues: { phone: "" }, check: "submit" });
  return (
    <form noValidate onSubmit={form.handleSubmit(({ phone }) => onSubmit(phone))} className="contents">
      <PhoneNumberInput
        control={form.control}
        name="phone"
        label={t("connect.phoneLabel")}
        hideLabel={hideLabel}
        error={messageOf(form.formState.errors.phone)}
        readOnly={isBusy}
      />
      <FormAlert message={error} />
      {children}
    </form>
  );
}
