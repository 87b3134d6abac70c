import type { ComponentProps } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { isSupportedLocale, type Language, supportedLocales } from "~/client/stores/language";
import { Field, FieldLabel, useFieldIds } from "~/client/ui/field";
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from "~/client/ui/select";

interface LanguageSelectProps {
  value: Language;
  onChange: (language: Language) => void;
}

export function LanguageField(props: LanguageSelectProps) {
  const { t } = useTranslation("auth");
  const { fieldProps, labelProps, controlProps } = useFieldIds();
  return (
    <Field {...fieldProps}>
      <FieldLabel {...labelProps}>{t("about.languageLabel")}</FieldLabel>
      <LanguageSelect {...controlProps} {...props} size="lg" className="w-full" />
    </Field>
  );
}

type TriggerProps = Omit<ComponentProps<typeof SelectTrigger>, keyof LanguageSelectProps>;

/** The languages of the interface, for a form or a row of settings. */
export function LanguageSelect({ value, onChange, ...triggerProps }: LanguageSelectProps & TriggerProps) {
  const { t } = useTranslation("common");
  return (
    <Select
      value={value}
      onValueChange={(language) => {
        if (isSupportedLocale(language)) onChange(language);
      }}
    >
      <SelectTrigger {...triggerProps}>
        <SelectValue />
      </SelectTrigger>
      <SelectContent position="popper" align="start">
        {supportedLocales.map((language) => (
          <SelectItem key={language} value={language}>
            {t(`languages.${language}`)}
          </SelectItem>
        ))}
      </SelectContent>
    </Select>
  );
}
