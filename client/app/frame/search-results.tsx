/*
 * Draws the groups of a search as one listbox, with a retry row for a source that failed and a row
 * per hit for the others. The highlight is owned by the caller: it comes in as an option string,
 * each row compares its own option with it, and pointer moves are reported back through onPointAt.
 * Rows stay out of the tab order and don't take the focus on a mouse press, so the keyboard
 * remains with the search field.
 */
import { type LucideIcon, RotateCw } from "lucide-react";
import { Fragment, type ReactNode } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "~/client/ui/classes";
import { ForeignText } from "~/client/ui/foreign-text";
import { menuLabelClass, menuRowClass } from "~/client/ui/menu-look";
import { type SearchHit, searchSources } from "./search-sources";
import type { SearchGroup } from "./use-global-search";
import { retryOption } from "./use-highlight";

interface SearchResultsProps {
  id: string;
  groups: readonly SearchGroup[];
  /**
   * An option is either the key of a hit or the retryOption of a failed source. It is undefined
   * while nothing can be taken.
   */
  highlighted: string | undefined;
  onPointAt: (option: string) => void;
  onOpenHit: (hit: SearchHit) => void;
}

/**
 * The element id of an option's row. The parts are joined without a separator, so list "s" and
 * option "mail-7" give "smail-7"; code that looks for a row by its id has to build it here too.
 */
export const rowId = (listId: string, option: string) => `${listId}${option}`;

/** What was found, by the place where it was. */
export function SearchResults({ id, groups, highlighted, onPointAt, onOpenHit }: SearchResultsProps) {
  const { t } = useTranslation("common");
  // The option strings must equal those that useHighlight builds, or no row would match the
  // highlight.
  const rowProps = (option: string) => ({
    id: rowId(id, option),
    isHighlighted: option === highlighted,
    onPointAt: () => onPointAt(option),
  });
  // A group without hits gets no heading unless it failed, since its retry row must still be
  // reachable.
  return (
    <div
      id={id}
      role="listbox"
      aria-label={t("search.title")}
      className="min-h-0 overflow-y-auto overscroll-contain not-empty:p-1.5"
    >
      {groups
        .filter(({ state, hits }) => state === "failed" || hits.length > 0)
        .map(({ kind, state, hits, retry }) => (
          // biome-ignore lint/a11y/useSemanticElements: a fieldset would be no part of the list.
          <div key={kind} role="group" aria-label={t(searchSources[kind].labelKey)}>
            <p aria-hidden className={menuLabelClass}>
              {t(searchSources[kind].labelKey)}
            </p>
            {state === "failed" ? (
              <SearchRow icon={RotateCw} onTake={retry} {...rowProps(retryOption(kind))}>
                <span className="flex w-full justify-between gap-3 text-muted">
                  {t("search.failed")}
                  <span className="font-medium text-foreground">{t("errors:common.retry")}</span>
                </span>
              </SearchRow>
            ) : (
              hits.map((hit) => (
                <SearchRow
                  key={hit.key}
                  icon={searchSources[kind].icon}
                  isOutdated={state === "waiting"}
                  onTake={() => onOpenHit(hit)}
                  {...rowProps(hit.key)}
                >
                  <ForeignText className="font-medium text-row-title">{hit.title}</ForeignText>
                  {hit.details && <Details texts={hit.details} />}
                </SearchRow>
              ))
            )}
          </div>
        ))}
    </div>
  );
}

/** Each text runs in its own direction, and the last one is cut. */
function Details({ texts }: { texts: readonly string[] }) {
  // Empty texts are dropped before the separators are placed, so ["", "Hello"] shows no leading
  // dot. Of two full texts, the first takes at most half of the width and doesn't shrink, and the
  // second gets the rest.
  return (
    <span className="flex max-w-full text-muted text-subtitle">
      {texts.filter(Boolean).map((text, index) => (
        <Fragment key={text}>
          {index > 0 && <span className="whitespace-pre"> · </span>}
          <ForeignText className={index < texts.length - 1 ? "max-w-1/2 shrink-0" : ""}>{text}</ForeignText>
        </Fragment>
      ))}
    </span>
  );
}

interface SearchRowProps {
  id: string;
  icon: LucideIcon;
  isHighlighted: boolean;
  /**
   * Set while the hits belong to an older text. It disables the button, so a click can't open such
   * a hit.
   */
  isOutdated?: boolean;
  onPointAt: () => void;
  onTake: () => void;
  children: ReactNode;
}

function SearchRow({
  id,
  icon: Icon,
  isHighlighted,
  isOutdated,
  onPointAt,
  onTake,
  children,
}: SearchRowProps) {
  // The highlight follows pointer moves, so it takes a real motion to change it. The data
  // attribute is left out entirely when false, whereas aria-selected is written either way.
  return (
    <button
      type="button"
      id={id}
      role="option"
      tabIndex={-1}
      aria-selected={isHighlighted}
      data-highlighted={isHighlighted || undefined}
      disabled={isOutdated}
      onPointerMove={onPointAt}
      // The focus stays in the field.
      onMouseDown={(event) => event.preventDefault()}
      onClick={onTake}
      className={mergeClasses(menuRowClass, rowClass)}
    >
      <Icon aria-hidden className="size-4.5 text-faint" strokeWidth={1.75} />
      <span className="flex min-w-0 flex-1 flex-col items-start">{children}</span>
    </button>
  );
}

/** Hits of an older text fade only when the new ones take long, so that the list is calm while one types. */
const rowClass =
  "scroll-mt-8 gap-3 py-2 text-start transition-opacity disabled:opacity-50 disabled:delay-500";
