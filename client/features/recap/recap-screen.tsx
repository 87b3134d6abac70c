/*
 * Shows one month's recap, as a story or as a page of figures. The address names the month and the
 * view, the month picks the query, and the answer decides between story, figures, a missing recap,
 * an error and a placeholder. A recap in hand is tested before the error, so a failed refetch
 * doesn't take away figures that are already shown. The handlers mostly write to the address, and
 * the next render follows from it.
 */
import { CalendarOff } from "lucide-react";
import { useEffect, useRef, useState } from "react";
import { errorMessageKey } from "~/client/api/error-texts";
import { useTranslation } from "~/client/i18n/use-translation";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { Button } from "~/client/ui/button";
import { ContentShell } from "~/client/ui/content-shell";
import { EmptyMessage } from "~/client/ui/empty-state";
import { LoadError } from "~/client/ui/load-error";
import { PageHeader } from "~/client/ui/page-header";
import { Skeleton } from "~/client/ui/skeleton";
import { MonthPicker } from "./page/month-picker";
import { RecapLight } from "./page/recap-light";
import { RecapSummary } from "./page/recap-summary";
import { buildRecapTiles, type RecapStat } from "./page/recap-tiles";
import { TileGrid } from "./page/tile-grid";
import { TileItems } from "./page/tile-items";
import { TipPanel } from "./page/tip-panel";
import { useRecapAddress } from "./page/use-recap-address";
import { isRecapUnavailable, type Recap, useMarkRecapSeen, useRecapMonth } from "./recap-api";
import "./recap.css";

const WrappedPlayer = lazyLayer(
  ["recap", "settings"],
  async () => (await import("./story/wrapped-player")).WrappedPlayer,
);

/** What the assistant did in a month. */
export function RecapScreen() {
  const { t } = useTranslation("recap");
  const { month, wantsPage, setMonth, closeStory, changeSetting } = useRecapAddress();
  const { data: recap, error, refetch } = useRecapMonth(month);
  useMarkOpened(recap);
  // Closing the story writes the page view into the address, which makes this undefined and brings
  // up the figures. Choosing another month clears the view, so that month's story can open.
  const story = recap?.wrapped && !wantsPage ? recap : undefined;
  return (
    <>
      <RecapLight />
      <PageHeader title={t("title")} actions={recap && <MonthPicker recap={recap} onChange={setMonth} />} />
      <ContentShell wide>
        {story ? (
          <Placeholder />
        ) : recap ? (
          <RecapFigures key={recap.month} recap={recap} />
        ) : isRecapUnavailable(error) ? (
          <Unavailable onLatest={month ? () => setMonth() : undefined} />
        ) : error ? (
          <RecapError error={error} onRetry={() => void refetch()} />
        ) : (
          <Placeholder />
        )}
      </ContentShell>
      {story && (
        <WrappedPlayer key={story.month} recap={story} onClose={closeStory} onChangeSetting={changeSetting} />
      )}
    </>
  );
}

function RecapFigures({ recap }: { recap: Recap }) {
  // Holds the id and not the tile, so an open tile shows fresh data after a refetch and closes if
  // its count drops to 0. The key on the month resets it when the month changes.
  const [openId, setOpenId] = useState<RecapStat | null>(null);
  const tiles = buildRecapTiles(recap.lines).filter(({ count }) => count > 0);
  return (
    <div className="relative">
      <RecapSummary recap={recap} />
      <TileGrid tiles={tiles} onOpen={setOpenId} />
      <TipPanel recap={recap} />
      <TileItems
        tile={tiles.find(({ id }) => id === openId)}
        timeZone={recap.timezone}
        onClose={() => setOpenId(null)}
      />
    </div>
  );
}

/** Notes once that a month which is over has been looked at. */
function useMarkOpened(recap: Recap | undefined) {
  const { mutate: mark } = useMarkRecapSeen();
  // Remembers months already sent while the screen is mounted: going to another month and back
  // before `opened_at` arrives sends no second mark.
  const marked = useRef(new Set<string>());
  // A plain string, so a refetch that yields a new recap object doesn't run the effect again.
  const month = recap?.complete && !recap.opened_at ? recap.month : undefined;
  useEffect(() => {
    if (!month || marked.current.has(month)) return;
    marked.current.add(month);
    mark({ month, how: "opened" });
  }, [month, mark]);
}

/**
 * The button needs a month in the address; without one the latest was already asked for.
 */
function Unavailable({ onLatest }: { onLatest?: () => void }) {
  const { t } = useTranslation("recap");
  return (
    <EmptyMessage icon={CalendarOff} title={t("unavailable.title")}>
      {onLatest && (
        <Button variant="outline" size="sm" onClick={onLatest}>
          {t("unavailable.latest")}
        </Button>
      )}
    </EmptyMessage>
  );
}

function RecapError({ error, onRetry }: { error: unknown; onRetry: () => void }) {
  const { t } = useTranslation("recap");
  return <LoadError title={t("error")} description={t(errorMessageKey(error))} onRetry={onRetry} />;
}

function Placeholder() {
  return (
    <div aria-busy="true" className="flex flex-col gap-8 pt-2 md:pt-5">
      <Skeleton className="h-32 w-72 md:h-52" />
      <Skeleton className="h-80" />
    </div>
  );
}
