import { Check, TriangleAlert, X } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { useReadable } from "~/client/shared/use-readable";
import { Badge } from "~/client/ui/badge";
import { Button } from "~/client/ui/button";
import type { PendingApproval } from "../chat-records";
import { PreSendFindings } from "../pre-send-findings";
import type { FindingFixes } from "./approval-panel";
import { ApprovalArguments } from "./call-arguments";
import {
  changesData,
  PRE_SEND_CHECK_REASON,
  toolActionLabel,
  UNTRUSTED_CONTEXT_REASON,
  untrustedNoteKey,
} from "./rules";

interface ApprovalCardProps {
  call: PendingApproval;
  /** As long as it isn't sent. */
  decision: boolean | undefined;
  submitting: boolean;
  /** Why only the circle's owner may allow the call. */
  ownersNote: string | undefined;
  fixes: FindingFixes | undefined;
  onAllow: () => void;
  onDecline: () => void;
}

/** One call that waits: what it does, why it asks, and its buttons. */
export function ApprovalCard({
  call,
  decision,
  submitting,
  ownersNote,
  fixes,
  onAllow,
  onDecline,
}: ApprovalCardProps) {
  const { t } = useTranslation("chat");
  const isReadable = useReadable(call);
  const { title, provider, name } = toolActionLabel(call.toolName, t);
  const isFixing = fixes?.busyCallId === call.toolCallId;
  const canFix = fixes && decision === undefined && ownersNote === undefined;
  return (
    <div className="flex flex-col items-start gap-3 py-3.5">
      <div className="flex w-full flex-wrap items-center gap-x-2.5 gap-y-1">
        <h4 className="font-semibold">{title}</h4>
        {provider && (
          <Badge variant="outline" translate="no">
            {provider}
          </Badge>
        )}
        {changesData(call) && (
          <p className="ms-auto flex items-center gap-1.5 text-feed-status-awaiting-text text-subtitle">
            <TriangleAlert aria-hidden className="size-4 shrink-0" strokeWidth={1.75} />
            {t("approval.changesData")}
          </p>
        )}
      </div>
      {call.reason === UNTRUSTED_CONTEXT_REASON && (
        <p className="text-muted text-subtitle">{t(untrustedNoteKey(call.untrustedSource))}</p>
      )}
      {call.reason === PRE_SEND_CHECK_REASON && (
        <p className="text-muted text-subtitle">{t("approval.preSendHeld")}</p>
      )}
      {ownersNote && <p className="text-muted text-subtitle">{ownersNote}</p>}
      <ApprovalArguments args={call.args} />
      <PreSendFindings
        findings={call.findings ?? []}
        busy={submitting || isFixing}
        errorKey={fixes?.errorOf(call)}
        onFix={canFix ? (finding, file) => fixes.fix(call, finding, file) : undefined}
      />
      {decision === undefined ? (
        <div className="flex gap-2">
          {!ownersNote && (
            <Button
              size="sm"
              aria-disabled={submitting || isFixing || !isReadable}
              aria-label={t("approval.approveCall", { tool: name })}
              onClick={onAllow}
            >
              {t("approval.approve")}
            </Button>
          )}
          <Button
            size="sm"
            variant="outline"
            aria-disabled={submitting || !isReadable}
            aria-label={t("approval.denyCall", { tool: name })}
            onClick={onDecline}
          >
            {t("approval.deny")}
          </Button>
        </div>
      ) : (
        <p className="flex items-center gap-1.5 text-muted text-sm">
          {decision ? <Check aria-hidden className="size-4" /> : <X aria-hidden className="size-4" />}
          {t(decision ? "approval.approved" : "approval.denied")}
        </p>
      )}
    </div>
  );
}
