import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { keepTyped } from "~/client/shared/typed-values";
import { isQuiet } from "../insight/insight";
import { actionName, type ProposalCardModel } from "../proposal/use-proposal-card";
import { CIRCLE_DRAFT_KIND } from "../proposals-api";
import { isSavedDraft, type ProposalDraft, readDrafts } from "./drafts";
import type { TypedDraft } from "./saved-draft-form";

/** A form that stands open on a card, also while the card is off the screen. */
interface OpenForm {
  /** The draft as it was when the user began to change it. */
  draft: ProposalDraft;
  typed?: TypedDraft;
}
const useOpenForm = keepTyped<OpenForm>();

export type ProposalDraftModel = ReturnType<typeof useProposalDraft>;

/**
 * What a card would send or write into a calendar. The owner changes the text of a reply on the card, and sends it
 * along. Drafts that somebody else will send, or had prepared, are saved before.
 */
export function useProposalDraft({
  proposal,
  rights,
  reply,
  insight,
  edits,
  setEdits,
  fixBusy,
}: ProposalCardModel) {
  const isOwner = useCircleCapability("owner");
  const isInline = isOwner && proposal.kind !== CIRCLE_DRAFT_KIND;
  const drafts = readDrafts(proposal).filter((draft) =>
    isInline ? !isQuiet(insight) || draft.variant === "event" : isSavedDraft(draft),
  );
  const changeable = isInline ? drafts.find(({ action }) => action === reply) : drafts[0];
  const [form, setForm] = useOpenForm(actionName(proposal, changeable?.action));
  /** A late answer, or a form that goes from the screen, touches none that was opened since. */
  const changeOpened = (change: (opened: OpenForm) => OpenForm | undefined) =>
    setForm((now) => (now && now.draft === form?.draft ? change(now) : now));

  function startEditing() {
    if (!changeable) return;
    if (isInline) setEdits({ subject: reply?.subject ?? "", body: reply?.body ?? "" });
    else setForm({ draft: changeable });
  }

  const isEditing = isInline ? edits !== undefined : form !== undefined;
  return {
    drafts,
    changeable,
    isShown: drafts.length > 0,
    /** Has buttons of its own, which take the place of the card's. */
    form: form &&
      changeable && {
        ...form,
        proposalId: proposal.id,
        action: changeable.index,
        onLeave: (typed: TypedDraft) => changeOpened((opened) => ({ ...opened, typed })),
        onClose: () => changeOpened(() => undefined),
      },
    /** Absent where nothing can be changed. */
    startEditing: rights.decide && changeable && !isEditing && !fixBusy ? startEditing : undefined,
  };
}
