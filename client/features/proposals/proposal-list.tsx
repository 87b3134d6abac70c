/*
 * Loads the recent proposals and shows them in two groups, those waiting for the user above those
 * that are finished. The outer component settles the cases without a list: a failed first load,
 * loading and empty. Only a list with something in it reaches the inner component, which splits it
 * and draws a card of the fitting sort for each entry. The surface decides whether the heading is
 * visible or left to screen readers.
 */
import type { ReactNode } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { useSurface } from "~/client/shared/surface";
import { mergeClasses } from "~/client/ui/classes";
import { LoadError } from "~/client/ui/load-error";
import { ClearAllControl } from "./clear-all-control";
import { ProposalCard } from "./proposal-card";
import { ProposalDoneCard } from "./proposal-done-card";
import { type Proposal, splitProposals, useRecentProposals } from "./proposals-api";
import { SteadyCards } from "./steady-cards";

interface ProposalListProps {
  /**
   * What to show in place of the list is left to the caller; without these props nothing is drawn.
   */
  loading?: ReactNode;
  empty?: ReactNode;
}

/** What waits for the user, and what was finished lately. */
export function ProposalList({ loading, empty }: ProposalListProps) {
  const { t } = useTranslation("feed");
  // isLoadingError is set only when the first load failed. A later refetch that fails leaves the
  // cards already read on screen.
  const { data, isLoadingError, refetch } = useRecentProposals();
  if (isLoadingError) {
    return (
      <LoadError
        title={t("proactivity.proposals.loadError.title")}
        description={t("proactivity.proposals.loadError.description")}
        onRetry={() => void refetch()}
      />
    );
  }
  // No data yet and an empty list are different cases, so this check has to come before the length
  // is read.
  if (!data) return loading;
  if (data.length === 0) return empty;
  return (
    <SteadyCards>
      <Proposals list={data} />
    </SteadyCards>
  );
}

function Proposals({ list }: { list: readonly Proposal[] }) {
  const { t } = useTranslation("feed");
  const { proposalSectionLabel } = useSurface();
  // Either group may be empty. The finished section is left out when it has no cards, and gets its
  // top margin only when waiting cards stand above it. The control that clears all is given the
  // waiting cards alone, and is there only with the visible heading.
  const { waiting, done } = splitProposals(list);
  // Scroll anchoring is off here, so the browser doesn't pick a card as its anchor and shift the
  // page when cards above it come or go. Only the first waiting card carries data-first-card, as
  // undefined drops the attribute from the others.
  return (
    <section aria-label={t("proactivity.proposals.title")} className="[overflow-anchor:none]">
      {proposalSectionLabel ? (
        <header className="flex min-h-8.5 items-center justify-between pb-2 ps-4">
          <h2 className="font-medium text-muted text-subtitle">{t("proactivity.proposals.title")}</h2>
          <ClearAllControl waiting={waiting} />
        </header>
      ) : (
        <h2 className="sr-only">{t("proactivity.proposals.title")}</h2>
      )}
      <ul className="flex flex-col gap-2">
        {waiting.map((proposal, place) => (
          <li key={proposal.id} data-first-card={place === 0 || undefined}>
            <ProposalCard proposal={proposal} />
          </li>
        ))}
      </ul>
      {done.length > 0 && (
        <section
          aria-label={t("proactivity.proposals.done.title")}
          className={mergeClasses(waiting.length > 0 && "mt-6")}
        >
          <h3 className="pb-2 ps-4 font-medium text-faint text-xs">
            {t("proactivity.proposals.done.title")}
          </h3>
          <ul className="flex flex-col gap-2">
            {done.map((proposal) => (
              <li key={proposal.id}>
                <ProposalDoneCard proposal={proposal} />
              </li>
            ))}
          </ul>
        </section>
      )}
    </section>
  );
}
