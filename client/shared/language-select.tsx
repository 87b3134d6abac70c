import type { ComponentProps } from "react";
import { type Language, supportedLocales } from "~/client/base/language";
import { useTranslation } from "~/client/i18n/use-translation";
import { OptionSelect } from "~/client/ui/option-select";

/** The languages of the interface, for a form or a row of settings. */
export function LanguageSelect(props: Omit<ComponentProps<typeof OptionSelect<Language>>, "options">) {
  const { t } = useTranslation("common");
  return (
    <OptionSelect
      {...props}
      options={supportedLocales.map((language) => [language, t(`languages.${language}`)] as const)}
    />
  );
}
