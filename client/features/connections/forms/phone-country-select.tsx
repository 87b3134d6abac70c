/*
 * Shows the chosen country's flag and dialling code on a button that opens a searchable list of
 * countries. The choice belongs to the caller: it comes in as `value` and leaves through
 * `onChange`, while only the open state of the popover is kept here. `CountryList` gives each
 * country one search text, which is both the value of its item and what `matches` compares with
 * the typed words.
 */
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
}

/** The country that a number belongs to, shown by the code that it begins with. */
export function PhoneCountrySelect({ value, onChange }: PhoneCountrySelectProps) {
  const { t } = useTranslation("common");
  const [isOpen, setOpen] = useState(false);
  // Shared with the list, so that `aria-controls` on the trigger points to the element it opens.
  const listId = useId();
  // Picking an item does not close the popover by itself, so that is done here along with passing
  // the choice on.
  function choose(country: PhoneCountry): void {
    setOpen(false);
    onChange(country);
  }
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
        <CountryList listId={listId} value={value} onChange={choose} />
      </PopoverContent>
    </Popover>
  );
}

/** Every country, found by its name or its code. */
function CountryList({ listId, value, onChange }: PhoneCountrySelectProps & { listId: string }) {
  const { t, language } = useTranslation("common");
  // Names and their order depend on the language alone, so the list is rebuilt when that changes
  // and not on each render.
  const countries = useMemo(
    () =>
      sortedPhoneCountries(language).map((country) => {
        const name = regionDisplayName(country.code, language);
        // Name and code in one string let both "germ" and "49" find "Germany +49". The name also
        // keeps apart the countries that share a code, as the United States and Canada share +1.
        return { ...country, name, searchText: `${name} ${country.dialCode}` };
      }),
    [language],
  );
  // The highlight begins on the chosen country. `defaultValue` has to be the same `searchText`
  // that the item carries as its value; the country code alone would match no item.
  return (
    <Command
      label={t("phone.countryLabel")}
      defaultValue={countries.find(({ code }) => code === value?.code)?.searchText}
      filter={matches}
    >
      <CommandInput placeholder={t("phone.countryPlaceholder")} />
      <CommandList id={listId} className="h-60">
        <CommandEmpty>{t("phone.countryEmpty")}</CommandEmpty>
        {countries.map((country) => (
          <CommandItem
            key={country.code}
            value={country.searchText}
            data-checked={country.code === value?.code}
            onSelect={() => onChange(country)}
          >
            <span aria-hidden>{country.flag}</span>
            <span className="min-w-0 truncate">{country.name}</span>
            <bdi className="text-muted tabular-nums">{country.dialCode}</bdi>
          </CommandItem>
        ))}
      </CommandList>
    </Command>
  );
}

/**
 * Both sides are normalized the same way before they are compared. Hits all score 1, so none is
 * ranked above another.
 */
const matches = (text: string, search: string) =>
  normalizeSearchText(text).includes(normalizeSearchText(search)) ? 1 : 0;
