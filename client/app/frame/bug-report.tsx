/*
 * Shows the bug report dialog while the shared dialog store names it as open; its code is imported
 * on demand.
 */
import { lazyLayer } from "~/client/shared/lazy-layer";
import { FrameDialogStore } from "./frame-dialogs";

const BugReportDialog = lazyLayer(
  ["support"],
  async () => (await import("~/client/features/support/bug-report-dialog")).BugReportDialog,
);

export function BugReport() {
  const { open, close } = FrameDialogStore();
  const isOpen = open === "bug-report";
  return <BugReportDialog open={isOpen} onClose={close} />;
}
