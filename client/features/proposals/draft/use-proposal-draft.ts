import { showNotice } from "~/client/api/notices";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { keepTyped } from "~/client/shared/typed-values";
import { type DraftChanges, useEditDraft } from "../drafts-api";
import { isQuiet } from "../insight/insight";
import { untilListsAreRead } from "../outcome/use-proposal-actions";
import { actionName, type ProposalCardModel } from "../proposal/use-proposal-card";
import { CIRCLE_DRAFT_KIND } from "../proposals-api";
import {
  type EventDraftValues,
  eventDraftValues,
  isSavedDraft,
  type MailDraftValues,
  mailDraftValues,
  readDrafts,
} from "./drafts";

/** A draft that is being changed: as it was, and as it is typed. */
type DraftForm =
  | { variant: "mail" | "message"; before: MailDraftValues; typed: MailDraftValues }
  | { variant: "event"; before: EventDraftValues; typed: EventDraftValues };
const useTypedDraft = keepTyped<DraftForm>();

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
  const [form, setForm] = useTypedDraft(actionName(proposal, changeable?.action));
  const saving = useEditDraft({ mutation: untilListsAreRead });

  function startEditing() {
    if (!changeable) return;
    if (isInline) return setEdits({ subject: reply?.subject ?? "", body: reply?.body ?? "" });
    if (changeable.variant === "event") {
      const before = eventDraftValues(changeable.event);
      return setForm({ variant: "event", before, typed: before });
    }
    const before = mailDraftValues(changeable);
    setForm({ variant: changeable.variant, before, typed: before });
  }

  function save(changes: DraftChanges) {
    const close = () => setForm(undefined);
    if (!changeable || Object.keys(changes).length === 0) return close();
    saving.mutate(
      { proposalId: proposal.id, data: { action: changeable.index, ...changes } },
      {
        onSuccess() {
          close();
          void showNotice("success", "feed:proactivity.proposals.draft.saved");
        },
      },
    );
  }

  const isEditing = isInline ? edits !== undefined : form !== undefined;
  return {
    drafts,
    changeable,
    isShown: drafts.length > 0,
    form,
    setForm,
    save,
    saving: saving.isPending,
    /** A form with buttons of its own has taken the place of the card's. */
    isFormOpen: form !== undefined,
    /** Absent where nothing can be changed. */
    startEditing: rights.decide && changeable && !isEditing && !fixBusy ? startEditing : undefined,
  };
}
