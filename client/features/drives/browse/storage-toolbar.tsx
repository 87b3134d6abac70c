/*
 * Renders the tools for the drives: the provider filter, the switch between list and tiles, the
 * search field and the refresh button. Provider and search text live in the address, read through
 * useStorageAddress and written through useChangeAddress, so neither is passed in or out as a
 * prop. The view and the refreshing state belong to the caller, which hears of presses through
 * onViewChange and onRefresh.
 */
import { LayoutGrid, List, RefreshCw } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { IconButton } from "~/client/ui/icon-button";
import { NavPill } from "~/client/ui/nav-pill";
import { QueryField } from "~/client/ui/query-field";
import { SwitchBar, ToolLine } from "~/client/ui/tool-line";
import { STORAGE_PROVIDER_ALL, STORAGE_PROVIDER_FILTERS, type StorageProvider } from "../storage-params";
import { useStorageAddress } from "./use-storage-address";
import { STORAGE_VIEWS, type StorageView } from "./use-storage-view";

/**
 * Looked up by the entries of STORAGE_VIEWS, so a new view needs its icon here.
 */
const viewIcons = { list: List, tiles: LayoutGrid };

interface StorageToolbarProps {
  /** Whether a drive can't be chosen. */
  isClosed: (provider: StorageProvider) => boolean;
  view: StorageView;
  onViewChange: (view: StorageView) => void;
  isRefreshing: boolean;
  onRefresh: () => void;
}

export function StorageToolbar({
  isClosed,
  view,
  onViewChange,
  isRefreshing,
  onRefresh,
}: StorageToolbarProps) {
  const { t } = useTranslation("storage");
  const { provider, q } = useStorageAddress();
  const show = useChangeAddress();
  // A change of provider also drops the folder, since a folder belongs to one drive. The choice of
  // all drives is written as no provider and is never disabled, so there is a way back when every
  // drive is closed. An emptied search likewise becomes undefined, which makes it the same as no
  // search.
  return (
    <ToolLine
      filters={
        <SwitchBar label={t("toolbar.providerLabel")} bleeds>
          {STORAGE_PROVIDER_FILTERS.map((option) => (
            <NavPill
              key={option}
              active={option === provider}
              disabled={option !== STORAGE_PROVIDER_ALL && isClosed(option)}
              onClick={() =>
                show({ provider: option === STORAGE_PROVIDER_ALL ? undefined : option, folder: undefined })
              }
            >
              {t(`providers.${option}`)}
            </NavPill>
          ))}
        </SwitchBar>
      }
    >
      <SwitchBar label={t("view.label")}>
        {STORAGE_VIEWS.map((option) => {
          // The pill shows nothing but this icon, which is hidden from screen readers, so its name
          // has to come from the aria-label.
          const Icon = viewIcons[option];
          return (
            <NavPill
              key={option}
              active={option === view}
              aria-label={t(`view.${option}`)}
              title={t(`view.${option}`)}
              onClick={() => onViewChange(option)}
            >
              <Icon aria-hidden />
            </NavPill>
          );
        })}
      </SwitchBar>
      <QueryField
        label={t("toolbar.search")}
        title={t("toolbar.searchHint")}
        className="rounded-xl text-subtitle max-md:flex-1 md:w-60"
        query={q}
        onQueryChange={(query) => show({ q: query || undefined })}
      />
      <IconButton
        icon={RefreshCw}
        variant="ghost"
        size="icon-md"
        className="text-muted"
        label={t("toolbar.refresh")}
        busy={isRefreshing}
        onClick={onRefresh}
      />
    </ToolLine>
  );
}
