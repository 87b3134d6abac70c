import { useState } from "react";
import { apiErrorKeyForCode } from "~/client/api/error-texts";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import type { RunPark } from "../chat-records";
import { ChatStore } from "../chat-store";

interface ParkedCallsProps {
  sessionKey: string;
  park: RunPark;
}

/** What the assistant wants to do, word for word. It goes on once each call is decided. */
export function ParkedCalls({ sessionKey, park }: ParkedCallsProps) {
  const { t } = useTranslation("chat");
  const [decisions, setDecisions] = useState<Readonly<Record<string, boolean>>>({});
  function decide(callId: string, isAllowed: boolean) {
    const made = { ...decisions, [callId]: isAllowed };
    setDecisions(made);
    if (park.pending.every(({ toolCallId }) => toolCallId in made))
      ChatStore.getState().approve(sessionKey, made);
  }
  return (
    <section
      aria-label={t("approval.title")}
      className="flex w-full flex-col gap-4 rounded-2xl bg-surface-raised p-4 ring-1 ring-feed-status-awaiting/50"
    >
      <p className="font-semibold text-feed-status-awaiting-text text-sm">{t("approval.title")}</p>
      {park.pending.map(({ toolCallId, toolName, args }) => (
        <div key={toolCallId} className="flex flex-col items-start gap-3">
          <p className="font-medium text-sm">{toolName || t("approval.unnamedTool")}</p>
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
          <div className="flex gap-2">
            <Button
              size="sm"
              busy={park.submitting}
              aria-pressed={decisions[toolCallId] === true}
              onClick={() => decide(toolCallId, true)}
            >
              {t("approval.approve")}
            </Button>
            <Button
              size="sm"
              variant="outline"
              aria-disabled={park.submitting}
              aria-pressed={decisions[toolCallId] === false}
              onClick={() => decide(toolCallId, false)}
            >
              {t("approval.deny")}
            </Button>
          </div>
        </div>
      ))}
      {park.errorCode && (
        <p role="alert" className="text-danger-text text-subtitle">
          {t(apiErrorKeyForCode(park.errorCode) ?? "errors:common.unexpected")}
        </p>
      )}
    </section>
  );
}
