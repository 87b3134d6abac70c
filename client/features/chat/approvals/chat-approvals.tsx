import { useCallback } from "react";
import { apiErrorKeyForCode } from "~/client/api/error-texts";
import { useTranslation } from "~/client/i18n/use-translation";
import { useActiveCircle } from "~/client/shared/circle/active-circle";
import type { PendingApproval, RunPark } from "../chat-records";
import { ChatStore } from "../chat-store";
import type { OwnersNote } from "./approval-card";
import { ApprovalPanel } from "./approval-panel";
import { isOwnersCall, isOwnersTurn } from "./owners-calls";
import { useFindingFix } from "./use-finding-fix";

interface ChatApprovalsProps {
  sessionKey: string;
  runId: string | undefined;
  park: RunPark;
}

/** What a chat's run waits for. In a circle some of it is the owner's to allow. */
export function ChatApprovals({ sessionKey, runId, park }: ChatApprovalsProps) {
  const { t } = useTranslation("chat");
  const access = useActiveCircle();
  const fixes = useFindingFix(sessionKey, access.kind === "own" ? runId : undefined);
  const { pending, submitting, errorCode, ownerDecides = [] } = park;
  const owner = (access.kind === "circle" && access.ownerName) || "";

  function ownersNote(call: PendingApproval): OwnersNote | undefined {
    const isRefused = ownerDecides.includes(call.toolCallId);
    if (!isOwnersCall(access, call, isRefused)) return undefined;
    return {
      title: t("circle:waiting.title", { owner }),
      reason: t(isRefused ? "approval.circle.refused" : "approval.circle.ownersAccount", { owner }),
    };
  }

  const readFromStart = useCallback((part: HTMLDivElement) => showStartOnce(part, park.key), [park.key]);
  const isOwners = isOwnersTurn(access, park);
  return (
    <div ref={readFromStart} className="scroll-mt-3 self-stretch pt-2.5">
      <ApprovalPanel
        // Once others have decided a part, the rest is decided anew.
        key={[park.key, ...pending.map(({ toolCallId }) => toolCallId)].join(" ")}
        title={isOwners ? t("circle:waiting.title", { owner }) : t("approval.title")}
        help={isOwners ? t("approval.circle.waitingBody", { owner }) : t("approval.body")}
        pending={pending}
        submitting={submitting}
        errorKey={errorCode ? (apiErrorKeyForCode(errorCode) ?? "errors:common.unexpected") : null}
        refusedCalls={ownerDecides}
        ownersNote={ownersNote}
        fixes={fixes}
        onDecide={(decisions) => ChatStore.getState().approve(sessionKey, decisions)}
      />
    </div>
  );
}

const shownParks = new Set<string>();
/** For so long the list may be on its way to its end. */
const settlesWithinMs = 1000;

/**
 * What doesn't fit on the screen is read from its beginning: a button at its end would allow what nobody has seen. Who
 * reads further up stays there.
 */
function showStartOnce(part: HTMLElement, parkKey: string) {
  const startedAt = Date.now();
  const timer = setInterval(() => {
    const view = part.closest("[role=log]")?.parentElement?.getBoundingClientRect();
    const { top, bottom } = part.getBoundingClientRect();
    const isCut = view && top < view.top && bottom > view.top && bottom <= view.bottom;
    if (isCut && !shownParks.has(parkKey)) {
      shownParks.add(parkKey);
      part.scrollIntoView();
    }
    if (shownParks.has(parkKey) || Date.now() - startedAt > settlesWithinMs) clearInterval(timer);
  }, 100);
  return () => clearInterval(timer);
}
