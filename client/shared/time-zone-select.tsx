import { ChevronsUpDown } from "lucide-react";
import { useId, useMemo, useState } from "react";
import { type TimeZoneOption, timeZoneOptions } from "~/client/api/time-zones";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "~/client/ui/classes";
import { Command, CommandEmpty, CommandInput, CommandItem, CommandList } from "~/client/ui/command";
import { Field, FieldError, FieldLabel, useFieldIds } from "~/client/ui/field";
import { controlSurfaceClass } from "~/client/ui/input";
import { Popover, PopoverContent, PopoverTrigger } from "~/client/ui/popover";

interface TimeZoneFieldProps {
  value: string;
  onChange: (timeZone: string) => void;
  onBlur: () => void;
  error?: string | null;
}

export function TimeZoneField({ value, onChange, onBlur, error }: TimeZoneFieldProps) {
  const { t } = useTranslation("auth");
  const [isOpen, setOpen] = useState(false);
  const listId = useId();
  const options = useMemo(() => timeZoneOptions(new Date(), [value]), [value]);
  const selected = options.find((option) => option.value === value);
  const { isInvalid, fieldProps, labelProps, controlProps, errorProps } = useFieldIds(error);
  return (
    <Field {...fieldProps}>
      <FieldLabel {...labelProps}>{t("about.timezoneLabel")}</FieldLabel>
      <Popover open={isOpen} onOpenChange={setOpen}>
        <PopoverTrigger
          {...controlProps}
          type="button"
          role="combobox"
          aria-expanded={isOpen}
          aria-controls={listId}
          onBlur={onBlur}
          className={mergeClasses(
            controlSurfaceClass,
            "flex h-input-h w-full items-center justify-between gap-2 ps-4 pe-3.5",
          )}
        >
          <bdi className="min-w-0 truncate">{selected ? optionText(selected) : value}</bdi>
          <ChevronsUpDown aria-hidden className="size-4 shrink-0 text-muted" />
        </PopoverTrigger>
        <PopoverContent
          aria-label={t("about.timezoneLabel")}
          align="start"
          className="w-(--radix-popover-trigger-width) p-0"
        >
          <Command
            label={t("about.timezoneLabel")}
            defaultValue={selected && searchText(selected)}
            filter={matches}
          >
            <CommandInput placeholder={t("about.timezoneSearchPlaceholder")} />
            {/* Of one height: a panel that shrank while one types could change its side. */}
            <CommandList id={listId} className="h-60">
              <CommandEmpty>{t("about.timezoneEmpty")}</CommandEmpty>
              {options.map((option) => (
                <CommandItem
                  key={option.value}
                  value={searchText(option)}
                  data-checked={option.value === value}
                  onSelect={() => {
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
      {isInvalid && <FieldError {...errorProps} className="message-motion" />}
    </Field>
  );
}

const optionText = ({ offsetLabel, value }: TimeZoneOption) => `${offsetLabel} · ${value}`;
const searchText = ({ offsetLabel, value }: TimeZoneOption) => `${value} ${offsetLabel}`;

/** Part of a name or an offset finds a zone, however its words are parted. */
function matches(text: string, search: string): number {
  const plain = (words: string) => words.toLowerCase().replaceAll("_", " ");
  return plain(text).includes(plain(search).trim()) ? 1 : 0;
}
