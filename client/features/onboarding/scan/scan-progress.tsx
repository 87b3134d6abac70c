/*
 * Shows a running scan: one row for each account, then a box with the running total and the chips
 * by kind. It holds no state and asks for nothing itself; `rows` and `found` come from the parent
 * and are redrawn as they change. `ScanSourceRow` lays out an account with its bar, and
 * `ScanRowState` picks the words or number at the end of the row. The one button reports to the
 * parent and doesn't stop the scan from here.
 */
import { Check } from "lucide-react";
import { ProviderMark } from "~/client/features/connections/provider-mark";
import { RichText } from "~/client/i18n/rich-text";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { mergeClasses } from "~/client/ui/classes";
import { DialogFooter, DialogHeader, DialogTitle, PanelScroller } from "~/client/ui/dialog";
import { ProgressBar } from "~/client/ui/progress-bar";
import { Spinner } from "~/client/ui/spinner";
import { ONBOARDING_SCAN_DAYS } from "../connect/onboarding-providers";
import { FindKindChips } from "./find-kinds";
import type { Findings, ScanRow } from "./findings";

interface ScanProgressProps {
  rows: readonly ScanRow[];
  /**
   * Null leaves the whole box out; a record with a total of 0 still shows it.
   */
  found: Findings | null;
  onBackground: () => void;
}

/** What the scan reads, and what it has found so far. */
export function ScanProgress({ rows, found, onBackground }: ScanProgressProps) {
  const { t } = useTranslation("onboarding");
  // The box has `role="status"`, a polite live region, so screen readers can announce a new total
  // without losing their place.
  return (
    <PanelScroller>
      <DialogHeader className="flex-row items-center gap-3 pe-0">
        <Spinner className="size-5 text-accent" />
        <DialogTitle>{t("connect.scan.title", { days: ONBOARDING_SCAN_DAYS })}</DialogTitle>
      </DialogHeader>
      <ul className="flex flex-col gap-4">
        {rows.map((row) => (
          <ScanSourceRow key={row.provider} row={row} />
        ))}
      </ul>
      {found && (
        <div role="status" className="flex flex-col gap-2 rounded-xl bg-surface-inset px-4 py-3">
          <p className="flex items-baseline gap-2 text-muted text-scan-count-label">
            <RichText
              text="onboarding:connect.scan.found"
              values={{ count: found.total }}
              components={{ num: <span className="font-brand text-foreground text-scan-count-sm" /> }}
            />
          </p>
          <FindKindChips byKind={found.byKind} />
        </div>
      )}
      <DialogFooter>
        <Button variant="ghost" size="sm" onClick={onBackground}>
          {t("connect.scan.background")}
        </Button>
      </DialogFooter>
    </PanelScroller>
  );
}

function ScanSourceRow({ row }: { row: ScanRow }) {
  const { t } = useTranslation("onboarding");
  const { provider, state } = row;
  const name = t(`connect.scan.source.${provider}`);
  // Skipped and failed accounts are dimmed and get no bar, as nothing more is read from them. A
  // queued one keeps its bar.
  const isLeftOut = state === "skipped" || state === "failed";
  // The record tells how much was read but not out of how much, so the bar gets no value until the
  // account is done, and then a full 1.
  return (
    <li className="flex items-center gap-3">
      <ProviderMark
        providerId={provider}
        className={mergeClasses("size-8", isLeftOut && "opacity-60")}
        iconClassName="size-4"
      />
      <div className="flex min-w-0 flex-1 flex-col gap-1.5">
        <div className="flex items-center justify-between gap-3">
          <span
            translate="no"
            className={mergeClasses("font-medium text-row-title", isLeftOut && "text-faint")}
          >
            {name}
          </span>
          <ScanRowState row={row} />
        </div>
        {!isLeftOut && (
          <ProgressBar
            label={name}
            value={state === "done" ? 1 : undefined}
            tone={state === "done" ? "success" : "primary"}
          />
        )}
      </div>
    </li>
  );
}

/**
 * The order of the checks matters: the three early returns leave "running" and "done" for the
 * markup at the end.
 */
function ScanRowState({ row: { state, read } }: { row: ScanRow }) {
  const { t } = useTranslation("onboarding");
  // A queued account has nothing to tell yet; its bar alone stands for it.
  if (state === "queued") return null;
  if (state === "failed") return <span className="text-danger-text text-xs">{t("connect.scan.failed")}</span>;
  if (state === "skipped") return <span className="text-faint text-xs">{t("connect.scan.skipped")}</span>;
  // The comparison with undefined lets a count of 0 be shown. A done account without a count still
  // gets its check mark, whose meaning is spelled out for screen readers.
  return (
    <span className="flex items-center gap-1.5 text-muted text-xs tabular-nums">
      {read !== undefined && t("connect.number", { value: read })}
      {state === "done" && (
        <>
          <Check aria-hidden className="size-4 text-feed-status-done" />
          <span className="sr-only">{t("connect.scan.done")}</span>
        </>
      )}
    </span>
  );
}
