/*
 * Draws memories as one section per category, each with a virtual list of its own. The grouping
 * and the names of people are worked out from the same list and renewed only when that list
 * changes. Names are gathered across all the sections, so a fact can name its person wherever that
 * person is listed. A row holds no rights of its own: it draws a button for each deed that
 * useMemoryDeeds returns, and runs it as given.
 */
import { useCallback, useMemo } from "react";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { LastChangedBy } from "~/client/shared/circle/last-changed-by";
import { focusRingInsideClass } from "~/client/ui/classes";
import { IconButton } from "~/client/ui/icon-button";
import { rowFocusMark } from "~/client/ui/list-row";
import { VirtualList } from "~/client/ui/virtual-list";
import { useMemoryDeeds } from "../deeds/memory-deeds";
import { CategoryDot } from "../entries/category-look";
import { groupMemoriesByCategory, peopleNames, personNote } from "../entries/memory-entries";
import { MemorySection } from "../entries/memory-section";
import { type Memory, memoryTitle } from "../memory-api";

/**
 * Equals the row's min-h-10 at a root size of 16 pixels. It is a first guess, as a row with a
 * note, a subject or a last change grows taller.
 */
const rowPx = 40;
const rowOverscan = 4;

/** One memory below the other, by category. */
export function MemoryListView({ memories }: { memories: readonly Memory[] }) {
  const { t } = useTranslation("memory");
  const groups = useMemo(() => groupMemoriesByCategory(memories), [memories]);
  // Taken from the memories passed in, so a fact whose person is not among them finds no name, and
  // its row leaves out the line that says whom it is about.
  const names = useMemo(() => peopleNames(memories), [memories]);
  // Stays the same function until the names change, so a render for another reason hands the lists
  // the same one.
  const draw = useCallback(
    (memory: Memory) => <MemoryRow memory={memory} subject={names.get(memory.subject_id ?? "")} />,
    [names],
  );
  return (
    <div className="max-w-content-wide">
      {groups.map(({ category, memories: all }) => (
        <MemorySection
          key={category}
          category={category}
          count={all.length}
          leading={<CategoryDot category={category} />}
        >
          <VirtualList
            hasRowKeys
            aria-label={t(`categories.${category}`)}
            items={all}
            itemKey={memoryKey}
            estimateHeight={() => rowPx}
            overscan={rowOverscan}
            className="-mx-3 w-auto"
          >
            {draw}
          </VirtualList>
        </MemorySection>
      ))}
    </div>
  );
}

/**
 * Stands outside the component so that each render passes the same function.
 */
const memoryKey = ({ id }: Memory) => id;

interface MemoryRowProps {
  memory: Memory;
  subject: string | undefined;
}

/** Arrow keys lead to it, and from there the Tab key to what can be done with it. */
function MemoryRow({ memory, subject }: MemoryRowProps) {
  const { t } = useTranslation("memory");
  const deeds = useMemoryDeeds(memory);
  const { contact, by } = memory;
  // Null for anything but a person, and also for a person whose content is just the name, so the
  // name is not shown twice.
  const note = personNote(memory);
  // The article is labelled by its own id, which makes its text its accessible name. The buttons
  // lie outside the article, so their labels stay out of that name.
  const id = `memory-${memory.id}`;
  return (
    <div
      {...rowFocusMark}
      className="group/row flex min-h-10 items-center gap-3 rounded-lg pe-3 focus-within:bg-surface-hover hover:bg-surface-hover"
    >
      <article
        id={id}
        aria-labelledby={id}
        tabIndex={-1}
        data-slot="list-row-control"
        data-focus-next
        className={`min-w-0 flex-1 rounded-lg py-2.25 ps-3 ${focusRingInsideClass}`}
      >
        <p className={`whitespace-pre-line text-sm ${contact ? "font-medium" : "text-foreground/85"}`}>
          <bdi>{memoryTitle(memory)}</bdi>
        </p>
        {note && (
          <p className="text-muted text-subtitle">
            <bdi>{note}</bdi>
          </p>
        )}
        {subject && <p className="text-faint text-xs">{t("contacts.about", { name: isolated(subject) })}</p>}
        {by && (
          <p className="text-faint text-xs">
            <LastChangedBy kind="lastChanged" person={by} />
          </p>
        )}
      </article>
      <span className="flex shrink-0 self-start pt-1 pointer-fine:invisible pointer-fine:group-hover/row:visible pointer-fine:group-data-focused/row:visible">
        {deeds.map(({ deed, label, icon, variant, run }) => (
          <IconButton
            key={deed}
            icon={icon}
            variant="ghost"
            size="icon-sm"
            className={variant ? "text-danger-text" : "text-muted"}
            label={label}
            title={label}
            onClick={run}
          />
        ))}
      </span>
    </div>
  );
}
