import { AuthSessionStore } from "~/client/base/session";
import { ChatStore, openDraftSession } from "~/client/features/chat/chat-store";
import type { TextKey } from "~/client/i18n/catalogue";
import { translate } from "~/client/i18n/i18n";
import { openQuickCaptureInApp, showDesktopNotification } from "~/client/platform/desktop";
import { reportError } from "~/client/platform/report-error";
import type { QuickCapture } from "~/desktop/shared/contracts/quick-capture";
import type { QuickCaptureOutcome } from "./capture-outcome";
import { fileQuickCapture } from "./file-quick-capture";

const reviewNotices = {
  approval: "common:quickCapture.notify.approval",
  failed: "common:quickCapture.notify.failed",
  "signed-out": "common:quickCapture.notify.signedOut",
  unsure: "common:quickCapture.notify.unsure",
} satisfies Record<string, TextKey>;

/**
 * Files a captured text and says what came of it. One that wasn't filed is taken to a new chat. Resolves when the text
 * is safe: filed, or a draft of its user.
 */
export async function takeQuickCapture(capture: QuickCapture, openNewChat: () => void): Promise<void> {
  const { accountId } = AuthSessionStore.getState();
  const outcome = await fileQuickCapture(capture);
  const hasUserLeft = accountId !== null && accountId !== AuthSessionStore.getState().accountId;
  if (hasUserLeft) return;

  const kept = outcome.kind === "filed" ? undefined : keepAsDraft(capture.text);
  if (outcome.kind === "needs-review") {
    openNewChat();
    openQuickCaptureInApp().catch(reportError);
  }
  const title = translate("common:quickCapture.notify.title");
  showDesktopNotification({ title, body: noticeOf(outcome) }).catch(reportError);
  await kept;
}

const noticeOf = (outcome: QuickCaptureOutcome): string =>
  outcome.kind === "filed"
    ? (outcome.summary ?? translate("common:quickCapture.notify.filed"))
    : translate(reviewNotices[outcome.reason]);

/** Puts the text below what waits unsent for the user's next new chat. */
async function keepAsDraft(text: string): Promise<void> {
  if (AuthSessionStore.getState().accountId === null) await userArrives();
  ChatStore.getState().addToDraft(openDraftSession({ space: "own" }), text);
}

/** The device keeps drafts for somebody: until it is known for whom, there are none. */
const userArrives = () =>
  new Promise<void>((resolve) => {
    const unsubscribe = AuthSessionStore.subscribe(({ accountId }) => {
      if (accountId === null) return;
      unsubscribe();
      resolve();
    });
  });
