/*
 * Lets an admin choose whose cards are counted, from a searchable list in a popover. The accounts
 * become entries with a shown name and a text to search in, led by one for everybody. Typing
 * filters those entries here, with the command list's own filter turned off, and a choice goes to
 * onChange and closes the popover. The chosen account itself is held by the parent.
 */
import { ChevronsUpDown } from "lucide-react";
import { useId, useMemo, useState } from "react";
import { intlLocaleTag } from "~/client/i18n/locale";
import { normalizeSearchText } from "~/client/i18n/search-text";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "~/client/ui/classes";
import { Command, CommandEmpty, CommandInput, CommandItem, CommandList } from "~/client/ui/command";
import { Popover, PopoverContent, PopoverTrigger } from "~/client/ui/popover";
import { selectTriggerClass } from "~/client/ui/select";
import { useAdminAccounts } from "../endpoints/accounts";

/** Of thousands, typing finds the rest. */
const mostListed = 200;

interface ScorecardAccountFilterProps {
  /** Without one, everybody's cards are counted. */
  value: string | undefined;
  /**
   * Gets undefined when everybody is chosen.
   */
  onChange: (account: string | undefined) => void;
}

/** Whose cards are counted. */
export function ScorecardAccountFilter({ value, onChange }: ScorecardAccountFilterProps) {
  const { t, language } = useTranslation("admin");
  const [isOpen, setOpen] = useState(false);
  const [query, setQuery] = useState("");
  const listId = useId();
  const { data: accounts = [] } = useAdminAccounts();
  const entries = useMemo(() => {
    const { compare } = new Intl.Collator(intlLocaleTag(language));
    // Its id is undefined, just as the value is when no account is chosen, so the lookup and the
    // check mark need no special case.
    const everybody = { id: undefined, name: t("scorecard.allAccounts"), found: t("scorecard.allAccounts") };
    // toSorted leaves the query's own array as it is. The search text holds the id too, so an
    // account can be found by either.
    const people = accounts
      .toSorted((one, other) => compare(one.email, other.email))
      .map(({ id, email }) => ({ id, name: email, found: `${email} ${id}` }));
    return [everybody, ...people];
  }, [accounts, language, t]);

  // Until the accounts have loaded, or when the id is not among them, the trigger shows the bare
  // id.
  const name = entries.find(({ id }) => id === value)?.name ?? value;
  const wanted = normalizeSearchText(query);
  // The list is cut to mostListed after this filter, so an account past the first 200 appears once
  // the query leaves few enough before it.
  const found = entries.filter((entry) => normalizeSearchText(entry.found).includes(wanted));

  // Runs for closing as well, so that no old query is left when the list opens again.
  function open(isOpening: boolean) {
    setOpen(isOpening);
    setQuery("");
  }

  return (
    <Popover open={isOpen} onOpenChange={open}>
      <PopoverTrigger
        role="combobox"
        aria-expanded={isOpen}
        aria-controls={listId}
        aria-label={t("scorecard.filters.accountValue", { value: name })}
        className={mergeClasses(
          selectTriggerClass,
          "h-8.5 min-w-0 text-muted text-subtitle max-md:gap-1.5 max-md:px-2.5",
        )}
      >
        <bdi className="truncate">{name}</bdi>
        <ChevronsUpDown aria-hidden className="text-faint" />
      </PopoverTrigger>
      <PopoverContent align="end" aria-label={t("scorecard.filters.account")} className="w-80 p-0">
        <Command shouldFilter={false} label={t("scorecard.filters.account")}>
          <CommandInput placeholder={t("scorecard.filters.search")} value={query} onValueChange={setQuery} />
          <CommandList id={listId} className="h-72">
            <CommandEmpty>{t("scorecard.filters.noMatch")}</CommandEmpty>
            {found.slice(0, mostListed).map((entry) => (
              <CommandItem
                key={entry.id ?? ""}
                value={entry.id ?? "everybody"}
                data-checked={entry.id === value}
                onSelect={() => {
                  onChange(entry.id);
                  open(false);
                }}
              >
                <bdi className="min-w-0 wrap-anywhere">{entry.name}</bdi>
              </CommandItem>
            ))}
          </CommandList>
        </Command>
      </PopoverContent>
    </Popover>
  );
}
