/*
 * Keeps the draft of a bug report and sends it. The draft lies in a store outside the hook, so it
 * survives closing the dialog and a failed attempt; it is emptied after a success or when the user
 * has left. The page address, version and browser are added at the moment of sending.
 */
import { create } from "zustand";
import { isUnanswered } from "~/client/api/errors";
import { showFailure, showNotice } from "~/client/api/notices";
import { clientVersion } from "~/client/base/build-settings";
import { onUserLeft } from "~/client/base/session";
import { useSubmission } from "~/client/shared/use-submission";
import { BUG_REPORT_FILE_MAX_BYTES, useBugReportMutation } from "./bug-report-api";

const shortestDescription = 3;

interface Draft {
  description: string;
  file: File | null;
}

const emptyDraft: Draft = { description: "", file: null };

/** What has been written so far. It waits for its user, also when they have to sign in again. */
const BugReportDraftStore = create<Draft>()(() => emptyDraft);
onUserLeft(() => BugReportDraftStore.setState(emptyDraft));

export function useBugReport(onSent: () => void) {
  const { description, file } = BugReportDraftStore();
  const { mutateAsync, isPending: isSending } = useBugReportMutation();
  const text = description.trim();
  // Spaces at either end don't count: " ab " has two characters left and can't be sent, "abc" can.
  const canSend = text.length >= shortestDescription && !isSending;
  const { submit } = useSubmission(
    mutateAsync,
    () => {
      BugReportDraftStore.setState(emptyDraft);
      void showNotice("success", "support:bug.sent");
      onSent();
    },
    (error) => {
      void showFailure(error, isUnanswered(error) ? "support:bug.unanswered" : undefined);
      return null;
    },
  );

  function send(): void {
    // Stops a text that is too short, and a second report while the first is under way.
    if (!canSend) return;
    void submit({
      description: text,
      page_url: location.href,
      app_version: clientVersion,
      user_agent: navigator.userAgent,
      file,
    });
  }

  return {
    description,
    // The store merges what it is given, so typing leaves the file alone.
    setDescription: (typed: string) => BugReportDraftStore.setState({ description: typed }),
    file,
    /** A file that is too large takes nobody's place. */
    setFile(chosen: File | null) {
      // Null passes this check and removes the file.
      if (chosen && chosen.size > BUG_REPORT_FILE_MAX_BYTES) void showNotice("error", "support:bug.tooLarge");
      else BugReportDraftStore.setState({ file: chosen });
    },
    canSend,
    isSending,
    send,
  };
}
