import { Suspense } from "react";
import { useOnDemand } from "~/client/shared/use-on-demand";
import { FrameDialogStore } from "./frame-dialogs";

const loadDialog = async () => (await import("~/client/features/support/bug-report-dialog")).BugReportDialog;

export function BugReport() {
  const { open, close } = FrameDialogStore();
  const isOpen = open === "bug-report";
  const Dialog = useOnDemand({ isWanted: isOpen, load: loadDialog, onFailure: close });
  return <Suspense>{Dialog && <Dialog isOpen={isOpen} onClose={close} />}</Suspense>;
}
