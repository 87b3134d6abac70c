/*
 * Draws a button that opens a searchable list of time zones and reports the one picked. The parent
 * owns the chosen zone, while whether the panel is open is state of its own. Two strings are made
 * of each option: one is shown, the other is the item's identity in the list and the text that the
 * filter searches. Picking an item hands its zone to the parent and closes the panel.
 */
import { ChevronDown } from "lucide-react";
import { type ComponentProps, useId, useMemo, useState } from "react";
import { type TimeZoneOption, timeZoneOptions } from "~/client/base/time-zones";
import { mergeClasses } from "~/client/ui/classes";
import { Command, CommandEmpty, CommandInput, CommandItem, CommandList } from "~/client/ui/command";
import { Popover, PopoverContent, PopoverTrigger } from "~/client/ui/popover";
import { type SelectTriggerProps, selectTriggerClass } from "~/client/ui/select";

/**
 * The trigger's own `value` and `onChange` are left out, because here they carry a zone's name
 * instead of a button's value and events.
 */
interface TimeZoneSelectProps extends Omit<ComponentProps<typeof PopoverTrigger>, "value" | "onChange"> {
  value: string;
  size?: SelectTriggerProps["size"];
  onChange: (timeZone: string) => void;
  texts: { label: string; searchPlaceholder: string; empty: string };
}

/** Every time zone, found by its city or its offset. */
export function TimeZoneSelect({
  value,
  onChange,
  texts,
  size = "default",
  className,
  ...triggerProps
}: TimeZoneSelectProps) {
  const [isOpen, setOpen] = useState(false);
  const listId = useId();
  // The moment is taken inside, since a new Date among the dependencies would have the list made
  // anew at each render.
  const options = useMemo(() => timeZoneOptions(new Date(), [value]), [value]);
  // Undefined where the value is none of the options; the button then shows the value as it
  // stands.
  const selected = options.find((option) => option.value === value);
  return (
    <Popover open={isOpen} onOpenChange={setOpen}>
      <PopoverTrigger
        {...triggerProps}
        type="button"
        role="combobox"
        aria-expanded={isOpen}
        aria-controls={listId}
        data-size={size}
        className={mergeClasses(selectTriggerClass, className)}
      >
        <bdi data-slot="select-value">{selected ? optionText(selected) : value}</bdi>
        <ChevronDown aria-hidden className="text-muted" />
      </PopoverTrigger>
      <PopoverContent
        aria-label={texts.label}
        align="start"
        className="w-(--radix-popover-trigger-width) p-0"
      >
        <Command label={texts.label} defaultValue={selected && searchText(selected)} filter={matches}>
          <CommandInput placeholder={texts.searchPlaceholder} />
          {/* Of one height: a panel that shrank while one types could change its side. */}
          <CommandList id={listId} className="h-60">
            <CommandEmpty>{texts.empty}</CommandEmpty>
            {options.map((option) => (
              <CommandItem
                key={option.value}
                value={searchText(option)}
                data-checked={option.value === value}
                onSelect={() => {
                  // The zone is taken from the option, as the item's own value is the search text,
                  // with the offset in it.
                  onChange(option.value);
                  setOpen(false);
                }}
              >
                <bdi className="min-w-0 truncate">{optionText(option)}</bdi>
              </CommandItem>
            ))}
          </CommandList>
        </Command>
      </PopoverContent>
    </Popover>
  );
}

const optionText = ({ offsetLabel, value }: TimeZoneOption) => `${offsetLabel} · ${value}`;
/**
 * The item and the list's default value must both use this text, or the current zone wouldn't be
 * found when the panel opens.
 */
const searchText = ({ offsetLabel, value }: TimeZoneOption) => `${value} ${offsetLabel}`;

/** Part of a name or an offset finds a zone, however its words are parted. */
function matches(text: string, search: string): number {
  // Both sides are changed alike, so "new york" and "New_York" each find "America/New_York". An
  // empty search is part of every text and leaves the whole list.
  const plain = (words: string) => words.toLowerCase().replaceAll("_", " ");
  return plain(text).includes(plain(search).trim()) ? 1 : 0;
}
