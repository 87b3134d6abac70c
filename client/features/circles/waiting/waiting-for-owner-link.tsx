/*
 * Shows a button with the number of waiting drafts, which opens a dialog with their rows. One
 * useWaitingList call feeds both, so the count and the list agree; when it has failed, the button
 * drops the count and the dialog offers a retry.
 */
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { useOpening } from "~/client/shared/use-opening";
import { TitledDialog } from "~/client/ui/dialog";
import { LoadError } from "~/client/ui/load-error";
import { useWaitingList } from "./use-waiting-list";
import { WaitingRows } from "./waiting-rows";

/** Leads from the circle's strip to all that the member has prepared for the owner. */
export function WaitingForOwnerLink({ className }: { className?: string }) {
  const { t } = useTranslation("circle");
  const { owner, drafts, failed, retry } = useWaitingList({ kind: "everywhere" });
  const [list, openList, closeList] = useOpening();
  // An empty list alone doesn't hide everything. After a failure the button must stay as the way
  // to the retry, and an open dialog must stay because WaitingRows inside it may hold an editor
  // with unsaved text.
  if (owner === null || (drafts.length === 0 && !failed && !list)) return null;
  return (
    <>
      <button type="button" className={className} onClick={() => openList()}>
        {failed
          ? t("waiting.title", { owner })
          : t("waiting.count", { owner: isolated(owner), count: drafts.length })}
      </button>
      {list && (
        <TitledDialog
          title={t("waiting.title", { owner })}
          description={t("waiting.hint", { owner })}
          onClose={closeList}
        >
          {failed ? <LoadError onRetry={retry} /> : <WaitingRows owner={owner} drafts={drafts} />}
        </TitledDialog>
      )}
    </>
  );
}
