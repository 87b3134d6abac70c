import { useTranslation } from "~/client/i18n/use-translation";
import { LeavesInYourName } from "../card/card-frame";
import { isQuiet } from "../insight/insight";
import type { ProposalCardModel } from "../proposal/use-proposal-card";

export type ProposalDraftModel = ReturnType<typeof useProposalDraft>;

/** What a card would send or write into a calendar, and whether it is being changed. */
export function useProposalDraft({ reply, insight }: ProposalCardModel) {
  return {
    isShown: reply !== undefined && !isQuiet(insight),
    /** A form with buttons of its own has taken the place of the card's. */
    isFormOpen: false,
    /** Absent where nothing can be changed. */
    startEditing: undefined as (() => void) | undefined,
  };
}

interface ProposalDraftAreaProps {
  card: ProposalCardModel;
  draft: ProposalDraftModel;
}

export function ProposalDraftArea({ card: { reply } }: ProposalDraftAreaProps) {
  const { t } = useTranslation("feed");
  return (
    <LeavesInYourName caption={t("proactivity.proposals.draftTo", { to: reply?.to ?? "" })}>
      <p className="wrap-anywhere mt-0.5 whitespace-pre-wrap text-subtitle leading-normal">
        <bdi>{reply?.body}</bdi>
      </p>
    </LeavesInYourName>
  );
}
