/*
 * Joins the fixed list of providers with the records from the server and the connect flows in
 * progress, and sorts the result into the groups that the screen shows. A card is made for each
 * provider first, and the category filters afterwards, so dialogs can find a provider outside the
 * chosen category.
 */
import { useConnectionList } from "../connections-api";
import type { ConnectFlow } from "../flow/use-connect-flow";
import { allIntegrationsCategory, type IntegrationCategory, integrationProviders } from "../providers";
import { isStillToCome, providerCardState } from "./provider-card";
import { upcomingProviders } from "./upcoming-providers";

export type Sources = ReturnType<typeof useSources>;

/** The sources of a category, by how they stand. */
export function useSources(category: IntegrationCategory, { flowFor }: ConnectFlow) {
  const { data, isError, refetch } = useConnectionList();
  // Undefined while the list is loading and for a provider without a record; the card's state is
  // worked out in both cases.
  const recordOf = (id: string) => data?.items.find(({ provider }) => provider === id);
  const cards = integrationProviders.map((row) => ({
    row,
    state: providerCardState(recordOf(row.id), flowFor(row.id), row),
  }));
  const isShown = (source: { category: IntegrationCategory }) =>
    category === allIntegrationsCategory || source.category === category;
  const shown = cards.filter(({ row }) => isShown(row));
  const upcoming = upcomingProviders.filter(isShown);
  const total = shown.length + upcoming.length;
  // Data is asked about before the error, so a failed refresh leaves the earlier list on screen.
  // "error" is for a failure with nothing to show. With data, a total of 0 gives "noMatches".
  return {
    state: data ? (total > 0 ? "ready" : "noMatches") : isError ? "error" : "pending",
    retry: () => void refetch(),
    connected: shown.flatMap(({ row, state }) => (state.kind === "connected" ? { row, state } : [])),
    available: shown.filter(({ state }) => state.kind !== "connected" && !isStillToCome(state)),
    soon: shown.filter(({ state }) => isStillToCome(state)),
    upcoming,
    total,
    /** Of every category. */
    cards,
  } as const;
}
