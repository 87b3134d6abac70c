import { ChevronDown } from "lucide-react";
import { useId, useMemo, useState } from "react";
import { regionDisplayName } from "~/client/i18n/locale";
import { type PhoneCountry, sortedPhoneCountries } from "~/client/i18n/phone-countries";
import { normalizeSearchText } from "~/client/i18n/search-text";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "~/client/ui/classes";
import { Command, CommandEmpty, CommandInput, CommandItem, CommandList } from "~/client/ui/command";
import { Popover, PopoverContent, PopoverTrigger } from "~/client/ui/popover";
import { selectTriggerClass } from "~/client/ui/select";

interface PhoneCountrySelectProps {
  value: PhoneCountry | undefined;
  onChange: (country: PhoneCountry) => void;
  /** A country was chosen, and its list is gone. */
  onChosen: () => void;
}

/** Every country, found by its name or its code. */
export function PhoneCountrySelect({ value, onChange, onChosen }: PhoneCountrySelectProps) {
  const { t, language } = useTranslation("common");
  const [isOpen, setOpen] = useState(false);
  const listId = useId();
  const countries = useMemo(
    () =>
      sortedPhoneCountries(language).map((country) => ({
        country,
        name: regionDisplayName(country.code, language),
      })),
    [language],
  );
  const searchText = (name: string, { dialCode }: PhoneCountry) => `${name} ${dialCode}`;
  return (
    <Popover open={isOpen} onOpenChange={setOpen}>
      <PopoverTrigger
        type="button"
        role="combobox"
        aria-label={t("phone.countryLabel")}
        aria-expanded={isOpen}
        aria-controls={listId}
        data-size="lg"
        className={mergeClasses(selectTriggerClass, "shrink-0 gap-1.5 ps-3 pe-2.5 tabular-nums")}
      >
        <span data-slot="select-value">
          {value?.flag} {value?.dialCode}
        </span>
        <ChevronDown aria-hidden className="text-muted" />
      </PopoverTrigger>
      <PopoverContent aria-label={t("phone.countryLabel")} align="start" className="p-0">
        <Command label={t("phone.countryLabel")} filter={matches}>
          <CommandInput placeholder={t("phone.countryPlaceholder")} />
          <CommandList id={listId} className="h-60">
            <CommandEmpty>{t("phone.countryEmpty")}</CommandEmpty>
            {countries.map(({ country, name }) => (
              <CommandItem
                key={country.code}
                value={searchText(name, country)}
                data-checked={country.code === value?.code}
                onSelect={() => {
                  onChange(country);
                  setOpen(false);
                  onChosen();
                }}
              >
                <span aria-hidden>{country.flag}</span>
                <span className="min-w-0 truncate">{name}</span>
                <bdi className="text-muted tabular-nums">{country.dialCode}</bdi>
              </CommandItem>
            ))}
          </CommandList>
        </Command>
      </PopoverContent>
    </Popover>
  );
}

const matches = (text: string, search: string) =>
  normalizeSearchText(text).includes(normalizeSearchText(search)) ? 1 : 0;
