/*
 * Draws one held tool call with its title, the reasons for holding it, its arguments, any findings
 * and the buttons to allow or decline. The card keeps no state: the decision, the lock and the
 * progress of fixes come in as props, and clicks go back through callbacks. An undecided call
 * offers both buttons; once decided, only the chosen one remains, turned into a statement. An
 * owner's note removes the allow button and the fixes, but declining stays possible.
 */
import { Check, Hourglass, type LucideIcon, TriangleAlert, X } from "lucide-react";
import type { TextKey } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import type { PreSendFinding } from "~/client/shared/pre-send/finding-schema";
import { PreSendFindings } from "~/client/shared/pre-send/pre-send-findings";
import { Badge } from "~/client/ui/badge";
import { Button, type ButtonProps } from "~/client/ui/button";
import type { PendingApproval } from "../chat-records";
import { ApprovalArguments } from "./call-arguments";
import {
  changesData,
  PRE_SEND_CHECK_REASON,
  toolActionLabel,
  UNTRUSTED_CONTEXT_REASON,
  untrustedNoteKey,
} from "./rules";

/** How findings of the held calls are mended. */
export interface FindingFixes {
  /**
   * The id of the call whose fix is running, so that only its card shows as busy.
   */
  busyCallId: string | undefined;
  /**
   * Asked per call, as one set of fixes serves several cards; the result is a text key, not a
   * finished message.
   */
  errorOf: (call: PendingApproval) => TextKey | undefined;
  fix: (call: PendingApproval, finding: PreSendFinding, file?: File) => void;
}

/** Why only the circle's owner may allow a call. */
export interface OwnersNote {
  title: string;
  reason: string;
}

interface ApprovalCardProps {
  call: PendingApproval;
  /** As long as it isn't sent. */
  decision: boolean | undefined;
  /** Nothing can be decided at the moment. */
  isLocked: boolean;
  /** There is a button for all of them, too. */
  isOneOfSeveral: boolean;
  /** Why only the circle's owner may allow the call. */
  ownersNote: OwnersNote | undefined;
  /**
   * Undefined where findings can only be read; the card then passes no fix handler on.
   */
  fixes: FindingFixes | undefined;
  onAllow: () => void;
  onDecline: () => void;
}

/** One call that waits: what it does, why it asks, and its buttons. */
export function ApprovalCallCard({
  call,
  decision,
  isLocked,
  isOneOfSeveral,
  ownersNote,
  fixes,
  onAllow,
  onDecline,
}: ApprovalCardProps) {
  const { t } = useTranslation("chat");
  // The title becomes the visible heading. The name labels the group and both buttons, which tells
  // equal buttons of several cards apart for a screen reader.
  const { title, provider, name } = toolActionLabel(call.toolName, t);
  // A running fix marks the allow button as disabled, since the call may still change; the decline
  // button depends on the lock alone.
  const isFixing = fixes?.busyCallId === call.toolCallId;
  // Fixes are offered only while the call is undecided and this user may allow it.
  const canFix = fixes && decision === undefined && ownersNote === undefined;
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset names itself by a legend.
    <div
      role="group"
      aria-label={name}
      tabIndex={-1}
      className="flex flex-col items-start gap-3 py-3.5 outline-none"
    >
      <div className="flex w-full flex-wrap items-center gap-x-2.5 gap-y-1">
        <h3 className="wrap-anywhere font-semibold">{title}</h3>
        {provider && (
          <Badge variant="outline" translate="no">
            {provider}
          </Badge>
        )}
        {changesData(call) && (
          <p className="flex items-center gap-1.5 text-feed-status-awaiting-text text-subtitle sm:ms-auto">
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
      {ownersNote && (
        <p className="flex gap-2 text-muted text-subtitle">
          <Hourglass aria-hidden className="mt-0.5 size-4 shrink-0" strokeWidth={1.75} />
          <span>
            <strong className="font-semibold text-foreground">{ownersNote.title}</strong> {ownersNote.reason}
          </span>
        </p>
      )}
      <ApprovalArguments args={call.args} />
      <PreSendFindings
        findings={call.findings ?? []}
        isLocked={isLocked}
        busy={isFixing}
        errorKey={fixes?.errorOf(call)}
        onFix={canFix ? (finding, file) => fixes.fix(call, finding, file) : undefined}
      />
      <div className="flex gap-2">
        {!ownersNote && decision !== false && (
          <DecisionButton
            variant={isOneOfSeveral ? "secondary" : "default"}
            aria-disabled={isLocked || isFixing}
            made={decision && { icon: Check, text: t("approval.approved") }}
            aria-label={t("approval.approveCall", { tool: name })}
            onClick={onAllow}
          >
            {t("approval.approve")}
          </DecisionButton>
        )}
        {decision !== true && (
          <DecisionButton
            variant="outline"
            aria-disabled={isLocked}
            made={decision === false && { icon: X, text: t("approval.denied") }}
            aria-label={t("approval.denyCall", { tool: name })}
            onClick={onDecline}
          >
            {t("approval.deny")}
          </DecisionButton>
        )}
      </div>
    </div>
  );
}

interface DecisionButtonProps extends ButtonProps {
  /** What is said once the decision is made. */
  made: { icon: LucideIcon; text: string } | false | undefined;
}

/** Turns into the decision that it made, so that the focus stays. */
function DecisionButton({ made, ...props }: DecisionButtonProps) {
  // False and undefined both mean that this button's decision hasn't been made, so the caller's
  // props, with their handler and label, apply in full.
  if (!made) return <Button size="sm" {...props} />;
  const { icon: Icon, text } = made;
  // React finds the same Button in the same place and updates it instead of mounting a new one,
  // which is what keeps the focus. For the same reason it is aria-disabled: a button that is
  // really disabled can't hold focus. The caller's props are left out here, so a further click
  // doesn't decide again, and the text shown becomes the label.
  return (
    <Button
      size="sm"
      variant="ghost"
      aria-disabled
      className="gap-1.5 px-0 font-normal text-muted aria-disabled:not-aria-busy:opacity-100"
    >
      <Icon aria-hidden />
      {text}
    </Button>
  );
}
