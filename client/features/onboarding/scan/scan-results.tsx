/*
 * Shows the outcome of the scan: the total and the lines by kind in the main part, the scanned
 * accounts at the side. The accounts are drawn twice, as a list for wide windows and as a strip
 * for narrow ones, and the style sheet hides one of them. `onShow` is reached in two ways: at once
 * from the main button, or from `ShowAllLink` after the server has agreed to show everything.
 * `onSkip` leaves without either.
 */
import { ArrowRight, Minus } from "lucide-react";
import { errorMessageKey } from "~/client/api/error-texts";
import { ProviderMark } from "~/client/features/connections/provider-mark";
import { RichText } from "~/client/i18n/rich-text";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import { mergeClasses, rtlMirrorClass } from "~/client/ui/classes";
import { DialogTitle } from "~/client/ui/dialog";
import { useAutoFocusRef } from "~/client/ui/use-auto-focus-ref";
import { ONBOARDING_SCAN_DAYS } from "../connect/onboarding-providers";
import { SidePanelLayout } from "../connect/side-panel-layout";
import { FindKindLines } from "./find-kinds";
import type { Findings, ScanRow } from "./findings";
import { useShowAllFindings } from "./first-scan-api";

interface ScanResultsProps {
  rows: readonly ScanRow[];
  /**
   * Not nullable, unlike in the progress view: the parent must have a record before it shows this.
   */
  found: Findings;
  onShow: () => void;
  onSkip: () => void;
}

/** What the first scan has found, with the way there. */
export function ScanResults({ rows, found, onShow, onSkip }: ScanResultsProps) {
  const { t } = useTranslation("onboarding");
  // The focus goes to the main button here, not to the title, so Enter leads straight on to the
  // findings.
  const showRef = useAutoFocusRef<HTMLButtonElement>();
  // The link to show all appears when the total exceeds what the feed shows. With 15 found and 10
  // shown it is there and names 15; with 10 and 10 it is left out, as there is nothing more to
  // reveal.
  return (
    <SidePanelLayout
      side={
        <>
          <ScanResultsSideList rows={rows} />
          <ScanResultsTopStrip rows={rows} />
        </>
      }
    >
      <div className="m-auto flex w-full max-w-80 flex-col gap-6 py-4">
        <DialogTitle className="flex items-baseline gap-2 font-normal font-sans text-base text-muted">
          <RichText
            text="onboarding:connect.results.found"
            values={{ count: found.total }}
            components={{ num: <span className="font-brand text-foreground text-scan-count" /> }}
          />
        </DialogTitle>
        <FindKindLines byKind={found.byKind} />
        {found.total > found.shown && <ShowAllLink count={found.total} onShown={onShow} />}
        <div className="flex flex-col gap-3">
          <Button ref={showRef} size="lg" className="w-full" onClick={onShow}>
            {t("connect.results.show")}
            <ArrowRight aria-hidden data-icon="inline-end" className={rtlMirrorClass} />
          </Button>
          <Button variant="ghost" className="w-full text-muted" onClick={onSkip}>
            {t("connect.results.skip")}
          </Button>
        </div>
      </div>
    </SidePanelLayout>
  );
}

/**
 * A component of its own, so that the mutation with its pending state and error exists just where
 * the link is shown.
 */
function ShowAllLink({ count, onShown }: { count: number; onShown: () => void }) {
  const { t } = useTranslation("onboarding");
  // `onShown` waits for success. On a failure the user stays here with the message, and the main
  // button still leads to the part that is shown anyway.
  const { mutate, isPending, error } = useShowAllFindings({ mutation: { onSuccess: onShown } });
  return (
    <div className="flex flex-col items-start gap-2">
      <Button variant="link" className="h-auto p-0" busy={isPending} onClick={() => mutate()}>
        {t("connect.results.showAll", { count })}
      </Button>
      <FormAlert message={error && t(errorMessageKey(error))} />
    </div>
  );
}

interface ScannedSourcesProps {
  rows: readonly ScanRow[];
}

/**
 * The list for windows from the `md` breakpoint up. It keeps accounts that weren't read, so the
 * user sees what the total doesn't cover.
 */
function ScanResultsSideList({ rows }: ScannedSourcesProps) {
  const { t } = useTranslation("onboarding");
  // A done account shows its count, or 0 where the record has none. Any other state gets a dash,
  // which says nothing to a screen reader, so hidden words stand beside it: "failed" has its own,
  // and the rest are told as skipped.
  return (
    <section aria-label={t("connect.results.sources")} className="max-md:hidden">
      <p className="flex h-8 items-center px-2.5 text-faint text-group-label">
        {t("connect.results.window", { days: ONBOARDING_SCAN_DAYS })}
      </p>
      <ul className="flex flex-col gap-px">
        {rows.map(({ provider, state, found = 0 }) => (
          <li
            key={provider}
            className={mergeClasses(
              "flex h-11 items-center gap-2.5 px-2 text-sm",
              state !== "done" && "text-faint",
            )}
          >
            <ProviderMark
              providerId={provider}
              className={mergeClasses("size-8", state !== "done" && "opacity-60")}
              iconClassName="size-4"
            />
            <span translate="no" className="min-w-0 flex-1 truncate">
              {t(`connect.scan.source.${provider}`)}
            </span>
            {state === "done" ? (
              <span className="text-muted tabular-nums">{t("connect.number", { value: found })}</span>
            ) : (
              <>
                <Minus aria-hidden className="size-4" />
                <span className="sr-only">
                  {t(state === "failed" ? "connect.scan.failed" : "connect.scan.skipped")}
                </span>
              </>
            )}
          </li>
        ))}
      </ul>
    </section>
  );
}

/**
 * The strip for windows below the `md` breakpoint. Room is short, so accounts that aren't done are
 * dropped here, not dimmed.
 */
function ScanResultsTopStrip({ rows }: ScannedSourcesProps) {
  const { t } = useTranslation("onboarding");
  // `md:hidden` and the list's `max-md:hidden` complement each other and must change together.
  // Both use `display: none`, which also hides from screen readers, so the two equal labels aren't
  // met at once.
  return (
    <section aria-label={t("connect.results.sources")} className="pe-10 md:hidden">
      <ul className="flex flex-wrap gap-3">
        {rows
          .filter(({ state }) => state === "done")
          .map(({ provider, found = 0 }) => (
            <li key={provider} className="flex items-center gap-1.5 text-muted text-sm tabular-nums">
              <ProviderMark providerId={provider} className="size-8" iconClassName="size-4" />
              <span className="sr-only">{t(`connect.scan.source.${provider}`)}</span>
              {t("connect.number", { value: found })}
            </li>
          ))}
      </ul>
    </section>
  );
}
