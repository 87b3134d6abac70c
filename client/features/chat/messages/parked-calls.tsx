/*
 * Lists the calls that wait for the user's consent, each with its arguments and a pair of buttons.
 * Every press is noted in local state, and nothing goes to the caller until each pending call has
 * an answer. Then all of them go out together in one record, by toolCallId. The caller owns the
 * list, the busy state and the error text.
 */
import { useState } from "react";
import type { TextKey } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import type { ApprovalDecisions } from "../chat-api";
import type { PendingApproval } from "../chat-records";

interface ParkedCallsProps {
  title: string;
  help: string;
  pending: readonly PendingApproval[];
  submitting: boolean;
  errorKey?: TextKey | null | undefined;
  /** Called once each call is decided. */
  onDecide: (decisions: ApprovalDecisions) => void;
}

/** What an assistant wants to do, word for word. */
export function ParkedCalls({ title, help, pending, submitting, errorKey, onDecide }: ParkedCallsProps) {
  const { t } = useTranslation("chat");
  // The keys are the call objects themselves, compared by identity. A pending list that is built
  // anew, even with equal contents, therefore starts undecided.
  const [decisions, setDecisions] = useState<ReadonlyMap<PendingApproval, boolean>>(new Map());
  function decide(call: PendingApproval, isAllowed: boolean) {
    // The state changes only with the next render, so the check below works on this copy. With
    // calls a and b, allowing a gives one entry and returns early; denying b then gives two, and
    // onDecide gets true for a and false for b.
    const made = new Map(decisions).set(call, isAllowed);
    setDecisions(made);
    // A call that has changed is another one, and undecided.
    if (!pending.every((one) => made.has(one))) return;
    // Built from pending and not from the map, so an answer to a call that is gone isn't sent
    // along.
    onDecide(Object.fromEntries(pending.map((one) => [one.toolCallId, made.get(one) === true])));
  }
  return (
    <section
      aria-label={title}
      className="flex w-full flex-col gap-4 rounded-2xl bg-surface-raised p-4 ring-1 ring-feed-status-awaiting/50"
    >
      <div>
        <p className="font-semibold text-feed-status-awaiting-text text-sm">{title}</p>
        <p className="text-muted text-subtitle">{help}</p>
      </div>
      {pending.map((call) => (
        <div key={call.toolCallId} className="flex flex-col items-start gap-3">
          <p className="font-medium text-sm">{call.toolName || t("approval.unnamedTool")}</p>
          <CallArguments args={call.args} />
          <div className="flex gap-2">
            <Button
              size="sm"
              busy={submitting}
              aria-pressed={decisions.get(call) === true}
              onClick={() => decide(call, true)}
            >
              {t("approval.approve")}
            </Button>
            <Button
              size="sm"
              variant="outline"
              aria-disabled={submitting}
              aria-pressed={decisions.get(call) === false}
              onClick={() => decide(call, false)}
            >
              {t("approval.deny")}
            </Button>
          </div>
        </div>
      ))}
      {errorKey && (
        <p role="alert" className="text-danger-text text-subtitle">
          {t(errorKey)}
        </p>
      )}
    </section>
  );
}

/**
 * A string is shown as it is, without quotes, so its line breaks stay readable. Anything else is
 * written as indented JSON.
 */
function CallArguments({ args }: Pick<PendingApproval, "args">) {
  return (
    <dl className="grid w-full grid-cols-[auto_1fr] gap-x-4 gap-y-1 text-sm">
      {Object.entries(args).map(([name, value]) => (
        <div key={name} className="contents">
          <dt className="font-mono text-faint text-xs leading-5.5">{name}</dt>
          <dd dir="auto" className="wrap-anywhere whitespace-pre-wrap">
            {typeof value === "string" ? value : JSON.stringify(value, null, 2)}
          </dd>
        </div>
      ))}
    </dl>
  );
}
