/*
 * Lists a card's drafts and puts an editor in the place of the one that may be changed. There are
 * two ways to edit: a saved draft gets a form of its own, while a reply that goes out with the
 * card is typed straight into the card's edits. Both models come in as props, so the choice rests
 * on whether draft.form or card.edits is set. With neither, the draft is only shown.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { LastChangedBy } from "~/client/shared/circle/last-changed-by";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { TextInput } from "~/client/ui/input";
import { Textarea } from "~/client/ui/textarea";
import { CardAbout, CardButton } from "../card-frame";
import type { ProposalCardModel, ReplyEdits } from "../proposal/use-proposal-card";
import { DraftView, ReplyView } from "./draft-view";
import type { ProposalDraftModel } from "./use-proposal-draft";

interface ProposalDraftAreaProps {
  card: ProposalCardModel;
  draft: ProposalDraftModel;
}

/**
 * Loaded by dynamic import. The read-only view is passed as its fallback below, so the draft's
 * text has something to stand in for the form.
 */
const SavedDraftForm = lazyLayer(
  ["feed", "chat"],
  async () => (await import("./saved-draft-form")).SavedDraftForm,
);

/** What a card would send or write into a calendar: to be read, and to be changed in place. */
export function ProposalDraftArea({ card, draft }: ProposalDraftAreaProps) {
  const { proposal, edits, setEdits, reply } = card;
  return (
    <>
      {proposal.draft_edited_by && (
        <CardAbout>
          <LastChangedBy kind="draftEdited" person={proposal.draft_edited_by} />
        </CardAbout>
      )}
      {draft.drafts.map((one) => {
        // Compares by identity, which works because changeable is picked out of this same drafts
        // array. A copied draft would never match.
        if (one !== draft.changeable) return <DraftView key={one.index} draft={one} />;
        if (draft.form) {
          return <SavedDraftForm key={one.index} {...draft.form} fallback={<DraftView draft={one} />} />;
        }
        // Edits exist from the moment the user starts changing the reply until they cancel, which
        // sets them back to undefined.
        if (!edits) return <DraftView key={one.index} draft={one} />;
        return (
          <ReplyView
            key={one.index}
            action={one.action}
            form={
              <InlineReplyForm edits={edits} hasSubject={reply?.subject !== undefined} onChange={setEdits} />
            }
          />
        );
      })}
    </>
  );
}

interface InlineReplyFormProps {
  edits: ReplyEdits;
  /** Messages have none. */
  hasSubject: boolean;
  /**
   * Takes the whole of the edits, so each field spreads the old ones to keep its neighbour.
   * Passing undefined ends the editing and drops what was typed.
   */
  onChange: (edits: ReplyEdits | undefined) => void;
}

/** The text goes out with the card's own button. */
function InlineReplyForm({ edits, hasSubject, onChange }: InlineReplyFormProps) {
  const { t } = useTranslation("feed");
  return (
    <div className="mt-1.5 flex flex-col items-start gap-2">
      {hasSubject && (
        <TextInput
          dir="auto"
          aria-label={t("proactivity.proposals.subject")}
          value={edits.subject}
          onChange={({ target }) => onChange({ ...edits, subject: target.value })}
        />
      )}
      <Textarea
        dir="auto"
        rows={5}
        autoFocus
        aria-label={t("proactivity.proposals.body")}
        value={edits.body}
        onChange={({ target }) => onChange({ ...edits, body: target.value })}
      />
      <CardButton onClick={() => onChange(undefined)}>{t("proactivity.proposals.draft.cancel")}</CardButton>
    </div>
  );
}
