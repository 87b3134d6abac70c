import { useCallback, useMemo } from "react";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { LastChangedBy } from "~/client/shared/circle/last-changed-by";
import { IconButton } from "~/client/ui/icon-button";
import { VirtualList } from "~/client/ui/virtual-list";
import { useMemoryDeeds } from "../deeds/memory-deeds";
import { CategoryDot } from "../entries/category-look";
import { groupMemories, peopleNames, personNote } from "../entries/memory-entries";
import { MemorySection } from "../entries/memory-section";
import { type Memory, memoryTitle } from "../memory-api";

const ROW_PX = 40;
const ROW_OVERSCAN = 4;

/** One memory below the other, by category. */
export function MemoryList({ memories }: { memories: readonly Memory[] }) {
  const { t } = useTranslation("memory");
  const groups = useMemo(() => groupMemories(memories), [memories]);
  const names = useMemo(() => peopleNames(memories), [memories]);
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
            aria-label={t(`categories.${category}`)}
            items={all}
            itemKey={memoryKey}
            estimatedHeight={ROW_PX}
            overscan={ROW_OVERSCAN}
            className="-mx-3 w-auto"
          >
            {draw}
          </VirtualList>
        </MemorySection>
      ))}
    </div>
  );
}

const memoryKey = ({ id }: Memory) => id;

interface MemoryRowProps {
  memory: Memory;
  subject: string | undefined;
}

function MemoryRow({ memory, subject }: MemoryRowProps) {
  const { t } = useTranslation("memory");
  const deeds = useMemoryDeeds(memory);
  const { contact, by } = memory;
  const note = personNote(memory);
  return (
    <div className="group/row flex min-h-10 items-center gap-3 rounded-lg px-3 focus-within:bg-surface-hover hover:bg-surface-hover">
      <div className="min-w-0 flex-1 py-2.25">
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
      </div>
      <span className="flex shrink-0 self-start pt-1 pointer-fine:opacity-0 pointer-fine:group-focus-within/row:opacity-100 pointer-fine:group-hover/row:opacity-100">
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
