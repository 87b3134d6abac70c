/*
 * Draws the toolbar of the memory page: categories, search, views and, where it is allowed, the
 * button that clears everything. Category, view and query have no state here: the controls write
 * them to the address, and what is marked or filled in follows from it. Only whether the search
 * field is open is kept locally. The clearing button merely asks, and whoever passes `clearing`
 * decides what happens next.
 */
import { LayoutGrid, List, type LucideIcon, Orbit, Search, Trash2, X } from "lucide-react";
import { useRef, useState } from "react";
import { flushSync } from "react-dom";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "~/client/ui/classes";
import { IconButton } from "~/client/ui/icon-button";
import { NavPill } from "~/client/ui/nav-pill";
import { QueryField } from "~/client/ui/query-field";
import { SwitchBar, ToolLine } from "~/client/ui/tool-line";
import { CategoryDot } from "../entries/category-look";
import { MEMORY_CATEGORIES } from "../memory-api";
import { MEMORY_VIEWS, type MemoryView } from "../memory-params";
import { useMemoryAddress } from "./memory-address";

/**
 * As a `Record` over all views it no longer compiles when a view is added without an icon.
 */
const viewIcons: Record<MemoryView, LucideIcon> = { board: LayoutGrid, list: List, map: Orbit };

interface MemoryToolsProps {
  view: MemoryView;
  /** Left out where nothing may be cleared. */
  clearing?: { isPossible: boolean; isRunning: boolean; onAsk: () => void };
}

/** What narrows the memory, and how it is shown. */
export function MemoryTools({ view, clearing }: MemoryToolsProps) {
  const { t } = useTranslation("memory");
  // The view comes as a prop with its default filled in, but the category is read here as it
  // stands, with undefined meaning all of them.
  const { address, show } = useMemoryAddress();
  const floats = view === "map";
  return (
    <ToolLine
      filters={
        <SwitchBar label={t("filter.label")} floats={floats} bleeds>
          <NavPill active={!address.category} onClick={() => show({ category: undefined })}>
            {t("filter.all")}
          </NavPill>
          {MEMORY_CATEGORIES.map((category) => (
            <NavPill key={category} active={address.category === category} onClick={() => show({ category })}>
              <CategoryDot category={category} />
              {t(`categories.${category}`)}
            </NavPill>
          ))}
        </SwitchBar>
      }
    >
      <MemorySearch />
      <div className="max-md:ms-auto">
        <SwitchBar label={t("view.label")} floats={floats}>
          {MEMORY_VIEWS.map((option) => {
            const Icon = viewIcons[option];
            // The pill shows nothing but an icon that screen readers skip, so this has to serve as
            // its label and its tooltip.
            const name = t(`view.${option}`);
            return (
              <NavPill
                key={option}
                active={option === view}
                aria-label={name}
                title={name}
                onClick={() => show({ view: option === "board" ? undefined : option })}
              >
                <Icon aria-hidden />
              </NavPill>
            );
          })}
        </SwitchBar>
      </div>
      {clearing && (
        <IconButton
          icon={Trash2}
          variant="ghost"
          size="icon-md"
          className="text-muted max-md:-me-2"
          label={t("actions.clearAll")}
          title={t("actions.clearAll")}
          disabled={!clearing.isPossible}
          busy={clearing.isRunning}
          onClick={clearing.onAsk}
        />
      )}
    </ToolLine>
  );
}

/** A field behind its icon. What is searched for keeps it open. */
function MemorySearch() {
  const { t } = useTranslation("memory");
  const { address, show } = useMemoryAddress();
  // The address decides this for the first render only: with `?q=tea` the field starts open,
  // without a query closed. From then on `toggle` alone changes it.
  const [isOpen, setOpen] = useState(address.q !== undefined);
  const field = useRef<HTMLInputElement>(null);
  const label = t("searchPlaceholder");

  function toggle() {
    // An inert element can't take the focus. `flushSync` renders the opened field at once, so that
    // `focus` below finds it without `inert`; an ordinary update would come too late.
    flushSync(() => setOpen(!isOpen));
    // `isOpen` is still the value from before the click. If the field was open, its query goes
    // with it, or a hidden text would go on narrowing the list.
    if (isOpen) show({ q: undefined });
    else field.current?.focus();
  }

  // The field stays mounted while closed, so that its width can change smoothly and `toggle` has
  // something to focus; `inert` keeps the Tab key out of it meanwhile. An emptied field writes
  // undefined, because the schema takes no empty query.
  return (
    <>
      <IconButton
        icon={isOpen ? X : Search}
        variant="ghost"
        size="icon-md"
        className="text-muted max-md:-ms-2"
        label={label}
        pressed={isOpen}
        onClick={toggle}
      />
      <div
        inert={!isOpen}
        className={mergeClasses(
          "min-w-0 overflow-clip rounded-lg transition-[width,opacity] duration-base",
          // On a laptop it takes what the categories leave, so that they stay beside it.
          isOpen ? "w-56 opacity-100 xl:w-[clamp(8.5rem,100vw-71.5rem,14rem)]" : "w-0 opacity-0",
        )}
      >
        <QueryField
          ref={field}
          // The button beside it empties it as well.
          className="[&_::-webkit-search-cancel-button]:hidden"
          label={label}
          query={address.q ?? ""}
          onQueryChange={(q) => show({ q: q || undefined })}
        />
      </div>
    </>
  );
}
