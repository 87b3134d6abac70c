/*
 * Shows a finished card as a row: what became of it, what it was about, who did it, and buttons to
 * open what was kept or to undo. The wording comes from the outcome helpers, which read the
 * proposal's feedback. Undo needs both the card's own offer and the user's rights, and its button
 * is busy while any change of this card is under way. Names of people come from the card itself
 * or, where it names no sender, from the owner of the current space.
 */
import { useMe } from "~/client/api/me";
import { useTranslation } from "~/client/i18n/use-translation";
import { useActiveCircle } from "~/client/shared/circle/active-circle";
import { LastChangedBy } from "~/client/shared/circle/last-changed-by";
import { ForeignText } from "~/client/ui/foreign-text";
import { DoneRow } from "./card/done-row";
import { IsolatedText } from "./card/isolated-text";
import { CardButton } from "./card-frame";
import {
  doneLabelKey,
  isAutoFeedback,
  memberOutcomeKey,
  preparedOutcomeKey,
  undoActionKind,
} from "./outcome/done-labels";
import { useIsProposalBusy, useUndoProposalAction } from "./outcome/use-proposal-actions";
import { cardNames, evidencePart, proposalAboutLine, textIn } from "./proposal/evidence";
import { useProposalRights } from "./proposal/use-proposal-card";
import type { Proposal } from "./proposals-api";
import { useCardLinks } from "./use-card-links";

/** What became of a card, and the way back as long as there is one. */
export function ProposalDoneCard({ proposal }: { proposal: Proposal }) {
  const { t } = useTranslation("feed");
  const { title = "", evidence, feedback, undoable, source } = proposal;
  const rights = useProposalRights(source);
  const linkOf = useCardLinks();
  const undo = useUndoProposalAction();
  // Looked up by the card's id, so a change begun elsewhere on screen also makes this button busy.
  const isBusy = useIsProposalBusy(proposal.id);

  const what = t(doneLabelKey(proposal));
  const about = proposalAboutLine(evidence);
  // Evidence is loosely typed, so each level is read with care: a missing promise or kept part
  // becomes an empty object, and a blank url becomes undefined. The button appears only if a link
  // handler comes back.
  const openKept = linkOf(textIn(evidencePart(evidencePart(evidence, "promise"), "kept").url));
  // Rights are asked for the kind of action that was done, such as "task" for "auto:task".
  // Feedback that names no action gives an empty kind.
  const canUndo = undoable && rights.canRun({ kind: undoActionKind(feedback), channel: undefined });

  return (
    <DoneRow
      label={title}
      heading={isAutoFeedback(feedback) ? t("proactivity.proposals.done.forYou", { what }) : what}
      actions={
        <>
          {openKept && <CardButton onClick={openKept}>{t("proactivity.proposals.done.keptLink")}</CardButton>}
          {canUndo && (
            <CardButton busy={isBusy} onClick={() => undo(proposal.id)}>
              {t("proactivity.proposals.undo")}
            </CardButton>
          )}
        </>
      }
    >
      <p>
        <ForeignText>
          <IsolatedText text={title} names={cardNames(evidence)} />
        </ForeignText>
      </p>
      {about && (
        <p className="text-faint text-xs rtl:leading-loose">
          <ForeignText>{about}</ForeignText>
        </p>
      )}
      <WhoDidIt proposal={proposal} />
    </DoneRow>
  );
}

/**
 * Has two forms. A prepared outcome becomes one line naming both the member who prepared it and
 * whoever acted; otherwise the two people get a line each.
 */
function WhoDidIt({ proposal }: { proposal: Proposal }) {
  const ownerName = useOwnerDisplayName();
  const { prepared_by, by } = proposal;
  if (!prepared_by && !by) return null;
  // When set, the actor is the person in "by", or the owner if the card names nobody there.
  const prepared = preparedOutcomeKey(proposal);
  return (
    <p className="flex flex-wrap gap-x-2 text-faint text-xs rtl:leading-loose">
      {prepared ? (
        <LastChangedBy kind={prepared} person={prepared_by} actor={by?.name ?? ownerName} />
      ) : (
        <>
          <LastChangedBy kind="prepared" person={prepared_by} />
          <LastChangedBy kind={memberOutcomeKey(proposal) ?? "lastChanged"} person={by} />
        </>
      )}
    </p>
  );
}

/** The name of whoever owns the space that the page is in. */
function useOwnerDisplayName(): string | undefined {
  const access = useActiveCircle();
  // The profile is fetched only in the user's own space; in a circle the owner's name already
  // comes with the access.
  const { data: me } = useMe({ query: { enabled: access.kind === "own" } });
  // A display name of nothing but spaces counts as missing, hence || and not ??: the email then
  // stands in. The result is undefined until the profile has loaded.
  return access.kind === "circle" ? access.ownerName : me?.display_name?.trim() || me?.email;
}
