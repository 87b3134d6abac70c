/*
 * Clears many waiting proposals after one question. A press on the button fixes the ids and opens
 * the dialog; confirming sends exactly those ids, and a toast then tells how many were cleared.
 * The state `asked` joins the steps: it opens the dialog, supplies its numbers and is what gets
 * sent.
 */
import { ListX } from "lucide-react";
import { useState } from "react";
import { toast } from "~/client/base/toast";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { Button } from "~/client/ui/button";
import { isProposalBusy, untilListsAreRead } from "./outcome/use-proposal-actions";
import { clearableProposalIds, type Proposal, useClearProposals } from "./proposals-api";

const ConfirmDialog = lazyLayer([], async () => (await import("~/client/ui/confirm-dialog")).ConfirmDialog);

/** Removes all waiting cards of the assistant at once. Only the owner can, and only what they saw when they were asked. */
export function ClearAllControl({ waiting }: { waiting: readonly Proposal[] }) {
  const { t } = useTranslation("feed");
  const isOwner = useCircleCapability("owner");
  // Null while no question is open. The ids are a copy from the moment of asking, so a card that
  // arrives while the dialog is open isn't cleared with the rest.
  const [asked, setAsked] = useState<{ ids: readonly string[]; kept: number } | null>(null);
  const close = () => setAsked(null);
  const clearing = useClearProposals({ mutation: untilListsAreRead });

  const ids = clearableProposalIds(waiting);
  // An open question outlives the list: should the last clearable card go meanwhile, the dialog
  // stays. The hooks stand above this return because they have to run at every drawing.
  if (!isOwner || (ids.length === 0 && !asked)) return null;

  function ask() {
    // One whose decision is on its way isn't cleared.
    const free = ids.filter((id) => !isProposalBusy(id));
    // `kept` counts the waiting cards that can't be cleared, not the busy ones. Of 5 waiting, 4
    // clearable and 1 of those busy, 3 ids are asked about and `kept` is 1. Where all are busy, no
    // dialog opens.
    if (free.length > 0) setAsked({ ids: free, kept: waiting.length - ids.length });
  }

  function confirm() {
    if (!asked) return;
    // Closes the dialog first; the button shows the progress from here on. `asked` still holds the
    // old value within this call, so its ids can be sent below.
    setAsked(null);
    clearing.mutate(
      { data: { ids: asked.ids } },
      {
        // Counts what the answer says was cleared, which can differ from the number asked about.
        onSuccess: ({ cleared }) =>
          toast.success(t("proactivity.proposals.clearAll.done", { count: cleared.length })),
      },
    );
  }

  return (
    <>
      <Button variant="ghost" size="sm" className="text-muted" busy={clearing.isPending} onClick={ask}>
        <ListX aria-hidden />
        {t("proactivity.proposals.clearAll.button")}
      </Button>
      {asked && (
        <ConfirmDialog
          open
          onClose={close}
          title={t("proactivity.proposals.clearAll.title", { count: asked.ids.length })}
          cancelLabel={t("proactivity.proposals.clearAll.cancel")}
          confirmLabel={t("proactivity.proposals.clearAll.confirm")}
          onConfirm={confirm}
          busy={false}
        >
          {t("proactivity.proposals.clearAll.body")}{" "}
          {asked.kept > 0 && t("proactivity.proposals.clearAll.kept", { count: asked.kept })}
        </ConfirmDialog>
      )}
    </>
  );
}
