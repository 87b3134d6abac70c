/*
 * Shows the user's own off-limits entries in a settings group, with a button that opens the dialog
 * for adding one. The outer component holds nothing but whether that dialog is open. The inner
 * list fetches the entries, picks between placeholder, error, empty text and rows, and hands each
 * row a removal bound to its id.
 */
import { Plus } from "lucide-react";
import { useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { focusRingClass } from "~/client/ui/classes";
import { ListPlaceholder } from "~/client/ui/list-placeholder";
import { LoadError } from "~/client/ui/load-error";
import { SettingsGroup } from "~/client/ui/settings-layout";
import { AddOffLimitsDialog } from "../add/add-off-limits-dialog";
import { sortOffLimitsNewestFirst } from "../entries/looks";
import { useOwnOffLimits } from "../entries/use-off-limits";
import { useOffLimitsChanges } from "../entries/use-off-limits-changes";
import { OffLimitsRow } from "./off-limits-row";

export function OffLimitsSettingsGroup() {
  const { t } = useTranslation("offLimits");
  const [isAdding, setAdding] = useState(false);
  return (
    <>
      <p className="mb-5 text-pretty text-muted text-subtitle">{t("settings.explainer")}</p>
      <SettingsGroup
        label={t("settings.group")}
        action={
          <Button variant="outline" size="sm" onClick={() => setAdding(true)}>
            <Plus aria-hidden />
            {t("settings.add")}
          </Button>
        }
      >
        <OffLimitsList />
      </SettingsGroup>
      <AddOffLimitsDialog open={isAdding} tab="chat" onClose={() => setAdding(false)} />
    </>
  );
}

function OffLimitsList() {
  const { t } = useTranslation("offLimits");
  const { entries, query } = useOwnOffLimits();
  // One removal state serves the whole list: while a removal runs, the buttons of all rows are
  // disabled, not just the pressed one.
  const { remove, isRemoving } = useOffLimitsChanges();
  // Tests for missing data before looking at the error, so entries that are already there stay
  // visible when a later fetch fails. An empty array is truthy and passes on to the empty text
  // below.
  if (!entries) {
    return query.isError ? (
      <LoadError title={t("settings.loadFailed")} onRetry={() => void query.refetch()} />
    ) : (
      <ListPlaceholder label={t("settings.group")} leadingClassName="size-5" />
    );
  }
  return (
    <div tabIndex={-1} className={focusRingClass}>
      {entries.length === 0 ? (
        <p className="py-2 text-muted">{t("settings.empty")}</p>
      ) : (
        <ul>
          {sortOffLimitsNewestFirst(entries).map((entry) => (
            <OffLimitsRow
              key={entry.id}
              entry={entry}
              isDisabled={isRemoving}
              onRemove={() => remove(entry.id)}
            />
          ))}
        </ul>
      )}
    </div>
  );
}
