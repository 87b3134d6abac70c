/*
 * Lists what members did, page by page, with bursts folded. useCircleActivityPages supplies the
 * loaded entries and their state, and foldCircleActivity groups them anew on each render, so a
 * burst can grow as entries arrive. Which bursts are open is therefore kept as entry ids and not
 * as groups, which don't outlast a render.
 */
import { useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import { focusRingClass } from "~/client/ui/classes";
import { ListPlaceholder } from "~/client/ui/list-placeholder";
import { LoadError } from "~/client/ui/load-error";
import { SettingsGroup } from "~/client/ui/settings-layout";
import { type CircleActivityItem, useCircleActivityPages } from "../circle-api";
import { CircleActivityFold } from "./activity-fold";
import { foldCircleActivity } from "./activity-folds";
import { CircleActivityLine } from "./activity-line";

/** What members did in the user's space. */
export function CircleActivityLog() {
  const { t } = useTranslation("circle");
  return (
    <SettingsGroup label={t("activity.group")}>
      <ActivityList />
    </SettingsGroup>
  );
}

function ActivityList() {
  const { t } = useTranslation("circle");
  // "error" replaces the list and offers a retry, while "partial" keeps the lines already loaded
  // and puts a message under them.
  const { state, items, hasMore, isLoadingMore, loadMore, retry } = useCircleActivityPages();
  // Stands before the early returns, because hooks must run in the same order on each render.
  const { isOpen, setOpen } = useOpenBursts();
  if (state === "loading") return <ListPlaceholder label={t("activity.group")} />;
  if (state === "error") return <LoadError title={t("activity.loadFailed")} onRetry={retry} />;
  if (items.length === 0) return <p className="py-2 text-muted">{t("activity.empty")}</p>;
  return (
    <div tabIndex={-1} className={focusRingClass}>
      <ol>
        {foldCircleActivity(items).map(({ item, burst }) =>
          burst ? (
            // Its newest line changes while the burst goes on.
            <CircleActivityFold
              key={burst.at(-1)?.id}
              burst={burst}
              isOpen={isOpen(burst)}
              onOpenChange={(opens) => setOpen(burst, opens)}
            />
          ) : (
            <CircleActivityLine key={item.id} item={item} />
          ),
        )}
      </ol>
      {state === "partial" && <FormAlert message={t("activity.loadMoreFailed")} />}
      {hasMore && (
        <Button variant="outline" size="sm" className="mt-3" busy={isLoadingMore} onClick={loadMore}>
          {t("activity.loadMore")}
        </Button>
      )}
    </div>
  );
}

type Burst = readonly CircleActivityItem[];

/** Which bursts the user has opened. One that grows, at either end, stays open by the lines that it had. */
function useOpenBursts() {
  const [openLines, setOpenLines] = useState<readonly string[]>([]);
  return {
    // One known id is enough. If b to g were opened and a newer a joins them, the burst a to g is
    // still open through b.
    isOpen: (burst: Burst) => burst.some(({ id }) => openLines.includes(id)),
    setOpen(burst: Burst, opens: boolean) {
      const ids = burst.map(({ id }) => id);
      // The burst's ids are taken out first and put back only on opening, so none is stored twice.
      // With [a, x] stored and the burst [a, b], opening gives [x, a, b] and closing gives [x].
      setOpenLines((lines) => [...lines.filter((id) => !ids.includes(id)), ...(opens ? ids : [])]);
    },
  };
}
