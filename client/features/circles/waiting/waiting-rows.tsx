/*
 * Lists waiting drafts and lets the member edit or withdraw each. A click puts the draft into one
 * of two openings, and the dialog for it is drawn beside the list, not within the row. A confirmed
 * withdrawal closes the question first and then shows its progress at the row.
 */
import type { ReactNode } from "react";
import { showNotice } from "~/client/api/notices";
import { useDismissProposal, whenProposalsAreRead } from "~/client/features/proposals/proposals-api";
import { useTranslation } from "~/client/i18n/use-translation";
import { circleAllows } from "~/client/shared/circle/access";
import { useActiveCircle } from "~/client/shared/circle/active-circle";
import { useOpening } from "~/client/shared/use-opening";
import { Button } from "~/client/ui/button";
import { ConfirmDialog } from "~/client/ui/confirm-dialog";
import { showWaitingFailure } from "./use-waiting-list";
import { draftKindCapability, type WaitingDraft, waitingDraftLine } from "./waiting-drafts";
import { WaitingEditDialog } from "./waiting-edit-dialog";

/** On a phone they have a line of their own, which begins where the text above them does. */
const wordClass = "px-2.5 text-muted max-sm:first-of-type:-ms-2.5";

interface WaitingRowsProps {
  owner: string;
  drafts: readonly WaitingDraft[];
  /** What stands around the list, as long as there is one. */
  frame?: (list: ReactNode) => ReactNode;
}

/**
 * Drafts that wait for the owner. Until then each can be changed or taken back. What is being typed into one stays when
 * the owner has decided on the last of them.
 */
export function WaitingRows({ owner, drafts, frame = (list) => list }: WaitingRowsProps) {
  const { t } = useTranslation("circle");
  const access = useActiveCircle();
  // Each opening keeps the draft that was clicked as its subject, so a dialog goes on working with
  // it when the drafts prop changes or no longer contains it.
  const [editor, edit, closeEditor] = useOpening<WaitingDraft>();
  const [leaving, askToWithdraw, closeQuestion] = useOpening<WaitingDraft>();
  // One mutation serves all rows. onSettled runs after a success and after a failure alike, while
  // the notice of success is given with the single call in withdraw.
  const withdrawing = useDismissProposal({
    mutation: { onError: showWaitingFailure, onSettled: whenProposalsAreRead },
  });

  function withdraw() {
    // The question is drawn only while leaving is set, so this mainly narrows the type for the
    // lines below.
    if (!leaving) return;
    // Closing first is possible because leaving is a constant of this render and still holds the
    // draft for the call. It is also why the dialog below is never busy.
    closeQuestion();
    withdrawing.mutate(
      { proposalId: leaving.subject.id, data: {} },
      { onSuccess: () => showNotice("success", "circle:waiting.withdrawn") },
    );
  }

  // Built ahead of the return so that frame can wrap it. The frame is called only when there are
  // drafts, so a heading in it goes away with the last of them.
  const list = (
    <ul className="flex flex-col">
      {drafts.map((draft) => {
        const { title, detail } = waitingDraftLine(draft);
        // Used as the visible title and again in both labels, so that a screen reader can tell one
        // row's buttons from another's.
        const item = t(title.key, title.values);
        // The variables tell which row the running call belongs to: with drafts a and b,
        // withdrawing a makes only a busy.
        const busy = withdrawing.isPending && withdrawing.variables.proposalId === draft.id;
        // The right to act is asked by kind of draft. A row whose kind the circle doesn't allow is
        // still listed, without its two buttons.
        return (
          <li key={draft.id} className="flex min-h-12 items-center gap-x-1 py-1 max-sm:flex-wrap">
            <span className="min-w-0 flex-1 max-sm:basis-full">
              <span className="block truncate text-sm">{item}</span>
              <span className="block truncate text-muted text-subtitle">
                <bdi>{detail}</bdi>
              </span>
            </span>
            {circleAllows(access, draftKindCapability[draft.kind]) && (
              <>
                <Button
                  variant="ghost"
                  size="sm"
                  className={wordClass}
                  aria-label={t("waiting.editLabel", { item })}
                  aria-disabled={busy}
                  onClick={() => edit(draft)}
                >
                  {t("waiting.edit")}
                </Button>
                <Button
                  variant="ghost"
                  size="sm"
                  className={wordClass}
                  aria-label={t("waiting.withdrawLabel", { item })}
                  busy={busy}
                  onClick={() => askToWithdraw(draft)}
                >
                  {t("waiting.withdraw")}
                </Button>
              </>
            )}
          </li>
        );
      })}
    </ul>
  );

  // Both dialogs stand outside the check for an empty list. Moved into it, the editor would be
  // unmounted with the last draft and lose what was typed. A changed editor.key makes React mount
  // a fresh form instead of reusing the old one's state.
  return (
    <>
      {drafts.length > 0 && frame(list)}
      {editor && <WaitingEditDialog key={editor.key} draft={editor.subject} onClose={closeEditor} />}
      {leaving && (
        <ConfirmDialog
          open
          title={t("waiting.withdrawTitle")}
          cancelLabel={t("waiting.cancel")}
          confirmLabel={t("waiting.withdraw")}
          busy={false}
          onConfirm={withdraw}
          onClose={closeQuestion}
        >
          {t("waiting.withdrawBody", { owner })}
        </ConfirmDialog>
      )}
    </>
  );
}
