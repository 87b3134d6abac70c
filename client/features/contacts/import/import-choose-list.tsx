/*
 * Lets the user search the planned people and tick those to bring in. A row is known by its index
 * in `report.outcomes`, both in the selection and in the filtered list, so filtering never shifts
 * what is ticked. Selection and filter are kept in the stored preview step: each change goes
 * through changePreview and comes back as a new `preview` prop.
 */
import { useMemo } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { Checkbox } from "~/client/ui/checkbox";
import { mergeClasses } from "~/client/ui/classes";
import { Label } from "~/client/ui/field";
import { ForeignText } from "~/client/ui/foreign-text";
import { SearchField } from "~/client/ui/search-field";
import { VirtualList } from "~/client/ui/virtual-list";
import type { ImportOutcome } from "../contacts-api";
import { identityDisplayValue } from "../identities";
import { changePreview, type ImportPreview, namedRows, visibleRows } from "./import-flow";

/** From so many on, one searches rather than looks. */
const searchedFrom = 12;
/**
 * Pixels, matching the `h-13` of ImportRow: 13 × 4 = 52 at the default spacing. Change the two
 * together, or the list's estimate is off.
 */
const rowHeight = 52;

/** Who is to be brought in. */
export function ImportChooseList({ preview }: { preview: ImportPreview }) {
  const { t } = useTranslation("memory");
  const { report, selected, filter } = preview;
  // Depends on the report alone, which ticking and typing leave untouched. It serves as the total
  // in the count and as the selection for "all", which therefore also takes in rows that the
  // filter hides.
  const named = useMemo(() => namedRows(report), [report]);
  const rows = useMemo(() => visibleRows(preview), [preview]);
  // Builds a new set, since the stored one is read-only and a change is noticed by its new
  // reference. With {0, 2} selected, toggling 2 gives {0} and toggling 5 gives {0, 2, 5}.
  const toggle = (row: number) => {
    const others = [...selected].filter((other) => other !== row);
    changePreview({ selected: new Set(selected.has(row) ? others : [...others, row]) });
  };
  // Whether the search field appears depends on the whole report, not on the matches, so it
  // doesn't vanish while somebody types: 12 people bring it up, 11 don't.
  return (
    <div className="flex flex-col gap-2">
      <div className="flex flex-wrap items-center justify-end gap-1">
        <p className="me-auto text-muted text-subtitle tabular-nums max-[27rem]:[&:lang(ru)]:basis-full">
          {t("contacts.import.choose.selected", { count: selected.size, total: named.size })}
        </p>
        <Button variant="ghost" size="sm" className="px-2" onClick={() => changePreview({ selected: named })}>
          {t("contacts.import.choose.all")}
        </Button>
        <Button
          variant="ghost"
          size="sm"
          className="-me-2 px-2"
          onClick={() => changePreview({ selected: new Set() })}
        >
          {t("contacts.import.choose.none")}
        </Button>
      </div>
      {report.outcomes.length >= searchedFrom && (
        <SearchField
          label={t("contacts.import.choose.filter")}
          dir={filter ? "auto" : undefined}
          value={filter}
          onChange={({ target }) => changePreview({ filter: target.value })}
          onKeyDown={({ key }) => key === "Escape" && changePreview({ filter: "" })}
        />
      )}
      <div className="-mx-3 h-74 overflow-y-auto overscroll-contain pb-6 mask-b-from-90% max-sm:h-56">
        {rows.length === 0 ? (
          <p className="flex h-full items-center justify-center text-muted">
            {t("contacts.import.choose.noMatches")}
          </p>
        ) : (
          <VirtualList
            aria-label={t("contacts.import.title")}
            items={rows}
            itemKey={String}
            estimateHeight={() => rowHeight}
            hasRowKeys
          >
            {(row) => {
              // `row` is an index into the full report, not a position on the screen: with [3, 8]
              // visible, the second line shows outcome 8.
              const outcome = report.outcomes[row];
              return (
                outcome && (
                  <ImportRow outcome={outcome} isSelected={selected.has(row)} onToggle={() => toggle(row)} />
                )
              );
            }}
          </VirtualList>
        )}
      </div>
    </div>
  );
}

interface ImportRowProps {
  outcome: ImportOutcome;
  isSelected: boolean;
  onToggle: () => void;
}

function ImportRow({ outcome: { name, identities, action }, isSelected, onToggle }: ImportRowProps) {
  const { t } = useTranslation("memory");
  // Whoever has no name can't be ticked, in keeping with namedRows and confirmImport, which leave
  // them out as well. Somebody marked "skip" who has a name starts unticked but can still be
  // chosen.
  const isNameless = name === "";
  const channels = identities.map(identityDisplayValue).join(" · ");
  return (
    <Label
      className={mergeClasses(
        "h-13 w-full gap-3 rounded-lg px-3 hover:bg-surface-hover",
        isNameless && "opacity-55 hover:bg-transparent",
      )}
    >
      <Checkbox
        data-slot="list-row-control"
        tabIndex={-1}
        checked={isSelected}
        disabled={isNameless}
        onCheckedChange={onToggle}
        className="disabled:opacity-100"
      />
      <span className="flex min-w-0 flex-1 flex-col">
        <ForeignText className="text-row-title">{name}</ForeignText>
        <span className="flex min-w-0 gap-1 font-normal text-muted text-subtitle">
          {channels ? <ForeignText>{channels}</ForeignText> : t("contacts.import.choose.noChannels")}
          <span className="shrink-0"> — {t(`contacts.import.choose.rowAction.${action}`)}</span>
        </span>
      </span>
    </Label>
  );
}
