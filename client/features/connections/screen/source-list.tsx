/*
 * Draws the body of the connections screen from the state that the sources are in. Waiting,
 * failure and an empty category each return early with a view of their own; what remains is the
 * ready state, with its figures and up to three sections. Presses in the rows don't change
 * anything here: they go to the shared dialog state, either through connect, which picks a dialog
 * by the provider's state, or through open with a dialog already chosen.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { EmptyMessage } from "~/client/ui/empty-state";
import { LoadError } from "~/client/ui/load-error";
import { Skeleton } from "~/client/ui/skeleton";
import { SourceGrid, SourceSection } from "../source-section";
import { ConnectedProviderRow } from "./connected-provider";
import { ProviderRow } from "./provider-row";
import { SourceStats } from "./source-stats";
import { UpcomingProviderRow } from "./upcoming-provider";
import type { SourceDialogs } from "./use-source-dialogs";
import type { Sources } from "./use-sources";

interface SourceListProps {
  sources: Sources;
  dialogs: SourceDialogs;
  /**
   * Called from the empty view, to lead out of a category that has no sources.
   */
  onShowAll: () => void;
}

/** The accounts of a category, by what can be done about them. */
export function SourceList(props: SourceListProps) {
  return (
    <div tabIndex={-1} className="flex flex-col gap-7 outline-none">
      <SourceGroups {...props} />
    </div>
  );
}

function SourceGroups({ sources, dialogs, onShowAll }: SourceListProps) {
  const { t } = useTranslation("integrations");
  // The sources hold cards even before the list has arrived, built without any record. Drawing
  // them now would show connected accounts as if they weren't, so the placeholder has to come
  // first.
  if (sources.state === "pending") return <SourcePlaceholder />;
  if (sources.state === "error") {
    return (
      <LoadError
        title={t("loadError.title")}
        description={t("loadError.description")}
        onRetry={sources.retry}
      />
    );
  }
  // Means that the category has neither providers nor announced services. Having connected nothing
  // is a different case and still shows the sections.
  if (sources.state === "noMatches") {
    return (
      <EmptyMessage title={t("empty.noMatchesTitle")} description={t("empty.noMatchesBody")}>
        <Button variant="outline" size="sm" onClick={onShowAll}>
          {t("empty.showAll")}
        </Button>
      </EmptyMessage>
    );
  }
  const { connected, available, soon, upcoming, total } = sources;
  // Rows of providers go through connect, which finds the card by id and opens the "soon" dialog
  // where that fits. Announced services aren't among the cards, so their rows open that dialog
  // directly with themselves as the source.
  const { open, connect } = dialogs;
  // Two lists share the last section, so their lengths are added: 1 provider and 4 announced
  // services make 5. Their items also share one list element below, so an id must not occur in
  // both.
  const counts = {
    connected: connected.length,
    available: available.length,
    soon: soon.length + upcoming.length,
  };
  // A section without sources is left out with its title, while the figures above show all three
  // groups, zeros included. The last grid uses small columns if it holds nothing but announced
  // services; one provider row among them is enough for the wider columns.
  return (
    <>
      <SourceStats counts={counts} total={total} />
      {counts.connected > 0 && (
        <SourceSection title={t("sections.connected")} count={counts.connected}>
          <SourceGrid of="cards">
            {connected.map(({ row, state }) => (
              <li key={row.id}>
                <ConnectedProviderRow
                  row={row}
                  state={state}
                  onDetails={(providerId) => open({ kind: "details", providerId })}
                  onDisconnect={(providerId) => open({ kind: "disconnect", providerId })}
                />
              </li>
            ))}
          </SourceGrid>
        </SourceSection>
      )}
      {counts.available > 0 && (
        <SourceSection title={t("sections.available")} count={counts.available}>
          <SourceGrid of="rows">
            {available.map(({ row, state }) => (
              <li key={row.id}>
                <ProviderRow row={row} state={state} onConnect={connect} />
              </li>
            ))}
          </SourceGrid>
        </SourceSection>
      )}
      {counts.soon > 0 && (
        <SourceSection title={t("sections.soon")} count={counts.soon}>
          <SourceGrid of={soon.length > 0 ? "rows" : "small"}>
            {soon.map(({ row, state }) => (
              <li key={row.id}>
                <ProviderRow row={row} state={state} onConnect={connect} />
              </li>
            ))}
            {upcoming.map((row) => (
              <li key={row.id}>
                <UpcomingProviderRow row={row} onOpen={() => open({ kind: "soon", source: row })} />
              </li>
            ))}
          </SourceGrid>
        </SourceSection>
      )}
    </>
  );
}

/**
 * Follows the page's layout from top to bottom: the figures, the tall cards, then the lower rows.
 * It is hidden from screen readers, as it has nothing to say.
 */
const SourcePlaceholder = () => (
  <div aria-hidden className="flex flex-col gap-7">
    <SkeletonRow count={3} className="h-10" />
    <SkeletonRow count={3} className="h-50" />
    <SkeletonRow count={4} className="h-integration-row" />
  </div>
);

/**
 * From the md breakpoint up there are three columns, so a count of 4 wraps to a second line with
 * one block. Below it the blocks stand in a single column.
 */
const SkeletonRow = ({ count, className }: { count: number; className: string }) => (
  <div className="grid gap-3 md:grid-cols-3">
    {Array.from({ length: count }, (_, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: they are all alike
      <Skeleton key={index} className={`rounded-2xl ${className}`} />
    ))}
  </div>
);
