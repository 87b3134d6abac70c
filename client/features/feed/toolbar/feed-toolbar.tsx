/*
 * Draws the feed's controls in two parts: the view switch and quick filters, and then the filter
 * popover with the refresh and clear buttons. The chosen filters aren't kept here. They are read
 * from `search`, and changes go out through the writers of useFeedSearchWriters, so the quick
 * buttons and the popover agree as long as both get the same search. Which parts are offered, and
 * with what number, depends on `counts`. useState holds only whether a refresh is running and
 * whether the question before clearing is open.
 */
import { BrushCleaning, Columns3, ListFilter, RefreshCw, Rows3 } from "lucide-react";
import { useState } from "react";
import { showFailure } from "~/client/api/notices";
import { Priority } from "~/client/api/value-sets";
import { formatNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { Button } from "~/client/ui/button";
import { mergeClasses } from "~/client/ui/classes";
import { ConfirmDialog } from "~/client/ui/confirm-dialog";
import { IconButton } from "~/client/ui/icon-button";
import { LabelledField } from "~/client/ui/labelled-field";
import { NavPill, SegmentedGroup } from "~/client/ui/nav-pill";
import { OptionSelect } from "~/client/ui/option-select";
import { Popover, PopoverContent, PopoverTitle, PopoverTrigger } from "~/client/ui/popover";
import { QueryField } from "~/client/ui/query-field";
import {
  countActiveFilters,
  deriveFeedShow,
  FEED_SHOW,
  type FeedSearch,
  type FeedShow,
  useFeedSearchWriters,
} from "../feed-search";
import { useDeleteAllTasks } from "../tasks-api";

/** How many there are of each, null where that can't be told. A part that is left out isn't offered. */
export type FeedCounts = Partial<Record<FeedShow, number | null>>;

interface FeedFiltersProps {
  search: FeedSearch;
  /**
   * The search may leave the view out, so the caller settles on one before it gets here.
   */
  view: NonNullable<FeedSearch["view"]>;
  counts: FeedCounts;
}

/** What switches the feed, beside its title. */
export function FeedFilters({ search, view, counts }: FeedFiltersProps) {
  const { t } = useTranslation("feed");
  const { onViewChange, onShowChange } = useFeedSearchWriters();
  const show = deriveFeedShow(search);
  // Pressing the active filter again leads back to "all": while "awaiting" is shown,
  // toggle("awaiting") asks for "all" and toggle("promises") for "promises". As `show` is a single
  // value, the two buttons are never both pressed.
  const toggle = (wanted: FeedShow) => onShowChange(show === wanted ? "all" : wanted);
  // Undefined and null differ in `counts`: an undefined part gets no button, while null keeps the
  // button without a number. countText then gives false, React renders nothing for it, and
  // `empty:hidden` takes the empty span out of the layout. A count of 0 is a number like any other
  // and is still formatted.
  return (
    <>
      <SegmentedGroup label={t("toolbar.viewLabel")}>
        <NavPill active={view === "grid"} onClick={() => onViewChange("grid")}>
          <Columns3 aria-hidden />
          {t("toolbar.grid")}
        </NavPill>
        <NavPill active={view === "list"} onClick={() => onViewChange("list")}>
          <Rows3 aria-hidden />
          {t("toolbar.list")}
        </NavPill>
      </SegmentedGroup>
      {(["awaiting", "promises"] as const).map(
        (part) =>
          counts[part] !== undefined && (
            <Button
              key={part}
              variant="outline"
              size="sm"
              className="ms-1.5 px-3"
              aria-pressed={show === part}
              onClick={() => toggle(part)}
            >
              {t(`toolbar.${part}Filter`)}
              <span
                className={mergeClasses(
                  "text-xs tabular-nums empty:hidden",
                  part === "awaiting" ? "text-feed-status-awaiting-text" : "text-faint",
                )}
              >
                {countText(counts[part])}
              </span>
            </Button>
          ),
      )}
    </>
  );
}

/** Empty until it is known. */
const countText = (count: number | null | undefined) => typeof count === "number" && formatNumber(count);

interface FeedToolbarActionsProps {
  search: FeedSearch;
  counts: FeedCounts;
  /**
   * The refresh icon spins until this promise settles.
   */
  onRefresh: () => Promise<unknown>;
  /** Whether there is a list that could be cleared. */
  canClearAll: boolean;
}

/**
 * The filters and the refresh are there for everyone, the clear button for the owner alone.
 * `canClearAll` doesn't remove that button but sets its aria-disabled.
 */
export function FeedToolbarActions({ search, counts, onRefresh, canClearAll }: FeedToolbarActionsProps) {
  const { t } = useTranslation("feed");
  const [isRefreshing, setRefreshing] = useState(false);
  const isOwner = useCircleCapability("owner");

  async function refresh() {
    setRefreshing(true);
    // The rejection is swallowed so that the next line runs either way and the icon stops
    // spinning. Nothing about a failed refresh is shown from here.
    await onRefresh().catch(() => undefined);
    setRefreshing(false);
  }

  return (
    <>
      <FeedFilterPopover search={search} counts={counts} />
      <IconButton
        icon={RefreshCw}
        variant="ghost"
        size="icon-sm"
        className="text-muted"
        iconClassName={isRefreshing ? "motion-safe:animate-spin" : undefined}
        label={t("toolbar.refresh")}
        onClick={refresh}
      />
      {isOwner && <ClearFeed disabled={!canClearAll} />}
    </>
  );
}

function FeedFilterPopover({ search, counts }: Pick<FeedToolbarActionsProps, "search" | "counts">) {
  const { t } = useTranslation("feed");
  const { onShowChange, onPriorityChange, onQueryChange } = useFeedSearchWriters();
  // Shown on the trigger, so that active filters are noticed while the popover is closed; at 0 the
  // number is left out.
  const active = countActiveFilters(search);
  const show = deriveFeedShow(search);
  // "All" is offered whatever `counts` holds, each other part only if its entry isn't undefined.
  // The options are pairs of value and label, and `as const` keeps them tuples with literal
  // values. In the priority select "all" stands for an undefined priority, so it is put in for a
  // missing one and turned back into undefined on change. The priority field is left out while
  // promises are shown.
  return (
    <Popover>
      <PopoverTrigger asChild>
        <Button variant="ghost" size="sm" className="px-3 text-muted">
          <ListFilter aria-hidden />
          {t("toolbar.filter")}
          {active > 0 && (
            <span className="text-primary-hover text-xs tabular-nums">{formatNumber(active)}</span>
          )}
        </Button>
      </PopoverTrigger>
      <PopoverContent align="end" aria-label={t("toolbar.filter")} className="gap-4">
        <PopoverTitle>{t("toolbar.filter")}</PopoverTitle>
        <LabelledField label={t("toolbar.showLabel")}>
          {(control) => (
            <OptionSelect
              {...control}
              value={show}
              options={FEED_SHOW.filter((part) => part === "all" || counts[part] !== undefined).map(
                (part) =>
                  [
                    part,
                    <span key={part} className="flex items-center gap-2">
                      {t(part === "all" ? "toolbar.showAll" : `toolbar.${part}Filter`)}
                      {part !== "all" && (
                        <span className="text-faint text-xs tabular-nums">{countText(counts[part])}</span>
                      )}
                    </span>,
                  ] as const,
              )}
              className="w-full"
              onChange={onShowChange}
            />
          )}
        </LabelledField>
        <QueryField
          label={t("toolbar.searchPlaceholder")}
          query={search.q ?? ""}
          onQueryChange={onQueryChange}
        />
        {show !== "promises" && (
          <LabelledField label={t("toolbar.priorityLabel")}>
            {(control) => (
              <OptionSelect
                {...control}
                value={search.priority ?? "all"}
                options={[
                  ["all", t("toolbar.priorityAll")],
                  ...Priority.options.map((priority) => [priority, t(`priority.${priority}`)] as const),
                ]}
                className="w-full"
                onChange={(chosen) => onPriorityChange(chosen === "all" ? undefined : chosen)}
              />
            )}
          </LabelledField>
        )}
      </PopoverContent>
    </Popover>
  );
}

function ClearFeed({ disabled }: { disabled: boolean }) {
  const { t } = useTranslation("feed");
  const [isAsking, setAsking] = useState(false);
  // The dialog is closed before the request is sent, so a failure has to be told by a notice.
  const clearing = useDeleteAllTasks({ mutation: { onError: (error) => showFailure(error) } });
  // The button only opens the question; the deletion starts in onConfirm. Its progress shows on
  // this button through isPending, which is why the dialog gets a constant busy={false}.
  return (
    <>
      <Button
        variant="ghost"
        size="sm"
        className="px-2 text-muted md:px-3"
        aria-label={t("toolbar.clearAll")}
        aria-disabled={disabled}
        busy={clearing.isPending}
        onClick={() => setAsking(true)}
      >
        <BrushCleaning aria-hidden />
        <span className="max-md:hidden">{t("toolbar.clearAll")}</span>
      </Button>
      <ConfirmDialog
        open={isAsking}
        title={t("confirmClearAll.title")}
        cancelLabel={t("confirmClearAll.cancel")}
        confirmLabel={t("confirmClearAll.confirm")}
        busy={false}
        onClose={() => setAsking(false)}
        onConfirm={() => {
          setAsking(false);
          clearing.mutate();
        }}
      >
        {t("confirmClearAll.body")}
      </ConfirmDialog>
    </>
  );
}
