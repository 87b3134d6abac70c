/*
 * Draws the settings row in which a support code is made, read, copied and dismissed. All state
 * comes from useSupportCode; the row only chooses between two looks by whether there is a code.
 * Without one it offers the button that makes it and tells the facts about such codes. With one it
 * shows the code, the time left and the buttons to copy or dismiss it.
 */
import { Check, Clock, Copy, KeyRound, X } from "lucide-react";
import { useId } from "react";
import { formatDuration } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { IconButton } from "~/client/ui/icon-button";
import { SettingsRow } from "~/client/ui/settings-layout";
import { StatusBadge } from "~/client/ui/status-badge";
import { singlePress } from "~/client/ui/stray-presses";
import { useSupportCode } from "./use-support-code";

/** A code that users read out to the support, so that it may look at their data. */
export function SupportCodeRow() {
  const { t } = useTranslation("settings");
  // The code is null before one is made, after it was dismissed and once secondsLeft has reached
  // 0, so the row returns to its first look without a handler for the end of the time.
  const { code, secondsLeft, generate, isGenerating, dismiss, copy, isCopied } = useSupportCode();
  /** The button that shows the code hands the focus to the one that copies it, and back. */
  const controlId = useId();
  // Ties the code to the copy button as its description, so that a screen reader can tell what
  // would be copied.
  const codeId = useId();
  return (
    <SettingsRow
      label={t("dataExport.support.label")}
      detail={code === null ? <CodeFacts /> : <TimeLeft seconds={secondsLeft} />}
    >
      <div tabIndex={-1} className={mergeClasses(focusRingClass, "flex items-center gap-2 rounded-lg")}>
        {code === null ? (
          <Button
            id={controlId}
            variant="outline"
            size="sm"
            busy={isGenerating}
            onClick={singlePress(generate)}
          >
            {t("dataExport.support.generate")}
          </Button>
        ) : (
          <>
            <div className="flex h-9 items-center gap-1 rounded-lg border border-border-default bg-surface-inset ps-3 pe-0.5">
              <span id={codeId} className="font-medium font-mono text-lg tracking-[0.2em]">
                {code}
              </span>
              <IconButton
                id={controlId}
                aria-describedby={codeId}
                icon={isCopied ? Check : Copy}
                label={t(isCopied ? "dataExport.support.copied" : "dataExport.support.copy")}
                variant="ghost"
                size="icon-sm"
                onClick={copy}
              />
            </div>
            <IconButton
              icon={X}
              label={t("dataExport.support.dismiss")}
              variant="outline"
              size="icon-md"
              onClick={dismiss}
            />
          </>
        )}
      </div>
    </SettingsRow>
  );
}

function CodeFacts() {
  const { t } = useTranslation("settings");
  return (
    <>
      <span className="flex items-center gap-1">
        <Clock aria-hidden className="size-3.5" />
        {t("dataExport.support.minutes")}
      </span>
      <span className="flex items-center gap-1">
        <KeyRound aria-hidden className="size-3.5" />
        {t("dataExport.support.oneUse")}
      </span>
    </>
  );
}

/**
 * A clock for the code: 125 seconds read as "2:05". The fixed direction keeps the minutes before
 * the seconds in a right-to-left language, and digits of equal width keep the badge from twitching
 * as it counts down.
 */
function TimeLeft({ seconds }: { seconds: number }) {
  const { t } = useTranslation("settings");
  return (
    <StatusBadge tone="accent" icon={Clock}>
      <span className="sr-only">{t("dataExport.support.timeLeft")}</span>
      <span dir="ltr" className="tabular-nums">
        {formatDuration(seconds)}
      </span>
    </StatusBadge>
  );
}
