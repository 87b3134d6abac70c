/*
 * Lists the findings of the check before sending, each with a button if it has a fix and the
 * caller can mend it. Most fixes go straight to onFix, but "pick_file" first opens a hidden file
 * input that all rows share, and calls onFix once a file is chosen. The finding that was pressed
 * last is kept in state, which ties the chosen file and the busy mark to the right row.
 */
import { TriangleAlert } from "lucide-react";
import { useRef, useState } from "react";
import type { TextKey } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import type { PreSendFinding } from "./finding-schema";
import { revealInText } from "./reveal-hidden";

interface PreSendFindingsProps {
  findings: readonly PreSendFinding[];
  /** Absent where nothing can be mended from here. */
  onFix?: ((finding: PreSendFinding, file?: File) => void) | undefined;
  /** While one of them is mended. */
  busy: boolean;
  /** Nothing can be mended at the moment. */
  isLocked?: boolean;
  errorKey?: TextKey | null | undefined;
}

/** What the check before sending has found, and how to mend it. */
export function PreSendFindings({ findings, onFix, busy, isLocked = false, errorKey }: PreSendFindingsProps) {
  const { t } = useTranslation("chat");
  const fileInput = useRef<HTMLInputElement>(null);
  // Outlives the press, because the file arrives in a later event that doesn't say which finding
  // it is for.
  const [chosen, setChosen] = useState<PreSendFinding>();
  // Must stay below the hooks, which React needs in the same order at each render, also when the
  // list becomes empty.
  if (findings.length === 0) return null;

  function fix(finding: PreSendFinding) {
    setChosen(finding);
    // The input is clicked within the user's own press, as browsers may refuse to open a file
    // dialog without one.
    if (finding.fix?.kind === "pick_file") fileInput.current?.click();
    else onFix?.(finding);
  }

  return (
    <div className="flex w-full flex-col gap-2">
      <ul aria-label={t("preSend.label")} className="flex flex-col gap-2">
        {findings.map((finding) => (
          <li key={finding.id} className="flex flex-wrap items-center gap-x-3 gap-y-1.5 text-sm">
            <TriangleAlert aria-hidden className="size-4 shrink-0 text-feed-status-awaiting" />
            <span dir="auto" className="aligned-as-around min-w-0 flex-1 basis-56">
              {revealInText(finding.message)}
            </span>
            {onFix && finding.fix && (
              <Button
                variant="outline"
                size="sm"
                // Whom or what it names is read in full.
                className="wrap-anywhere h-auto min-h-8.5 max-w-[calc(100%-1.75rem)] shrink whitespace-normal py-1.5 text-start max-sm:ms-7"
                busy={busy && finding.id === chosen?.id}
                aria-disabled={busy || isLocked}
                onClick={() => fix(finding)}
              >
                {t(`preSend.fix.${finding.fix.kind}`, { label: revealInText(finding.fix.label ?? "") })}
              </Button>
            )}
          </li>
        ))}
      </ul>
      {onFix && (
        <input
          ref={fileInput}
          type="file"
          hidden
          aria-label={t("preSend.fix.pick_file")}
          onChange={({ currentTarget }) => {
            const [file] = currentTarget.files ?? [];
            // Without a file, nothing is sent to onFix and the finding stays as it is.
            if (file && chosen) onFix(chosen, file);
            // Emptied so that choosing the same file again, say after a failed attempt, still
            // counts as a change and fires this handler.
            currentTarget.value = "";
          }}
        />
      )}
      {errorKey && (
        <p role="alert" className="text-danger-text text-subtitle">
          {t(errorKey)}
        </p>
      )}
    </div>
  );
}
