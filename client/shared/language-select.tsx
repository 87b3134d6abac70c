import type { ComponentProps } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { isSupportedLocale, type Language, supportedLocales } from "~/client/stores/language";
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from "~/client/ui/select";

interface LanguageSelectProps extends Omit<ComponentProps<typeof SelectTrigger>, "value" | "onChange"> {
  value: Language;
  onChange: (language: Language) => void;
}

/** The languages of the interface, for a form or a row of settings. */
export function LanguageSelect({ value, onChange, ...triggerProps }: LanguageSelectProps) {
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
