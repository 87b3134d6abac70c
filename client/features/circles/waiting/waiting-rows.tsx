import { Pencil, Undo2 } from "lucide-react";
import type { ReactNode } from "react";
import { showNotice } from "~/client/api/notices";
import { useDismissProposal, whenProposalsAreRead } from "~/client/features/proposals/proposals-api";
import { useTranslation } from "~/client/i18n/use-translation";
import { circleAllows } from "~/client/shared/circle/access";
import { useActiveCircle } from "~/client/shared/circle/active-circle";
import { useOpening } from "~/client/shared/use-opening";
import { ConfirmDialog } from "~/client/ui/confirm-dialog";
import { IconButton } from "~/client/ui/icon-button";
import { showWaitingFailure } from "./use-waiting-list";
import { draftKindCapability, type WaitingDraft, waitingDraftLine } from "./waiting-drafts";
import { WaitingEditDialog } from "./waiting-edit-dialog";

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
  const [editor, edit, closeEditor] = useOpening<WaitingDraft>();
  const [leaving, askToWithdraw, closeQuestion] = useOpening<WaitingDraft>();
  const withdrawing = useDismissProposal({
    mutation: { onError: showWaitingFailure, onSettled: whenProposalsAreRead },
  });

  function withdraw() {
    if (!leaving) return;
    closeQuestion();
    withdrawing.mutate(
      { proposalId: leaving.subject.id, data: {} },
      { onSuccess: () => showNotice("success", "circle:waiting.withdrawn") },
    );
  }

  const list = (
    <ul className="flex flex-col">
      {drafts.map((draft) => {
        const { title, detail } = waitingDraftLine(draft);
        const item = t(title.key, title.values);
        const busy = withdrawing.isPending && withdrawing.variables.proposalId === draft.id;
        return (
          <li key={draft.id} className="flex min-h-12 items-center gap-1 py-1">
            <span className="min-w-0 flex-1">
              <span className="block truncate text-sm">{item}</span>
              <span className="block truncate text-muted text-subtitle">
                <bdi>{detail}</bdi>
              </span>
            </span>
            {circleAllows(access, draftKindCapability[draft.kind]) && (
              <>
                <IconButton
                  icon={Pencil}
                  variant="ghost"
                  size="icon-sm"
                  label={t("waiting.editLabel", { item })}
                  aria-disabled={busy}
                  onClick={() => edit(draft)}
                />
                <IconButton
                  icon={Undo2}
                  variant="ghost"
                  size="icon-sm"
                  label={t("waiting.withdrawLabel", { item })}
                  busy={busy}
                  onClick={() => askToWithdraw(draft)}
                />
              </>
            )}
          </li>
        );
      })}
    </ul>
  );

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
